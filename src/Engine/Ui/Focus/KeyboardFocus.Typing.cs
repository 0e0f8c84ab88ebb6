namespace Tempolane.Engine;

// A focused text field, or the only one there is, takes what is typed without being pressed first.
public static partial class KeyboardFocus
{
    private static readonly List<TextField> OnlyFields = [];
    private static TextField? _awaiting;

    internal static void OfferTyping(TextField field) => OnlyFields.Add(field);

    internal static void WithdrawTyping(TextField field) => OnlyFields.Remove(field);

    /// <summary>The field that typing would begin in, if any.</summary>
    private static TextField? FindWritable(SceneObject? focused) =>
        IsSuspended ? null : focused?.Get<TextField>() ?? OnlyFields.FindLast(static field => field.Interactable && FocusTargets.IsWithinReach(field.Object));

    /// <summary>The system sends texts only on request, so it is asked while there is a field for them.</summary>
    private static void AwaitText(SceneObject? shown)
    {
        if (EventSystem.Keyboard != null)
        {
            // Whoever is written in asks for itself, and stops it at the end.
            _awaiting = null;
            return;
        }

        var field = FindWritable(shown);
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

    /// <summary>Begins to write when the input belongs into a text field.</summary>
    private static bool TypeIntoFocused(in InputEvent input)
    {
        var writes = input.Kind switch
        {
            InputKind.Text or InputKind.Composition => !string.IsNullOrEmpty(input.Text),
            InputKind.KeyDown => input.Key == Key.Backspace || (input.Key is Key.V or Key.A && (input.Modifiers & (KeyModifiers.Control | KeyModifiers.Super)) != 0),
            _ => false,
        };
        if (!writes || FindWritable(Current) is not { } field || !FocusTargets.IsWithinReach(field.Object))
        {
            return false;
        }

        // Enter will end the typing, so the ring must not stay around another button.
        Set(field.Object);
        field.BeginEditing();
        _writesSince = 0;
        AimByPlayer(field.Object);
        return field.OnKeyboardInput(input);
    }
}
