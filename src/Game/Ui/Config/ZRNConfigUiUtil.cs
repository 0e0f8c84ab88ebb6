/*
 * Gives each control its starting value first and subscribes the callback after, so that setting
 * up does not count as a change by the user. Subscriptions end with the control, or with the owner
 * for dialog buttons.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Wires controls to settings.</summary>
public static class ZRNConfigUiUtil
{
    /// <summary>For two choices: index 0 is off, any other on.</summary>
    public static void InitializeSegmentedControl(ZRNConfigSegmentedControl control, int initialIndex, Action<bool> onChanged) =>
        InitializeSegmentedControl(control, initialIndex, (int index) => onChanged(index != 0));

    /// <summary>An initial index outside the choices selects the first.</summary>
    public static void InitializeSegmentedControl(ZRNConfigSegmentedControl control, int initialIndex, Action<int> onChanged)
    {
        // Initialize selects index 0, and an initial index out of range is then ignored: 5 among
        // three choices leaves 0 selected.
        control.Initialize();
        control.SetSelectWithoutNotify(initialIndex);
        control.OnSelectChangedAsObservable().Subscribe(onChanged).AddTo(control);
    }

    public static void InitializeCheckBox(Toggle toggle, bool isOn, Action<bool> onChanged)
    {
        toggle.SetSilently(isOn);
        toggle.Changed.AsObservable().Subscribe(onChanged).AddTo(toggle);
    }

    /// <summary>
    /// The description is looked up once, when the button is wired, not at each press.
    /// </summary>
    public static void InitializeCommonDialogButton(UIButton button, SceneObject owner, string titleId, string descriptionId, Action onConfirmed) =>
        InitializeCommonDialogButtonDesc(button, owner, titleId, MasterManager.GetText(descriptionId), onConfirmed);

    /// <summary>Puts a confirmation between a button and what it does.</summary>
    public static void InitializeCommonDialogButtonDesc(UIButton button, SceneObject owner, string titleId, string description, Action onConfirmed)
    {
        button.OnAcceptedClickAsObservable().Subscribe(_ => AskAsync().Forget(button.Object.Path)).AddTo(owner.Transform);

        async Task AskAsync()
        {
            // The action runs only after a confirmation; any other end of the dialog leaves things
            // as they were.
            if (await owner.Transform.ConfirmAsync(titleId, description, okId: "TXT_UI@General_DecisionButton", isFinal: true))
            {
                onConfirmed();
            }
        }
    }
}
