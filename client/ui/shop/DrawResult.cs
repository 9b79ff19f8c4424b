using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>
/// Shows drawn items one by one. The player can draw again here, or let draws repeat by themselves. The items are owned before they are shown, so
/// nothing is lost when the window closes.
/// </summary>
public class DrawResult : PopupBase
{
    const float PieceSeconds = 0.01f, BriefRest = 0.55f;
    const float BoardFoot = 318, HighestBoard = 1300, BoardEdges = 52, RowHeight = 164;
    const int Columns = 6;

    readonly List<Node> prefabList = [];
    Text title = null!;
    Rect board = null!;
    Node itemList = null!;
    PriceButton btnDraw = null!;
    Button btnExit = null!;
    Toggle toggleAutoDraw = null!;
    Text textAutoDrawCount = null!;
    ShopType shopType;
    Func<int> shopId = static () => 0;
    Func<int, IReadOnlyList<Func<Node, Node?>>> draw = static _ => [];
    float restSeconds;
    int autoDrawCount;

    /// <summary>Draws, and opens unless that was refused.</summary>
    /// <param name="alias">The alias of the window's title.</param>
    /// <param name="shopId">Returns the shop id of the next draw, which may change from draw to draw.</param>
    /// <param name="draw">Pays for a draw and makes it. Returns a function for each item that creates its cell, or none if it was refused.</param>
    /// <param name="restSeconds">The pause before each automatic draw.</param>
    public void Open(string alias, ShopType shopType, Func<int> shopId, Func<int, IReadOnlyList<Func<Node, Node?>>> draw, float restSeconds = BriefRest)
    {
        if (draw(shopId()) is { Count: > 0 } things)
            Open(things, alias, shopType, shopId, draw, restSeconds);
    }

    /// <summary>Opens with things that are drawn already.</summary>
    protected void Open(IReadOnlyList<Func<Node, Node?>> things, string alias, ShopType shopType, Func<int> shopId,
        Func<int, IReadOnlyList<Func<Node, Node?>>> draw, float restSeconds)
    {
        (this.shopType, this.shopId, this.draw, this.restSeconds) = (shopType, shopId, draw, restSeconds);
        Node.ActiveSelf = true;
        title.Value = DataText.Instance.GetText(alias);
        toggleAutoDraw.IsOn = false;
        StartRoutine(CreateItems(things, 0));
    }

    protected override void Built()
    {
        On(btnDraw.Button, () => Draw(0), "SOUND_SFX_SUMMON");
        Closes(btnExit, this);
        toggleAutoDraw.Changed += AutoDraw;
        AutoDraw(false);
    }

    protected override void Leave()
    {
        base.Leave();
        DeleteChilds();
    }

    void AutoDraw(bool on) => (autoDrawCount, textAutoDrawCount.Value, textAutoDrawCount.Node.ActiveSelf) = (0, "", on);

    void Draw(float delayedTime)
    {
        if (draw(shopId()) is { Count: > 0 } things)
            StartRoutine(CreateItems(things, delayedTime));
        else
            btnDraw.Button.Interactable = true;
    }

    IEnumerator<Wait> CreateItems(IReadOnlyList<Func<Node, Node?>> things, float delayedTime)
    {
        var isAuto = toggleAutoDraw.IsOn;
        btnDraw.Button.Interactable = false;
        if (delayedTime > 0)
            yield return Wait.Seconds(delayedTime);

        btnExit.Interactable = false;
        btnDraw.ShowDraw(shopType, shopId());
        DeleteChilds();
        MakeRoom(things.Count);
        foreach (var make in things)
        {
            if (make(itemList) is { } cell)
                prefabList.Add(cell);
            if (!isAuto)
                yield return Wait.Seconds(PieceSeconds);
        }

        if (toggleAutoDraw.IsOn)
        {
            if (isAuto)
                UpdateAutoDrawCount();
            Draw(restSeconds);
        }
        else
        {
            btnDraw.Button.Interactable = true;
        }

        btnExit.Interactable = true;
    }

    void UpdateAutoDrawCount() => textAutoDrawCount.Value = DataText.Instance.GetTextValue("TEXT_AUTO_DRAW_COUNT", ++autoDrawCount);

    /// <summary>Sizes the board for the number of items, and centres it.</summary>
    void MakeRoom(int pieces)
    {
        board.Height = MathF.Min(HighestBoard, BoardEdges + RowHeight * ((pieces + Columns - 1) / Columns));
        board.Place(new(0, BoardFoot + (HighestBoard - board.Height) / 2));
    }

    void DeleteChilds()
    {
        foreach (var cell in prefabList)
        {
            if (cell.Get<ObjectPoolTag>() == null)
                cell.Destroy();
            else
                ObjectPool.Instance.ReleaseObject(cell);
        }

        prefabList.Clear();
    }
}

/// <summary>Shows drawn heroes. No screen opens it, because this game has no chest of heroes.</summary>
public sealed class HeroDrawResult : DrawResult
{
    const float HeroRest = 0.75f;

    /// <param name="shopId">The shop id of the draw at the first level of its chest.</param>
    public void SetData(List<CreatureData> results, DrawType drawType, int shopId)
    {
        Open(Cells(results), "TEXT_HEROES", ShopType.SHOP_EQUIPMENT_DRAW, GetShopId, static id => Cells(Player.Instance.DrawHero(ShopType.SHOP_EQUIPMENT_DRAW, id)), HeroRest);

        int GetShopId() => shopId + Player.Instance.GetEquipmentDrawLevel(drawType, (int)AchievementDataId.DRAW_REWARD_WEAPON + (drawType - DrawType.DRAW_WEAPON));
    }

    static List<Func<Node, Node?>> Cells(List<CreatureData> heroes) =>
        heroes.ConvertAll<Func<Node, Node?>>(static hero => parent => DataGame.Instance.CreateHeroItem(hero, parent, usePool: true, useEffect: true));
}
