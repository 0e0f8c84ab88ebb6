namespace Tempolane.Engine;

// Whoever goes on pressing a key has not seen yet what has just come up, so it waits until the key was let go for a moment.
public static partial class KeyboardFocus
{
    /// <summary>Nobody sees a question and answers it sooner.</summary>
    private const double Glance = 0.3;

    /// <summary>After pages that Enter only turned, it takes longer to notice that something is to be decided.</summary>
    internal const double Surprise = 0.6;

    /// <summary>What Enter acts on.</summary>
    private static SceneObject? _aim;
    private static bool _isAimCover;
    private static double _rest;
    private static double _calmFrom;
    private static double _keyPressedAt;
    private static double _writesSince;
    private static bool _isLeftOver;

    /// <summary>Repeats of a key that was pressed before the field had the keyboard, and what they would write.</summary>
    internal static bool IsLeftOver(in InputEvent input)
    {
        if (input.Kind == InputKind.KeyDown)
        {
            _keyPressedAt = input.IsRepeat ? _keyPressedAt : input.Time;
            _isLeftOver = input.IsRepeat && _keyPressedAt < _writesSince;
        }

        return _isLeftOver && input.Kind is InputKind.KeyDown or InputKind.Text;
    }

    /// <summary>Whether a press of Enter was meant for something else than the target, which has only just come up.</summary>
    internal static bool IsTooEarly(SceneObject target, double time)
    {
        Aim(target);
        var isTooEarly = time < _calmFrom;
        KeepWaiting(time);
        return isTooEarly;
    }

    /// <summary>Enter ends what is written, so it waits like a press; any other key shows that the player writes here.</summary>
    internal static bool IsTooEarlyToWrite(SceneObject field, in InputEvent input)
    {
        if (input is { Kind: InputKind.KeyDown, Key: Key.Return or Key.KeypadEnter })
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
    internal static void AimByPlayer(SceneObject? target) => (_aim, _isAimCover, _calmFrom) = (target, false, 0);

    private static void KeepWaiting(double time) => _calmFrom = time < _calmFrom ? time + _rest : 0;

    private static void Aim(SceneObject? target)
    {
        if (target == null || target == _aim)
        {
            return;
        }

        var isFirst = _aim is null;
        _rest = _isAimCover ? Surprise : GameTime.RealNow < _calmFrom ? _rest : Glance;
        (_aim, _isAimCover) = (target, FocusTargets.IsCover(target));
        _calmFrom = isFirst || _isAimCover ? 0 : GameTime.RealNow + _rest;
    }
}
