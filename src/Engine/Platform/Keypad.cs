using SDL;

namespace Tempolane.Engine;

/// <summary>What the keys of a numeric keypad mean: those of the same names on the rest of the keyboard.</summary>
internal static class Keypad
{
    private static readonly Key[] Digits = [Key.D1, Key.D2, Key.D3, Key.D4, Key.D5, Key.D6, Key.D7, Key.D8, Key.D9, Key.D0];

    /// <summary>The same keys without Num Lock. What is engraved on 5 and 0 then does nothing here.</summary>
    private static readonly Key[] Ways = [Key.End, Key.Down, Key.PageDown, Key.Left, Key.None, Key.Right, Key.Home, Key.Up, Key.PageUp, Key.None];

    /// <param name="key">What the key is called by the system; any other key than a keypad's stays as it is.</param>
    public static Key MeaningOf(Key key, SDL_Keymod modifiers) => key switch
    {
        Key.KeypadEnter => Key.Return,
        >= Key.Keypad1 and <= Key.Keypad0 => (WritesDigits(modifiers) ? Digits : Ways)[key - Key.Keypad1],
        Key.KeypadPeriod when !WritesDigits(modifiers) => Key.Delete,
        _ => key,
    };

    /// <summary>A Mac has no Num Lock.</summary>
    private static bool WritesDigits(SDL_Keymod modifiers) => OperatingSystem.IsMacOS() || (modifiers & SDL_Keymod.SDL_KMOD_NUM) != 0;
}
