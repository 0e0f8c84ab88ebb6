/*
 * Shows a view while its toggle is on and hides it when it goes off, with a tap sound for
 * selecting. Initialize must come before SetTabActive, as it hides the view that the latter shows.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A tab of the settings and the view that it shows.</summary>
public sealed class ZRNConfigTab : Component
{
    [FromScene] private Toggle _toggle;
    [FromScene] private Transform _viewObject;
    /// <summary>
    /// Set only while SetTabActive moves the toggle, to keep that change silent.
    /// </summary>
    private bool _eventIgnored;

    public Toggle Toggle => _toggle;

    public Transform ViewObject => _viewObject;

    public void Initialize()
    {
        InitializeToggle();
        InitializeViewObject();
    }

    public void InitializeToggle() => _toggle.Changed.AsObservable().Subscribe(OnValueChanged).AddTo(this);

    public void InitializeViewObject() => _viewObject.Object.SetActive(false);

    public void OnValueChanged(bool isOn)
    {
        if (_eventIgnored)
        {
            return;
        }

        _viewObject.Object.SetActive(isOn);
        if (isOn)
        {
            UIButton.PlaySE(SystemSe.Tap);
        }
    }

    /// <summary>Selects the tab without a sound.</summary>
    public void SetTabActive()
    {
        _eventIgnored = true;
        _toggle.IsOn = true;
        // The handler skipped the change, so the view has to be shown here.
        _viewObject.Object.SetActive(true);
        _eventIgnored = false;
    }

    /// <summary>
    /// Hides the tab itself, not its view.
    /// </summary>
    public void Disable() => Object.SetActive(false);
}
