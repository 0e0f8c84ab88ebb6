using System.Numerics;

namespace Tempolane.Engine;

public enum InputKind
{
    PointerDown,
    PointerMove,
    PointerUp,

    /// <summary>The system took the finger away; nothing was clicked.</summary>
    PointerCancel,

    /// <summary>The window has the focus again, and the finger is still down as it was before. Nothing was pressed.</summary>
    PointerHeld,
    Scroll,

    /// <summary>The right mouse button, which presses no control.</summary>
    SecondaryDown,
    SecondaryUp,
    KeyDown,
    KeyUp,

    /// <summary>The window lost the focus: what is held now will be released elsewhere.</summary>
    FocusLost,

    /// <summary>Finished text, ready to be inserted.</summary>
    Text,

    /// <summary>Text still being composed by an input method; an empty one ends the composition.</summary>
    Composition,
}

/// <summary>One thing the player did, with the moment at which it happened (on the clock of <see cref="GameTime.RealNow"/>).</summary>
public readonly record struct InputEvent(InputKind Kind, double Time)
{
    /// <summary>0 is the mouse, fingers on a touch screen count from 1.</summary>
    public int Finger { get; init; }

    /// <summary>Pixels from the lower left corner of the window, y upwards like everything in the game.</summary>
    public Vector2 Position { get; init; }

    /// <summary>Turns of the wheel, positive y away from the player.</summary>
    public Vector2 Scroll { get; init; }

    /// <summary>What the key writes or does. Those of a numeric keypad are called like the keys that mean the same.</summary>
    public Key Key { get; init; }

    /// <summary>Where the key lies, by the letter that a QWERTY keyboard has there. Keys that write nothing go by what they do.</summary>
    public Key Place { get => field == Key.None ? Key : field; init; }

    public KeyModifiers Modifiers { get; init; }

    /// <summary>The key is held and the system repeats it.</summary>
    public bool IsRepeat { get; init; }

    /// <summary>The player has not let go of the key or the finger: the window lost the focus while it was held.</summary>
    public bool IsLost { get; init; }

    public string? Text { get; init; }

    /// <summary>Caret inside the composed text, and how much of it is selected.</summary>
    public int CompositionCaret { get; init; }

    public int CompositionSelection { get; init; }

    /// <summary>Escape went down: one step back.</summary>
    public bool IsBack => Kind == InputKind.KeyDown && Key == Key.Escape && !IsRepeat;
}
