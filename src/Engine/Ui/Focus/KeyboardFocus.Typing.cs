namespace Tempolane.Engine;

// A focused text field takes what is typed without being pressed first.
public static partial class KeyboardFocus
{
    private static TextField? _awaiting;

    /// <summary>The system sends texts only on request, so it is asked while the ring is around a text field.</summary>
    private static void AwaitText(SceneObject? shown)
    {
        if (EventSystem.Keyboard != null)
        {
            // Whoever is written in asks for itself, and stops it at the end.
            _awaiting = null;
            return;
        }

        var field = shown?.Get<TextField>();
        if (field == _awaiting)
        {
            return;
        }

        _awaiting = field;
        if (field != null)
        {
            field.RequestText();
        }
        else
        {
            GameWindow.Current?.StopTextInput();
        }
    }

    /// <summary>Begins to write in the focused text field when the input belongs into one.</summary>
    private static bool TypeIntoFocused(in InputEvent input)
    {
        var writes = input.Kind switch
        {
            InputKind.Text or InputKind.Composition => !string.IsNullOrEmpty(input.Text),
            InputKind.KeyDown => input.Key == Key.Backspace || (input.Key is Key.V or Key.A && (input.Modifiers & (KeyModifiers.Control | KeyModifiers.Super)) != 0),
            _ => false,
        };
        if (!writes || !IsVisible || IsSuspended || Current?.Get<TextField>() is not { } field || !FocusTargets.IsWithinReach(field.Object))
        {
            return false;
        }

        field.BeginEditing();
        return field.OnKeyboardInput(input);
    }
}
