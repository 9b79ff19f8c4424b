namespace Ostrel;

/// <summary>
/// How many elements all lists, maps and arrays of one object may have together. A few bytes can claim a long array, and maps of
/// maps that refer to the same one again and again multiply.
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
