namespace Art.Paint;

/// <summary>The places where battles are fought.</summary>
static class Lands
{
    public static readonly (string Name, Land Land)[] All =
    [
        ("meadow", new("#6fc3ee", "#d8f0ec", "#5f8fb0", "#4f9f5a", "#8ccb5c", "#e2c08a", "#f2789a", 7)),
        ("autumn", new("#f7a86a", "#ffe3b0", "#b0705a", "#c98a3a", "#e0b45a", "#f0d79a", "#d8453e", 11)),
        ("snow", new("#8fb8e8", "#f2f6fb", "#7a9ac8", "#6fa8b0", "#e6eef5", "#c0cfe0", "#7ab8f0", 5)),
        ("night", new("#2c2f66", "#7a6aa8", "#3a3a70", "#3a5a78", "#46707a", "#6a6a88", "#c88aff", 23)),
        ("ember", new("#7a2f3a", "#f08a4a", "#5a2a3a", "#6a3a42", "#6f4448", "#a0604a", "#ffb13a", 3)),
    ];
}
