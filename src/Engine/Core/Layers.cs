namespace Tempolane.Engine;

/// <summary>Names of the drawing layers. A camera draws the layers of its mask.</summary>
public static class Layers
{
    private static readonly List<string> Names = ["Default", "UI", "Character", "Notes", "Stage", "Monitor", "Effect"];

    public static int All => -1;

    /// <summary>The layer's number; a new name takes the next free one of 32.</summary>
    public static int Number(string name)
    {
        var number = Names.IndexOf(name);
        if (number >= 0)
        {
            return number;
        }

        if (Names.Count == 32)
        {
            throw new InvalidOperationException($"No layer is left for \"{name}\"");
        }

        Names.Add(name);
        return Names.Count - 1;
    }

    public static string Name(int number) => number >= 0 && number < Names.Count ? Names[number] : "";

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
