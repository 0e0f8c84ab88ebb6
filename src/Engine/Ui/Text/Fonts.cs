using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>The fonts that lie beside the program, by name; characters that they lack come from the system's fonts.</summary>
public static class Fonts
{
    private static readonly Dictionary<string, Font> Known = [];
    private static readonly Dictionary<string, Font> Fallbacks = [];

    public static Font Get(string name)
    {
        if (!Known.TryGetValue(name, out var font))
        {
            Known[name] = font = Read(name);
            if (name is "Regular" or "SemiBold")
            {
                font.Bold = Get(name == "Regular" ? "Bold" : "ExtraBold");
            }
        }

        return font;
    }

    /// <summary>A font of the system that has the character; null when no font has it.</summary>
    internal static Font? FindFor(int character, SKTypeface like)
    {
        // Japanese first: the same characters look different in other languages.
        var typeface = SKFontManager.Default.MatchCharacter(null, like.FontStyle, ["ja"], character);
        if (typeface == null)
        {
            return null;
        }

        var key = $"{typeface.FamilyName} {typeface.FontWeight}";
        if (!Fallbacks.TryGetValue(key, out var font))
        {
            Fallbacks[key] = font = new Font(key, typeface);
        }

        return font;
    }

    private static Font Read(string name)
    {
        var path = Path.Combine(AppContext.BaseDirectory, "fonts", $"OpenSans-{Path.GetFileName(name)}.ttf");
        var typeface = File.Exists(path) ? SKTypeface.FromFile(path) : null;
        if (typeface == null)
        {
            Log.Warning($"There is no font called \"{name}\"");
            typeface = SKTypeface.Default;
        }

        return new Font(name, typeface);
    }
}
