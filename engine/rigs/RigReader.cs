using System.Globalization;

namespace Engine.Rigs;

/// <summary>
/// Reads a rig's text: the sections "bones", "slots" and "clip NAME SECONDS [loop]", one item per line. # begins a comment.
/// <code>
/// bones                      name parent x y
/// slots                      name bone [FOLDER [piece]]; without a folder the piece is named like the slot
/// clip Attack .6
///   times 0 .2 .3 .6         the times of the values in the following tracks; evenly spaced without it
///   hip turn 0 -8 10 0       bone, what changes (turn x y wide tall footx footy), and its values; a single one is constant
///   at .3 hit                an event
/// clip Attack2 = Attack      another name for a clip
/// </code>
/// </summary>
sealed class RigReader(string file, string[] lines)
{
    readonly List<Bone> bones = [];
    readonly List<Slot> slots = [];
    readonly Dictionary<string, Clip> clips = [];
    readonly List<Track> tracks = [];
    readonly List<ClipEvent> events = [];
    float[]? times;
    (string Name, float Seconds, bool Loops)? clip;
    int row;

    public Rig Read()
    {
        var section = "";
        for (row = 0; row < lines.Length; row++)
        {
            var words = lines[row].Split('#')[0].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0)
                continue;

            if (words[0] is "bones" or "slots" or "clip" && !(words[0] != "clip" && words.Length > 1))
            {
                FinishClip();
                section = words[0];
                if (section == "clip")
                    BeginClip(words);
            }
            else if (section == "bones")
                bones.Add(ReadBone(words));
            else if (section == "slots")
                slots.Add(ReadSlot(words));
            else if (clip != null)
                ReadMovement(words);
            else
                throw Wrong("a section: bones, slots or clip");
        }

        FinishClip();
        return new(bones, slots, clips);
    }

    Bone ReadBone(string[] words) => words.Length == 4
        ? new(words[0], words[1] == "-" ? -1 : BoneOf(words[1]), new(Number(words[2]), Number(words[3])))
        : throw Wrong("a bone: name parent x y");

    Slot ReadSlot(string[] words) => words.Length is >= 2 and <= 4
        ? new(words[0], BoneOf(words[1]), words.ElementAtOrDefault(2) ?? "",
            words.Length == 2 ? words[0] : words.ElementAtOrDefault(3) ?? "")
        : throw Wrong("a slot: name bone [FOLDER [piece]]");

    void BeginClip(string[] words)
    {
        if (words is [_, var other, "=", var known])
            clips[other] = clips.TryGetValue(known, out var clip) ? clip : throw Wrong($"a clip above, not '{known}'");
        else if (words is [_, var name, var seconds, .. var rest] && rest is [] or ["loop"])
            this.clip = (name, Number(seconds), rest is ["loop"]);
        else
            throw Wrong("clip NAME SECONDS [loop] or clip NAME = OTHER");
    }

    void FinishClip()
    {
        if (clip is var (name, seconds, loops))
            clips[name] = new(name, seconds, loops, tracks, events);
        clip = null;
        times = null;
        tracks.Clear();
        events.Clear();
    }

    void ReadMovement(string[] words)
    {
        if (words[0] == "times")
            times = [.. words.Skip(1).Select(Number)];
        else if (words is ["at", var time, var name])
            events.Add(new(name, Number(time)));
        else if (words.Length > 2 && Enum.TryParse<Channel>(words[1], ignoreCase: true, out var channel))
            tracks.Add(new(BoneOf(words[0]), channel, ReadCurve([.. words.Skip(2).Select(Number)])));
        else
            throw Wrong("a movement: bone turn|x|y|wide|tall|footx|footy values");
    }

    Curve ReadCurve(float[] values)
    {
        var (_, seconds, loops) = clip!.Value;
        if (values.Length == 1)
            return new([0], values, loops);
        if (times == null)
            return new([.. values.Select((_, i) => i * seconds / (values.Length - 1))], values, loops);
        return values.Length == times.Length ? new(times, values, loops) : throw Wrong($"1 or {times.Length} values");
    }

    int BoneOf(string name) =>
        bones.FindIndex(bone => bone.Name == name) is >= 0 and var index ? index : throw Wrong($"a bone above, not '{name}'");

    float Number(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : throw Wrong($"a number, not '{text}'");

    InvalidDataException Wrong(string expected) => new($"{file}, line {row + 1}: expected {expected}");
}
