namespace Engine.Rigs;

/// <summary>The rigs of the game's content, each read when it is first asked for.</summary>
public sealed class RigLibrary(string folder)
{
    readonly Dictionary<string, Rig> rigs = [];

    public Rig Get(string name)
    {
        if (rigs.TryGetValue(name, out var known))
            return known;

        var file = Path.Combine(folder, name + ".rig");
        try
        {
            return rigs[name] = Rig.Read(file);
        }
        catch (Exception e) when (e is IOException or InvalidDataException)
        {
            Game.Log($"error: {e.Message}");
            return rigs[name] = new([], [], []);
        }
    }
}
