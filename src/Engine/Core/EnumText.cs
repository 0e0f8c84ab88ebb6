using System.Diagnostics.CodeAnalysis;

namespace Tempolane.Engine;

/// <summary>
/// Reads the names of an enumeration's values. The framework's generic methods do the same, but they are not compiled ahead for
/// our types: each enumeration would cost the start up to a millisecond.
/// </summary>
[SuppressMessage("Usage", "CA2263", Justification = "The generic methods are what this class avoids.")]
public static class EnumText
{
    public static bool TryParse<T>(ReadOnlySpan<char> text, out T value, bool ignoreCase = false) where T : struct, Enum
    {
        var isRead = Enum.TryParse(typeof(T), text, ignoreCase, out var boxed);
        value = isRead ? (T)boxed! : default;
        return isRead;
    }

    public static T Parse<T>(ReadOnlySpan<char> text, bool ignoreCase = false) where T : struct, Enum => (T)Enum.Parse(typeof(T), text, ignoreCase);
}
