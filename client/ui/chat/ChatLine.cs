namespace Kestrune;

/// <summary>On the main screen: what was said last, by whomever the player wants to hear.</summary>
public sealed class ChatLine : Component
{
    Node plate = null!;
    Text text = null!;

    protected override void Created() => Player.ChatChangedEvent += Show;
    protected override void Destroyed() => Player.ChatChangedEvent -= Show;

    // What was said before the player came is there already.
    protected override void FirstFrame() => Show();

    void Show()
    {
        var player = Player.Instance;
        var lines = player.Unread(ChatType.CHAT).Concat(player.Unread(ChatType.GUILD_CHAT)).Concat(player.Unread(ChatType.WHOLE_CHAT))
            .OrderBy(static line => line.ChatTime).ToList();
        if (lines.Count == 0)
            return;

        text.Value = PlainText.Of(lines[^1].Name == "" ? lines[^1].Content : $"{lines[^1].Name}: {lines[^1].Content}");
        plate.ActiveSelf = true;
    }
}
