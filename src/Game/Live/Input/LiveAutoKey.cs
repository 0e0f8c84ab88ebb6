using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Lets a key switch the toggle beside it while the other keys play notes, when the keyboard focus cannot get there. The cap names the key.</summary>
public sealed class LiveAutoKey : Component
{
    [FromScene] private Toggle _toggle;
    [FromScene] private RichText _cap;
    private Key _key;

    protected override void OnEnable()
    {
        _key = (IngameSettingsAsset.UseAsset?.Keys ?? new LiveKeys()).Auto;
        _cap.Text = KeyPlaces.Label(_key);
    }

    protected override void OnUpdate()
    {
        // Alt and Tab lead to another window.
        if (KeyboardFocus.IsSuspended && Input.WentDown(_key) && !Input.Events.Any(static input => input.Modifiers.HasFlag(KeyModifiers.Alt)))
        {
            _toggle.OnPointerClick(new PointerEvent());
        }
    }
}
