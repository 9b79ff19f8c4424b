namespace Ostrel;

/// <summary>
/// Limits how many elements all collections of one message have together. A few bytes can claim a long array, or refer to the same dictionary
/// so often that its elements multiply.
/// </summary>
static class ElementBudget
{
    const int Most = 200_000;

    [ThreadStatic] static int left;

    public static void Renew() => left = Most;

    public static void Spend(int elements)
    {
        if (elements > left)
            throw new InvalidDataException("it holds more than any object of the model");
        left -= elements;
    }
}
