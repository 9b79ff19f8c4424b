using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>
/// Shows drawn items one by one. The player can draw again here, or let draws repeat by themselves. The items are owned before they are shown, so
/// nothing is lost when the window closes.
/// </summary>
public abstract class DrawResult : PopupBase
{
    const float PieceSeconds = 0.01f;
    const float BoardFoot = 318, HighestBoard = 1300, BoardEdges = 52, RowHeight = 164;
    const int Columns = 6;

    readonly List<Node> prefabList = [];

    /// <summary>The items of the last draw, each as the function that creates its cell.</summary>
    List<Func<Node, Node?>> drawn = [];
    Rect board = null!;
    Node itemList = null!;
    PriceButton btnDraw = null!;
    Button btnExit = null!;
    Toggle toggleAutoDraw = null!;
    Text textAutoDrawCount = null!;
    DrawType drawType;
    int shopId;
    int autoDrawCount;

    protected virtual ShopType ShopType => ShopType.SHOP_EQUIPMENT_DRAW;

    /// <summary>The pause before each automatic draw.</summary>
    protected virtual float RestSeconds => 0.55f;

    /// <summary>Pays for a draw and makes it. Returns a function for each item that creates its cell, or none if it was refused.</summary>
    protected abstract List<Func<Node, Node?>> DrawItems(int shopId);

    /// <summary>Opens with the items of a first draw, unless that was refused.</summary>
    /// <param name="drawType">The chest, whose level may rise from draw to draw; DRAW_NONE if there are no levels.</param>
    /// <param name="shopId">The shop id of the draw at the first level.</param>
    protected void Open(List<Func<Node, Node?>> things, DrawType drawType, int shopId)
    {
        if (things.Count == 0)
            return;

        (drawn, this.drawType, this.shopId) = (things, drawType, shopId);
        Node.ActiveSelf = true;
        toggleAutoDraw.IsOn = false;
        StartRoutine(CreateItems(0));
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

    int getShopId() => drawType == DrawType.DRAW_NONE ? shopId : shopId + DrawChest.Of(drawType).Level;

    void Draw(float delayedTime)
    {
        drawn = DrawItems(getShopId());
        if (drawn.Count > 0)
            StartRoutine(CreateItems(delayedTime));
        else
            btnDraw.Button.Interactable = true;
    }

    IEnumerator<Wait> CreateItems(float delayedTime)
    {
        var isAuto = toggleAutoDraw.IsOn;
        btnDraw.Button.Interactable = false;
        if (delayedTime > 0)
            yield return Wait.Seconds(delayedTime);

        btnExit.Interactable = false;
        btnDraw.ShowDraw(ShopType, getShopId());
        DeleteChilds();
        MakeRoom(drawn.Count);
        foreach (var make in drawn)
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
            Draw(RestSeconds);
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

/// <summary>Shows drawn gear.</summary>
public sealed class EquipmentDrawResult : DrawResult
{
    public void SetData(List<EquipmentDrawInfo> results, DrawType drawType, int shopId) => Open(Cells(results), drawType, shopId);

    protected override List<Func<Node, Node?>> DrawItems(int shopId) => Cells(Player.Instance.DrawEquipment(ShopType, shopId));

    static List<Func<Node, Node?>> Cells(List<EquipmentDrawInfo> results) => results.ConvertAll<Func<Node, Node?>>(static info => parent =>
        DataGame.Instance.CreateEquipmentItem(info.data, parent, usePool: true, showCount: true, info.count * Player.Instance.CopiesPerDraw));
}

/// <summary>Shows drawn skills.</summary>
public sealed class SkillDrawResult : DrawResult
{
    protected override float RestSeconds => 0.75f;

    public void SetData(List<SkillDrawInfo> results, DrawType drawType, int shopId) => Open(Cells(results), drawType, shopId);

    protected override List<Func<Node, Node?>> DrawItems(int shopId) => Cells(Player.Instance.DrawSkill(ShopType, shopId));

    static List<Func<Node, Node?>> Cells(List<SkillDrawInfo> results) => results.ConvertAll<Func<Node, Node?>>(
        static info => parent => DataGame.Instance.CreateSkillItem(info.skillData, parent, usePool: true, showCount: true, info.count));
}

/// <summary>Shows drawn heroes. No screen opens it, because this game has no chest of heroes.</summary>
public sealed class HeroDrawResult : DrawResult
{
    protected override float RestSeconds => 0.75f;

    public void SetData(List<CreatureData> results, DrawType drawType, int shopId) => Open(Cells(results), drawType, shopId);

    protected override List<Func<Node, Node?>> DrawItems(int shopId) => Cells(Player.Instance.DrawHero(ShopType, shopId));

    static List<Func<Node, Node?>> Cells(List<CreatureData> results) => results.ConvertAll<Func<Node, Node?>>(
        static hero => parent => DataGame.Instance.CreateHeroItem(hero, parent, usePool: true, useEffect: true));
}
