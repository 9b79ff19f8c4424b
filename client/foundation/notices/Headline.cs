namespace Kestrune;

/// <summary>Makes its banner the <see cref="Popup.Headline"/> whenever it comes into sight.</summary>
public sealed class Headline : Component
{
    protected override void Visible() => Popup.Headline = Node;
}
