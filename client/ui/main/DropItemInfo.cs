namespace Kestrune;

/// <summary>The latest gains of gold and experience, newest on top.</summary>
public sealed class DropItemInfo : Component
{
    const float SHOWING_TIME = 2.4f;

    readonly List<(ItemType Type, double Value, double Ends)> shown = [];
    Node[] objList = [];

    protected override void Built()
    {
        Battle.ItemDropEvent += Add;
        Show();
    }

    protected override void Destroyed() => Battle.ItemDropEvent -= Add;

    protected override void Frame()
    {
        if (shown.RemoveAll(static entry => entry.Ends <= Game.Time.Now) > 0)
            Show();
    }

    // Gains are left out while all rows are in use.
    void Add(ItemType type, int dataId, double value)
    {
        if (type is not (ItemType.GOLD or ItemType.EXP) || shown.Count >= objList.Length)
            return;

        shown.Insert(0, (type, value, Game.Time.Now + SHOWING_TIME));
        Show();
    }

    void Show()
    {
        for (var i = 0; i < objList.Length; i++)
        {
            objList[i].ActiveSelf = i < shown.Count;
            if (i >= shown.Count)
                continue;

            objList[i].Find("ItemIcon")!.ActiveSelf = shown[i].Type == ItemType.GOLD;
            objList[i].Find("ItemText")!.ActiveSelf = shown[i].Type == ItemType.EXP;
            objList[i].Find("Value")!.Get<Text>()!.Value = "+" + shown[i].Value.ToDamageString();
        }
    }
}
