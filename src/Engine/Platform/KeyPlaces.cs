using System.Text;
using System.Text.RegularExpressions;
using SDL;
using static SDL.SDL3;

namespace Tempolane.Engine;

/// <summary>
/// Where keys lie, whatever the player's keyboard writes with them. A place is called by the letter that a QWERTY keyboard has there.
/// </summary>
public static partial class KeyPlaces
{
    /// <summary>What QWERTY keyboards write with the scancodes from <see cref="SDL_Scancode.SDL_SCANCODE_A"/> on; a space stands for keys that write nothing.</summary>
    private const string Qwerty = "abcdefghijklmnopqrstuvwxyz1234567890     -=[]\\\\;'`,./";

    /// <summary>Finds the character that is engraved on the key in a place, if any. Tests put another keyboard here.</summary>
    internal static Func<Key, Rune?> FindCharacter { get; set; } = FindOnKeyboard;

    /// <summary>What is engraved on the key in this place, for texts that tell players what to press.</summary>
    public static string Label(Key place) => FindCharacter(place)?.ToString() ?? place.ToString();

    /// <summary>The same for the name of a key as files write it. What is no name stays as it is.</summary>
    public static string Label(string name) => Enum.TryParse<Key>(name, out var place) ? Label(place) : name;

    /// <summary>Puts what is engraved in place of tags such as &lt;key=S&gt;.</summary>
    public static string NameKeys(string text) =>
        text.Contains("<key=", StringComparison.Ordinal) ? KeyTag.Replace(text, static tag => Label(tag.Groups[1].Value)) : text;

    /// <summary>The place of a key that writes; any other key goes by what it does, so that a player may have moved it.</summary>
    internal static Key Of(SDL_Scancode scancode, Key key) =>
        (scancode - SDL_Scancode.SDL_SCANCODE_A) is >= 0 and var index && index < Qwerty.Length && Qwerty[index] != ' ' ? (Key)Qwerty[index] : key;

    private static Rune? FindOnKeyboard(Key place)
    {
        var index = (uint)place is > ' ' and < 128 ? Qwerty.IndexOf((char)place) : -1;
        if (index < 0)
        {
            return null;
        }

        // As in key events, keyboards with other scripts answer with the Latin letters that stand beside theirs.
        var scancode = SDL_Scancode.SDL_SCANCODE_A + index;
        var key = SDL_GetKeyFromScancode(scancode, SDL_Keymod.SDL_KMOD_NONE, true);
        if (!Rune.TryCreate((uint)key, out var character) || Rune.IsControl(character))
        {
            return null;
        }

        // The keyboard knows capitals best: that of a Turkish "i" has a dot.
        return key == SDL_GetKeyFromScancode(scancode, SDL_Keymod.SDL_KMOD_NONE, false)
            && Rune.TryCreate((uint)SDL_GetKeyFromScancode(scancode, SDL_Keymod.SDL_KMOD_SHIFT, false), out var capital) && Rune.IsLetter(capital) && Rune.IsLetter(character)
            ? capital : Rune.ToUpperInvariant(character);
    }

    [GeneratedRegex("<key=(\\w+)>")]
    private static partial Regex KeyTag { get; }
}
