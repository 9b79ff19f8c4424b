using Art;
using Art.Sheets;
using Art.Sound;

switch (args)
{
    case ["paint", var folder]:
        Bakery.Paint(folder);
        return 0;
    case ["pack", var folder, var target]:
        OpusFile.Pack(folder, target);
        return 0;
    case ["sheets", .. var names]:
        Gallery.Save(names);
        return 0;
    default:
        Console.Error.WriteLine($"""
            paint FOLDER         writes the pictures, fonts and sounds of the game to this folder
            pack FOLDER TARGET   writes the music of a folder of painted sounds to another folder as Opus files
            sheets [NAME ...]    saves contact sheets of the pictures: {string.Join(", ", Gallery.Names)}
            """);
        return 1;
}
