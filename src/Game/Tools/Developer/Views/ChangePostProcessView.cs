/*
 * Builds a row for each of four kinds of effect that the profile of the first post volume holds,
 * and removes the rows when the panel closes. A row gets the effect's settings object and, where
 * there is a resolution scale, that parameter's Override method as a delegate. Its toggle and
 * slider write through these straight to the profile, so there is no separate step that applies
 * the changes.
 */
using System.Globalization;
using Tempolane.Engine;

namespace Vay;

/// <summary>Switches and tunes the post effects of the first volume in the open scenes.</summary>
public sealed class ChangePostProcessView : DebugPanelView
{
    /// <summary>
    /// Ends of the slider for a resolution scale; the lower one stays above zero.
    /// </summary>
    private const float SmallestScale = 0.01f;
    private const float LargestScale = 0.5f;

    [FromScene] private Transform _listItemContainer;
    [FromScene] private ChangePostProcessListItem _listItemPrefab;
    private PostProfile? _profile;

    public void OnSetSlider(float value) { }

    protected override void OnShowButtonClicked()
    {
        _profile = DeveloperTools.FindAll<PostVolume>().FirstOrDefault()?.UsedProfile;
        // Covers a scene without a volume, a volume without a profile and a profile without
        // effects. The base method is then not called.
        if (_profile is not { Effects.Count: > 0 })
        {
            Toast.Show("This scene has no post effects");
            return;
        }

        base.OnShowButtonClicked();
        AddRow(_profile.Find<DepthOfField>(), _profile.Find<DepthOfField>()?.resolutionScale);
        AddRow(_profile.Find<Bloom>(), _profile.Find<Bloom>()?.resolutionScale);
        AddRow(_profile.Find<ColorGrading>(), null);
        AddRow(_profile.Find<ChromaticAberration>(), null);
    }

    protected override void OnCloseButtonClicked()
    {
        _listItemContainer.DestroyChildren();
        _profile = null;
        base.OnCloseButtonClicked();
    }

    /// <summary>
    /// An effect that the profile lacks arrives as null and gets no row. A null scale passes no
    /// updater, which leaves the row with its switch alone.
    /// </summary>
    private void AddRow(PostEffectSettings? effect, PostParameter<float>? scale)
    {
        if (effect != null)
        {
            _listItemPrefab.Copy(_listItemContainer).Init(effect, scale == null ? null : scale.Override, scale?.Value ?? 0, SmallestScale, LargestScale);
        }
    }
}

/// <summary>The row of one post effect: its switch, and a slider where it has something to tune.</summary>
public sealed class ChangePostProcessListItem : Component
{
    [FromScene] private Slider _valueSlider;
    [FromScene] private RichText _valueText;
    [FromScene] private RichText _categoryText;
    [FromScene] private Toggle _toggle;
    private PostEffectSettings? _setting;
    private Action<float>? _valueUpdater;

    /// <summary>
    /// Meant to run once per row, since a second call would add both handlers again.
    /// </summary>
    public void Init(PostEffectSettings setting, Action<float>? valueUpdater, float value, float min, float max)
    {
        (_valueSlider.Min, _valueSlider.Max, _valueSlider.Value) = (min, max, value);
        // Called by hand to fill the label. On a new row _valueUpdater is still null here, so the
        // effect is not written to.
        OnValueSliderChanged(value);
        _valueSlider.Object.SetActive(valueUpdater != null);
        _valueText.Object.SetActive(valueUpdater != null);
        (_toggle.IsOn, _categoryText.Text, _setting, _valueUpdater) = (setting.active, setting.GetType().Name, setting, valueUpdater);
        // The handlers are added after the controls have their values, so filling them does not
        // write back to the effect.
        _valueSlider.Changed.Add(OnValueSliderChanged);
        _toggle.Changed.Add(OnToggleChanged);
    }

    /// <summary>Does nothing: a row is built anew on each opening and takes its value then.</summary>
    public void SetValueToSlider()
    {
    }

    private void OnValueSliderChanged(float value)
    {
        // Shows at most three decimals and no trailing zeros: 0.3333 becomes 0.333 and 0.50
        // becomes 0.5.
        _valueText.Text = value.ToString("0.###", CultureInfo.InvariantCulture);
        _valueUpdater?.Invoke(value);
    }

    private void OnToggleChanged(bool isOn) => _setting?.active = isOn;
}
