namespace Kestrune;

/// <summary>The window of the passes, with a tab for each of their four types.</summary>
public sealed class PassPackagePopup : PopupBase
{
    TabHost menu = null!;
    PassBoard board = null!;
    Text title = null!;
    Node[] notificationList = [];

    /// <param name="type">Not PASS_EVENT, whose passes are in <see cref="EventPopup"/>.</param>
    public void ChangeMenu(PassType type) => menu.Open((int)type);

    protected override void Built() => menu.Changed += _ => updateMenu();

    protected override void Frame()
    {
        for (var i = 0; i < notificationList.Length; i++)
            notificationList[i].ActiveSelf = PassBoard.HasGift((PassType)i);
    }

    void updateMenu()
    {
        board.Type = (PassType)menu.Chosen;
        title.Value = DataText.Instance.GetText($"TEXT_{board.Type}");
    }
}
