using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>
/// What was drawn turns up piece by piece. From here one draws again, or lets it go on by itself until the money ends. All of it is the
/// player's from the start, whenever the window is closed.
/// </summary>
public sealed class DrawResult : PopupBase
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
    /// <param name="alias">What is drawn from.</param>
    /// <param name="shopId">The draw's row in the shop, which may be another one next time.</param>
    /// <param name="draw">Pays for a draw of that row and makes it. Answers what makes a cell for each thing below a node; nothing where it was refused.</param>
    /// <param name="restSeconds">For a look at what has come, before the next draw that is made by itself.</param>
    public void Open(string alias, ShopType shopType, Func<int> shopId, Func<int, IReadOnlyList<Func<Node, Node?>>> draw, float restSeconds = BriefRest)
    {
        (this.shopType, this.shopId, this.draw, this.restSeconds) = (shopType, shopId, draw, restSeconds);
        if (draw(shopId()) is not { Count: > 0 } things)
            return;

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

    /// <summary>The board is no higher than what will lie on it, and stands in the middle.</summary>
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
