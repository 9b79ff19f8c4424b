namespace Kestrune;

/// <summary>Shows a single chat message with its sender.</summary>
public sealed class FrameChatting : Component
{
    const float SIZE_MAX_WIDTH = 682;
    const int NamedRanks = 50;

    UICharacterAppearance profile = null!;
    Image imgIconProfile = null!;
    Button btnReport = null!;
    Text textUserNickname = null!;
    Text textContent = null!;
    Rect frameTalkBoxRt = null!;
    string nickname = "";

    public static event ChatView.ChatReportHandler? ChatReportEvent;

    public void UpdateUI(Chat chat)
    {
        var (texts, tables) = (DataText.Instance, DataGame.Instance.CommonData);
        nickname = chat.Name;
        var league = chat.League > 0 ? tables.GetLeague(chat.League)?.NameAlias : null;
        var rank = chat.StageRanking < NamedRanks ? texts.GetTextValue("TEXT_RANK", chat.StageRanking + 1) : texts.GetText("TEXT_NEWBIE");
        profile.SetData(chat.CostumeId);
        var costume = tables.GetCostumeData(CostumeType.COSTUME, chat.CostumeId);
        imgIconProfile.Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_Costume", costume?.IconImg ?? "");
        textUserNickname.Value = $"[{texts.GetText(league ?? "TEXT_TRAINEE")}/{rank}] {chat.Name}";
        textContent.Value = PlainText.Of(chat.Content);
        UpdateSize();
    }

    protected override void Built() => Buttons.On(btnReport, () => ChatReportEvent?.Invoke(nickname));

    void UpdateSize()
    {
        frameTalkBoxRt.Size = textContent.Measure(SIZE_MAX_WIDTH);
        Get<Rect>()!.Size = new(SIZE_MAX_WIDTH, frameTalkBoxRt.Height + MathF.Abs(frameTalkBoxRt.Anchored.Y));
    }
}
