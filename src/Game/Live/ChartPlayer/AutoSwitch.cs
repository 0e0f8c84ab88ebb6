namespace Vay.Ingame;

/// <summary>The player's auto button: while it is on, the notes play themselves.</summary>
/// <param name="onSwitched">Hears when the player presses it.</param>
public sealed class AutoSwitch(Action<bool>? onSwitched = null)
{
    public bool IsOn { get; private set; }

    /// <summary>The player had it on at some moment of this live.</summary>
    public bool WasOn { get; private set; }

    /// <summary>Takes the button as the live finds it.</summary>
    public void Begin(bool isOn)
    {
        IsOn = isOn;
        WasOn |= isOn;
    }

    public void Switch(bool isOn)
    {
        Begin(isOn);
        onSwitched?.Invoke(isOn);
    }

    /// <summary>Follows the button of a recorded live.</summary>
    public void Follow(bool isOn) => IsOn = isOn;
}
