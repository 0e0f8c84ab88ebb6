namespace Tempolane.Engine;

/// <summary>Colours by name, for texts and scene files. The theme adds its own.</summary>
public static class ColorNames
{
    private static readonly Dictionary<string, Color> Known = new(StringComparer.OrdinalIgnoreCase)
    {
        ["white"] = Color.White,
        ["black"] = Color.Black,
        ["clear"] = Color.Clear,
        ["red"] = Color.Parse("FF4D5E"),
        ["green"] = Color.Parse("3FCB74"),
        ["blue"] = Color.Parse("5B8CFF"),
        ["yellow"] = Color.Parse("FFE14A"),
        ["orange"] = Color.Parse("FF9B3D"),
        ["purple"] = Color.Parse("A66BFF"),
        ["cyan"] = Color.Parse("42E0F5"),
        ["grey"] = Color.Parse("8C8A9E"),
        ["gray"] = Color.Parse("8C8A9E"),
    };

    public static void Set(string name, Color color) => Known[name] = color;

    public static bool TryGet(string name, out Color color) => Known.TryGetValue(name, out color);

    internal static bool TryGet(ReadOnlySpan<char> name, out Color color) =>
        Known.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(name, out color);
}
