namespace Kestrune;

/// <summary>Covers locked content with the condition for unlocking it.</summary>
public sealed class OpenCondition : Component
{
    Text reason = null!;

    /// <param name="condition">Null once it is met.</param>
    public void Show(string? condition) => (Node.ActiveSelf, reason.Value) = (condition != null, condition ?? "");
}
