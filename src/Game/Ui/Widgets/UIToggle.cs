/*
 * Plays a sound when an interactable toggle is clicked. The click leads to PlaySE, which reads the
 * toggle's state, picks the sound of that side, translates it to a SystemSe and passes it to
 * UIButton to play.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Gives the toggle beside it a sound for either side.</summary>
public sealed partial class UIToggle : Component, IPointerClick
{
    [FromScene(Optional = true)] private SE_Type _toggleSelectSE = SE_Type.Select;
    /// <summary>
    /// Without a scene value this is None, the enum's zero, so switching off asks for
    /// SystemSe.None.
    /// </summary>
    [FromScene(Optional = true)] private SE_Type _toggleDeselectSE;
    private Toggle? _toggle;

    public enum SE_Type
    {
        None,
        Select,
        Tap,
        Ok,
        Cancel,
    }

    public Toggle? Toggle => _toggle ??= Get<Toggle>();

    public static void PlaySE(UIToggle? uiToggle)
    {
        if (uiToggle.IsAlive() && uiToggle.Toggle is { } toggle)
        {
            // The state is read at the time of the call, so after a click it must already be the
            // new one.
            PlaySE(uiToggle, toggle.IsOn);
        }
    }

    public static void PlaySE(UIToggle? uiToggle, bool isOn)
    {
        if (uiToggle.IsAlive())
        {
            PlaySE(isOn ? uiToggle._toggleSelectSE : uiToggle._toggleDeselectSE);
        }
    }

    public static void PlaySE(SE_Type seType) => UIButton.PlaySE(seType switch
    {
        SE_Type.Select => SystemSe.Select,
        SE_Type.Tap => SystemSe.Tap,
        SE_Type.Ok => SystemSe.OK,
        SE_Type.Cancel => SystemSe.Close,
        _ => SystemSe.None,
    });

    public void SetSelectSE(SE_Type seType) => _toggleSelectSE = seType;

    public void SetDeselectSE(SE_Type seType) => _toggleDeselectSE = seType;

    public void OnPointerClick(PointerEvent pointer)
    {
        // The toggle beside this component has turned by then: it stands first on its object.
        if (Toggle is { Interactable: true })
        {
            PlaySE(this);
        }
    }
}
