namespace Tempolane.Engine;

// What has just come up takes no Enter that was meant for something else. The wait is fixed and no press makes it longer.
public static partial class KeyboardFocus
{
    /// <summary>Two presses within this time are one decision, so what comes up after the first does not take the second.</summary>
    private const double DoublePress = 0.25;

    /// <summary>After pages that were only turned, or where the pressed control has vanished, it takes a moment to notice what Enter would do now.</summary>
    private const double Surprise = 0.4;

    /// <summary>What Enter acts on.</summary>
    private static SceneObject? _aim;
    private static bool _isAimCover;
    private static double _takesEnterFrom;
    private static double _enteredAt = double.NegativeInfinity;
    private static double _keyPressedAt;
    private static double _writesSince;
    private static bool _isLeftOver;

    /// <summary>Repeats of a key that was pressed before the field had the keyboard, and what they would write.</summary>
    internal static bool IsLeftOver(in InputEvent input)
    {
        if (input is { Kind: InputKind.KeyDown, IsRepeat: false })
        {
            _keyPressedAt = input.Time;
        }

        // Let go, it writes no more; what an input method writes comes without keys.
        if (input.Kind is InputKind.KeyDown or InputKind.KeyUp)
        {
            _isLeftOver = input.IsRepeat && _keyPressedAt < _writesSince;
        }

        return _isLeftOver && input.Kind is InputKind.KeyDown or InputKind.Text;
    }

    /// <summary>Whether a press of Enter was meant for something else than the target, which has only just come up.</summary>
    internal static bool IsTooEarly(SceneObject? target, double time)
    {
        Aim(target);
        _enteredAt = time;
        return time < _takesEnterFrom;
    }

    /// <summary>Enter ends what is written, so it waits like a press; any other key shows that the player writes here.</summary>
    internal static bool IsTooEarlyToWrite(SceneObject field, in InputEvent input)
    {
        if (input is { Kind: InputKind.KeyDown, Key: Key.Return })
        {
            return IsTooEarly(field, input.Time);
        }

        if (input.Kind is InputKind.KeyDown or InputKind.Text)
        {
            AimByPlayer(field);
        }

        return false;
    }

    internal static void OnWritingBegan() => _writesSince = GameTime.RealNow;

    /// <summary>The player writes or moves the focus, and so has seen where it is.</summary>
    internal static void AimByPlayer(SceneObject? target) => (_aim, _isAimCover, _takesEnterFrom) = (target, false, 0);

    private static void Aim(SceneObject? target)
    {
        if (target == null || target == _aim)
        {
            return;
        }

        var isCover = FocusTargets.IsCover(target);
        _takesEnterFrom = isCover ? 0 : _isAimCover || target == _heir ? GameTime.RealNow + Surprise : _enteredAt + DoublePress;
        (_aim, _isAimCover) = (target, isCover);
    }
}
