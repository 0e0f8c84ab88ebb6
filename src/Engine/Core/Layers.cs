namespace Tempolane.Engine;

/// <summary>Names of the drawing layers. A camera draws the layers of its mask.</summary>
public static class Layers
{
    private const int Most = 32;

    private static readonly string?[] Names = new string?[Most];

    static Layers()
    {
        string[] usual = ["Default", "UI", "Character", "Stage", "Monitor", "Effect"];
        usual.CopyTo(Names, 0);

        // Things on the lane of a live: in front of everything, or hidden by what stands before them.
        (Names[21], Names[24]) = ("Notes", "NotesInStage");

        // What the view ray of the photo mode can meet.
        Names[14] = "ViewPoint";
    }

    public static int All => -1;

    /// <summary>The layer's number; a new name takes the next free one of 32.</summary>
    public static int Number(string name)
    {
        var number = Array.IndexOf(Names, name);
        if (number >= 0)
        {
            return number;
        }

        number = Array.IndexOf(Names, null);
        if (number < 0)
        {
            throw new InvalidOperationException($"No layer is left for \"{name}\"");
        }

        Names[number] = name;
        return number;
    }

    public static int Mask(params ReadOnlySpan<string> names)
    {
        var mask = 0;
        foreach (var name in names)
        {
            mask |= 1 << Number(name);
        }

        return mask;
    }
}
