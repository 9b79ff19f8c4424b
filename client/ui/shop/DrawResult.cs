using Engine.Tweens;
using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>One of the things that a draw has brought.</summary>
/// <param name="Make">Makes its cell below a node.</param>
public sealed record DrawnThing(ItemGrade Grade, string Name, Func<Node, Node?> Make);

/// <summary>
/// A small feast: what was drawn turns up piece by piece, and the best of it in the light. From here one draws again, or lets it go on
/// by itself until the money ends. All of it is the player's from the start, whenever the window is closed.
/// </summary>
public sealed class DrawResult : PopupBase
{
    const float PieceSeconds = 0.03f, BriefRest = 0.55f;
    const float BoardFoot = 318, HighestBoard = 860, BoardEdges = 52, RowHeight = 164;
    const int Columns = 6;

    readonly List<Node> prefabList = [];
    Text title = null!;
    Node light = null!;
    Rect board = null!;
    Node best = null!;
    Text bestName = null!;
    Node itemList = null!;
    PriceButton btnDraw = null!;
    Button btnExit = null!;
    Toggle toggleAutoDraw = null!;
    Text textAutoDrawCount = null!;
    Func<string> name = static () => "";
    ShopType shopType;
    Func<int> shopId = static () => 0;
    Func<int, IReadOnlyList<DrawnThing>> draw = static _ => [];
    float restSeconds;
    int autoDrawCount;

    /// <summary>Draws, and opens unless that was refused.</summary>
    /// <param name="name">What is drawn from, which may have become better next time.</param>
    /// <param name="shopId">The draw's row in the shop, which may be another one then.</param>
    /// <param name="draw">Pays for a draw of that row and makes it. Answers nothing where it was refused.</param>
    /// <param name="restSeconds">For a look at what has come, before the next draw that is made by itself.</param>
    public void Open(Func<string> name, ShopType shopType, Func<int> shopId, Func<int, IReadOnlyList<DrawnThing>> draw, float restSeconds = BriefRest)
    {
        (this.name, this.shopType, this.shopId, this.draw, this.restSeconds) = (name, shopType, shopId, draw, restSeconds);
        var from = name();
        if (draw(shopId()) is not { Count: > 0 } things)
            return;

        Node.ActiveSelf = true;
        toggleAutoDraw.IsOn = false;
        StartRoutine(CreateItems(from, things));
    }

    protected override void Built()
    {
        On(btnDraw.Button, Draw, "SOUND_SFX_SUMMON");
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

    void Draw()
    {
        var from = name();
        if (draw(shopId()) is { Count: > 0 } things)
            StartRoutine(CreateItems(from, things));
        else
            (toggleAutoDraw.IsOn, btnDraw.Button.Interactable) = (false, true);
    }

    IEnumerator<Wait> CreateItems(string from, IReadOnlyList<DrawnThing> things)
    {
        var isAuto = toggleAutoDraw.IsOn;
        btnDraw.Button.Interactable = btnExit.Interactable = false;
        title.Value = from;
        btnDraw.ShowDraw(shopType, shopId());
        DeleteChilds();
        MakeRoom(things.Count - 1);
        var ordered = things.OrderByDescending(static thing => thing.Grade).ToList();
        foreach (var thing in ordered.Skip(1))
        {
            Add(thing, itemList);
            if (!isAuto)
                yield return Wait.Seconds(PieceSeconds);
        }

        Add(ordered[0], best);
        bestName.Value = ordered[0].Name;
        new Sequence().Swell(bestName.Node, 1.2f, 0.1f).Play();
        btnExit.Interactable = true;
        if (toggleAutoDraw.IsOn)
        {
            if (isAuto)
                textAutoDrawCount.Value = DataText.Instance.GetTextValue("TEXT_AUTO_DRAW_COUNT", ++autoDrawCount);
            yield return Wait.Seconds(restSeconds);
        }

        if (toggleAutoDraw.IsOn)
            Draw();
        else
            btnDraw.Button.Interactable = true;
    }

    /// <summary>The board is no higher than what will lie on it, and all stands in the middle.</summary>
    void MakeRoom(int pieces)
    {
        board.Node.ActiveSelf = pieces > 0;
        var height = pieces > 0 ? MathF.Min(HighestBoard, BoardEdges + RowHeight * ((pieces + Columns - 1) / Columns)) : 0;
        var free = (HighestBoard - height) / 2;
        board.Height = height;
        board.Place(new(0, BoardFoot + free));
        light.LocalPosition = new(0, -free, 0);
    }

    void Add(DrawnThing thing, Node parent)
    {
        if (thing.Make(parent) is { } cell)
            prefabList.Add(cell);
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
        bestName.Value = "";
    }
}
