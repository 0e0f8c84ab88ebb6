/*
 * Keeps a list of redraw actions, one for each bound control, which ReflectConfigData runs to show
 * the configuration again. Derived views call Bind and InitializeReset once from their own
 * Initialize; a second Bind would add a second action.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>What the four tabs with settings share: controls bound to the configuration, and a reset button.</summary>
public abstract class ZRNConfigViewBase : Component
{
    [FromScene] private UIButton _resetButton;
    private readonly List<Action> _reflections = [];

    protected static ConfigDataModel Config => ConfigDataModel.Get();

    protected static ZRNConfigSceneAsset Limits => ZRNConfigSceneAsset.Instance!;

    /// <summary>Shows the configuration again, without raising change events.</summary>
    public virtual void ReflectConfigData() => _reflections.ForEach(reflect => reflect());

    protected void Bind(ZRNConfigSegmentedControl control, Func<int> get, Action<int> set)
    {
        ZRNConfigUiUtil.InitializeSegmentedControl(control, get(), set);
        // Calls get again at each redraw, so it must read the live configuration and not a
        // captured value.
        _reflections.Add(() => control.SetSelectWithoutNotify(get()));
    }

    /// <summary>
    /// Index 0 is off and any other is on; true shows as index 1.
    /// </summary>
    protected void Bind(ZRNConfigSegmentedControl control, Func<bool> get, Action<bool> set) => Bind(control, () => get() ? 1 : 0, index => set(index != 0));

    protected void InitializeReset(string tabTextId, Action reset)
    {
        // The tab's name is filled in now, so the question keeps the language of this moment.
        var question = TextFormat.Of("TXT_UI@Setting_SettingReset_Desc01", MasterManager.GetText(tabTextId));
        ZRNConfigUiUtil.InitializeCommonDialogButtonDesc(_resetButton, Object, "TXT_UI@General_Title_Confirm", question, reset);
    }
}
