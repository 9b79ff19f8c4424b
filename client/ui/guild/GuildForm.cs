using Ostrel;
using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>Buttons that exclude each other.</summary>
public sealed class Choices : Component
{
    Button[] buttons = [];

    /// <summary>-1 while there is none.</summary>
    public int Chosen { get; private set; } = -1;

    public void Choose(int choice)
    {
        Chosen = choice;
        for (var i = 0; i < buttons.Length; i++)
            buttons[i].Node.Find("Disabled")!.ActiveSelf = i != choice;
    }

    protected override void Built()
    {
        for (var i = 0; i < buttons.Length; i++)
        {
            var choice = i;
            On(buttons[i], () => Choose(choice));
        }
    }
}

/// <summary>The form for a guild's name, emblem, introduction and admission.</summary>
public abstract class GuildForm : Component
{
    Image markIcon = null!;
    Button selectMarkBtn = null!;
    Button confirmBtn = null!;
    Choices openType = null!;
    Choices joinType = null!;
    protected InputField guildNameInputField = null!;
    protected InputField introductionInputField = null!;

    // Null if the form is used without the emblem popup.
    protected GuildMarkSelectionPopup? guildMarkPopup;

    protected int Emblem => guildMarkPopup?.SelectedMark ?? 0;
    protected GuildOpenType OpenType => (GuildOpenType)openType.Chosen;
    protected GuildJoinType JoinType => (GuildJoinType)joinType.Chosen;

    public void ClearIntroduction() => introductionInputField.Value = "";

    protected void selectOpenType(GuildOpenType type) => openType.Choose((int)type);
    protected void selectJoinType(GuildJoinType type) => joinType.Choose((int)type);

    protected abstract void confirmAction();

    protected override void Built()
    {
        On(selectMarkBtn, () => guildMarkPopup?.Node.ActiveSelf = true);
        On(confirmBtn, confirmAction);
    }

    protected override void Created() => GuildMarkSelectionPopup.GuildMarkChangedEvent += updateMark;
    protected override void Destroyed() => GuildMarkSelectionPopup.GuildMarkChangedEvent -= updateMark;
    protected override void Visible() => updateMark();

    protected void updateMark()
    {
        markIcon.Sprite = GuildWindow.EmblemOf(Emblem);
        markIcon.Node.ActiveSelf = markIcon.Sprite != null;
    }
}

/// <summary>The form that creates a guild.</summary>
public sealed class GuildCreationForm : GuildForm
{
    public void ClearName() => guildNameInputField.Value = "";

    protected override void Built()
    {
        base.Built();
        selectOpenType(GuildOpenType.OPEN_PUBLIC);
        selectJoinType(GuildJoinType.JOIN_FREE);
    }

    protected override void confirmAction() => Guild.Create(guildNameInputField.Value, Emblem, OpenType, JoinType, introductionInputField.Value);
}

/// <summary>The form that changes the player's guild, with the buttons that disband and leave it. The name can't be changed.</summary>
public sealed class ModifyGuildInfo : GuildForm
{
    Button disbantBtn = null!;
    Button leaveBtn = null!;

    /// <summary>Fills the form with the guild's current data.</summary>
    public void updateInfo()
    {
        var guild = Guild.Instance.GuildProp;
        guildMarkPopup?.selectMark(guild.EmblemId);
        (guildNameInputField.Value, guildNameInputField.Interactable) = (guild.GuildName, false);
        introductionInputField.Value = guild.Introduction;
        selectOpenType((GuildOpenType)guild.OpenType);
        selectJoinType((GuildJoinType)guild.JoinType);
        updateMark();
    }

    /// <summary>Only the leader can disband the guild, and only the others can leave it.</summary>
    public void ShowWayOut(bool isLeader) => (disbantBtn.Node.ActiveSelf, leaveBtn.Node.ActiveSelf) = (isLeader, !isLeader);

    protected override void Built()
    {
        base.Built();
        On(disbantBtn, Guild.Instance.AskToDisband);
        On(leaveBtn, Guild.Instance.AskToLeave);
    }

    protected override void confirmAction() => Guild.Instance.Change(Emblem, OpenType, JoinType, introductionInputField.Value);
}

/// <summary>The window that creates a guild.</summary>
public sealed class GuildCreationPopup : GuildWindow
{
    GuildCreationForm form = null!;
    PriceButton price = null!;

    protected override void updateItemList() => price.ShowPrice(ItemType.DIAMOND, 0, Guild.CreationCost);

    protected override void processPacket(PROTOCOL protocol, CPacket msg)
    {
        if (protocol == PROTOCOL.CREATE_GUILD_RES)
            Close("GUILD_CREATION_COMPLITED");
    }

    protected override void RecvFailPacketHandler(PACKET_RESULT result)
    {
        if (result is PACKET_RESULT.CREATE_GUILD_FAIL_INVALID_GUILD_NAME or PACKET_RESULT.CREATE_GUILD_FAIL_DUPLICATED_GUILD_NAME)
            form.ClearName();
        else if (result == PACKET_RESULT.CREATE_GUILD_FAIL_INVALID_NOTICE)
            form.ClearIntroduction();
    }
}

/// <summary>All emblems, one of them chosen. The chosen one counts however the window is closed.</summary>
public sealed class GuildMarkSelectionPopup : GuildWindow
{
    RowList itemList = null!;
    Button btnSelect = null!;

    public static event Action? GuildMarkChangedEvent;

    /// <summary>0 for none.</summary>
    public int SelectedMark { get; private set; }

    public void selectMark(int dataId)
    {
        SelectedMark = dataId;
        Redraw();
    }

    protected override void Built() => On(btnSelect, () =>
    {
        if (SelectedMark > 0)
            Hide();
        else
            Player.Say("PLEASE_SELECT_GUILD_EMBLEM");
    });

    protected override void Hidden() => GuildMarkChangedEvent?.Invoke();

    protected override void updateItemList() => itemList.Show<MarkFrame, GuildEmblemData>(
        Tables.GetGuildEmblemDatas(), (frame, emblem) => frame.Show(emblem, emblem.DataId == SelectedMark, selectMark));
}

/// <summary>An emblem to choose from.</summary>
public sealed class MarkFrame : Component
{
    Image icon = null!;
    Node selected = null!;
    int emblem;
    Action<int>? select;

    public void Show(GuildEmblemData data, bool isSelected, Action<int> select)
    {
        (emblem, this.select, selected.ActiveSelf) = (data.DataId, select, isSelected);
        icon.Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_GuildMark", data.IconName);
    }

    protected override void Built() => On(Get<Button>()!, () => select?.Invoke(emblem));
}
