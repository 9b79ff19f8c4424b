using Art;

switch (args)
{
    case ["paint", var folder]:
        Bakery.Paint(folder);
        return 0;
    default:
        Console.Error.WriteLine("paint FOLDER    pictures, letters and sounds of the game");
        return 1;
}
