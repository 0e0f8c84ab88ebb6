namespace Tempolane.Engine;

/// <summary>Colours by name, for texts and scene files: those of the theme, then a few that every text may name.</summary>
public static class ColorNames
{
    private static readonly Dictionary<string, Color> Known = new(StringComparer.OrdinalIgnoreCase)
    {
        ["white"] = Color.White,
        ["black"] = Color.Black,
        ["clear"] = Color.Clear,
        ["red"] = Rgb(0xFF4D5E),
        ["green"] = Rgb(0x3FCB74),
        ["blue"] = Rgb(0x5B8CFF),
        ["yellow"] = Rgb(0xFFE14A),
        ["orange"] = Rgb(0xFF9B3D),
        ["purple"] = Rgb(0xA66BFF),
        ["cyan"] = Rgb(0x42E0F5),
        ["grey"] = Rgb(0x8C8A9E),
        ["gray"] = Rgb(0x8C8A9E),
    };

    // Parsing a colour looks up names first, and those are not loaded yet.
    private static Color Rgb(int value) => new((value >> 16 & 255) / 255f, (value >> 8 & 255) / 255f, (value & 255) / 255f);

    internal static bool TryGet(ReadOnlySpan<char> name, out Color color) =>
        Theme.Current.Colors.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(name, out color)
        || Known.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(name, out color);
}
