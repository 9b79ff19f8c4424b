namespace Kestrune;

/// <summary>A button that names its price, or says in a word what it does where nothing is to be paid.</summary>
public sealed class PriceButton : Component
{
    static readonly Color TooMuch = Color.Parse("#ffb3a6");

    Node image = null!;
    Text cost = null!;
    Text word = null!;

    public Button Button => Get<Button>()!;

    public void ShowPrice(string price, bool isAffordable)
    {
        Show(isFree: false);
        (cost.Value, cost.Color) = (price, isAffordable ? Color.White : TooMuch);
    }

    public void ShowWord(string text)
    {
        Show(isFree: true);
        word.Value = text;
    }

    void Show(bool isFree)
    {
        word.Node.ActiveSelf = isFree;
        image.ActiveSelf = cost.Node.ActiveSelf = !isFree;
    }
}
