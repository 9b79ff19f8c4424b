using Art.Paint;
using SkiaSharp;

namespace Art.Sheets;

/// <summary>A screen of the game as it should look, put together from the painted pictures.</summary>
static class Screen
{
    const int Width = 540, Height = 960;

    public static void Save(string name) => Sheet.Save(name, Width * 2, Height * 2, "#4a3560", canvas =>
    {
        canvas.Scale(2);
        var stage = new Stage();
        Battle(canvas, stage);
        Head(canvas, stage);
        Skills(canvas, stage);
        Gear(canvas, stage);
    });

    static void Draw(SKCanvas canvas, Stage stage, string name, float x, float y, float size = 1, string atlas = "UI_Common") =>
        stage.Find(atlas, name)!.Draw(canvas, x, y, size);

    static void Stretch(SKCanvas canvas, Stage stage, string name, float x, float y, float width, float height) =>
        stage.Find("UI_Common", name)!.Stretch(canvas, SKRect.Create(x, y, width, height));

    static void Battle(SKCanvas canvas, Stage stage)
    {
        canvas.Save();
        canvas.ClipRect(new(0, 0, Width, 452));
        canvas.Translate(-210, 0);
        foreach (var (_, layer) in new Scenery(Lands.All[0].Land).Layers())
            layer.Paint(canvas);
        canvas.Restore();

        stage.Monster(canvas, "golem_1", "Idle", .3f, 450, 362, .95f);
        stage.Monster(canvas, "bat_1", "Idle", .1f, 370, 300, .62f);
        stage.Monster(canvas, "slime_1", "Idle", .2f, 352, 398, .72f);
        stage.Hero(canvas, "Wait4", .4f, 62, 352, .66f, "HEAD/headA1", "HAIR/hairC_a1", "BODY/Armor_Common3", "LEFTHAND/Dagger_Rare1");
        stage.Hero(canvas, "Attack_OneHand1", .28f, 176, 388, .78f, "HEAD/headA1", "HAIR/hairA_a1", "BODY/base", "RIGHTHAND/Sword_OneHand_Common1");
        Draw(canvas, stage, "spark_fire", 330, 352, .6f, "Effect");
        Sheet.Write(canvas, "1,284", 352, 296, 24, "#ffd34a", .5f, 3.4f);
        Sheet.Write(canvas, "CRIT!", 352, 268, 13, "#ff6a4a", .5f, 2.6f);
    }

    static void Head(SKCanvas canvas, Stage stage)
    {
        Stretch(canvas, stage, "panel_night", 6, 8, 150, 58);
        Sheet.Write(canvas, "Rowan", 62, 33, 12, "#ffffff");
        Sheet.Write(canvas, "Lv. 47", 62, 52, 9.5f, "#ffd98a");
        foreach (var (i, icon) in new[] { "icon_gold", "icon_diamond" }.Index())
        {
            Stretch(canvas, stage, "counter", 250 + i * 145, 16, 130, 36);
            Draw(canvas, stage, icon, 258 + i * 145, 33, .36f);
            Sheet.Write(canvas, i == 0 ? "82.4K" : "1,250", 318 + i * 145, 38, 11.5f, "#ffffff", .5f);
            Draw(canvas, stage, "plus", 374 + i * 145, 33, .58f);
        }
        Stretch(canvas, stage, "title_ribbon", 178, 74, 184, 46);
        Sheet.Write(canvas, "Stage 3-7", 270, 100, 14, "#ffffff", .5f, 1.6f);
    }

    static void Skills(SKCanvas canvas, Stage stage)
    {
        foreach (var (i, icon) in new[] { "sword", "potion", "feather", "book", "fire" }.Index())
            Tile(canvas, stage, icon, i + 2, 66 + i * 102, 484, .62f);
    }

    static void Gear(SKCanvas canvas, Stage stage)
    {
        string[] tabs = ["Gear", "Skills", "Pets"];
        for (var i = 2; i >= 0; i--)
        {
            Stretch(canvas, stage, i == 0 ? "tab_on" : "tab_off", 26 + i * 116, 534, 112, 50);
            Sheet.Write(canvas, tabs[i], 82 + i * 116, 562, 12.5f, i == 0 ? "#6a3f2a" : "#fff3dc", .5f);
        }
        Stretch(canvas, stage, "panel_frame", 6, 570, 528, 290);
        foreach (var (i, icon) in new[] { "axe", "helmet", "armour", "gloves", "boots", "ring", "amulet", "crown", "bow", "hammer" }.Index())
        {
            float x = 66 + i % 5 * 102, y = 630 + i / 5 * 100;
            Tile(canvas, stage, icon, (i * 7 + 5) % 6 + 1, x, y, .7f);
            Sheet.Write(canvas, $"+{(i * 13 + 4) % 17}", x + 34, y + 34, 11, "#ffffff", 1, 2.2f);
            if (i is 2 or 6)
                Draw(canvas, stage, "dot_red", x + 34, y - 34, .8f);
        }
        Stretch(canvas, stage, "button_green", 40, 790, 220, 58);
        Sheet.Write(canvas, "Upgrade", 150, 821, 16, "#ffffff", .5f, 2.2f);
        Stretch(canvas, stage, "button_gold", 280, 790, 220, 58);
        Sheet.Write(canvas, "Equip best", 390, 821, 16, "#ffffff", .5f, 2.2f);
        foreach (var (i, icon) in new[] { "chest", "scroll", "sword", "heart", "key" }.Index())
        {
            Stretch(canvas, stage, i == 2 ? "button_gold" : "button_blue", 6 + i * 106, 872, 104, 80);
            Draw(canvas, stage, "icon_" + icon, 58 + i * 106, 904, .5f);
        }
        Draw(canvas, stage, "badge_new", 98, 882, .7f);
    }

    static void Tile(SKCanvas canvas, Stage stage, string icon, int grade, float x, float y, float size)
    {
        Draw(canvas, stage, $"grade_{grade}", x, y, size);
        Draw(canvas, stage, "icon_" + icon, x, y, size);
    }
}
