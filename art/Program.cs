using Art;
using Art.Sheets;

switch (args)
{
    case ["paint", var folder]:
        Bakery.Paint(folder);
        return 0;
    case ["sheets", .. var names]:
        Gallery.Save(names);
        return 0;
    default:
        Console.Error.WriteLine($"""
            paint FOLDER         pictures, letters and sounds of the game
            sheets [NAME ...]    contact sheets for looking at: {string.Join(", ", Gallery.Names)}
            """);
        return 1;
}
