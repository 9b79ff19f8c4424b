namespace Kestrune;

/// <summary>The game scene: the league's land, the hero on it in what the player wears.</summary>
public sealed class FieldManager : Component
{
    Image far = null!;
    Image mid = null!;
    Image near = null!;
    RigView hero = null!;
    UIWorld uiWorld = null!;
    CanvasMain canvasMain = null!;
    Node dialogue = null!;

    protected override void FirstFrame()
    {
        Popup.SetCanvas();
        var data = DataGame.Instance;
        var current = data.CommonData.GetLeagueByDataId(Math.Max(1, Player.Instance.UserProperty.CurrentLeagueNo));
        var map = data.CommonData.GetMapData(current?.MapId ?? 1);
        (far.Sprite, mid.Sprite, near.Sprite) = (Layer(map, 0), Layer(map, 1), Layer(map, 2));
        SoundManager.Instance.PlayBGM(map.SoundName ?? "");
        uiWorld.Init();
        canvasMain.Init();
        dialogue.ActiveSelf = !DialoguePopup.WasSeen;
        Wardrobe.Dress(hero, Player.Instance.Storage);
    }

    static Sprite? Layer(in MapData map, int index) =>
        Game.Pictures.Find(map.AtlasName ?? "", map.BackgroundImageList?.ElementAtOrDefault(index) ?? "");
}
