/*
 * Builds one volume row for each configured sound category and keeps the rows in step with the
 * audio system. The view copies the row prefab and hands each copy its category through Init. From
 * then on a row works both ways: moving its slider sets the volume, and OnUpdate polls the volume
 * and moves the slider.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>A slider for the volume of each sound category.</summary>
public sealed class ChangeVolumeView : DebugPanelView
{
    [FromScene] private Transform _listItemContainer;
    [FromScene] private ChangeVolumeListItem _listItemPrefab;
    [FromScene] private List<string> _categories = [];

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        _categories.ForEach(category => _listItemPrefab.Copy(_listItemContainer).Init(category));
    }
}

/// <summary>The row of one sound category. It follows changes made elsewhere.</summary>
public sealed class ChangeVolumeListItem : Component
{
    /// <summary>
    /// The slider counts in percent and the audio system in fractions, so 35 on the slider is
    /// stored as 0.35.
    /// </summary>
    private const float Percent = 100;

    [FromScene] private Slider _valueSlider;
    [FromScene] private RichText _valueText;
    [FromScene] private RichText _categoryText;
    private string _category = "";

    public void Init(string category)
    {
        _valueSlider.Changed.Add(OnValueSliderChanged);
        _categoryText.Text = _category = category;
        // Shows the present volume at once instead of a frame later; the category must be set
        // before this.
        OnUpdate();
    }

    protected override void OnUpdate()
    {
        // An empty category means that Init has not run yet, so there is nothing to ask for.
        if (_category.Length > 0 && AudioSystem.Current.GetVolume(_category) * Percent is var volume && !MathfUtils.Equal(_valueSlider.Value, volume))
        {
            // Silently, so that following a volume never changes it.
            _valueSlider.SetSilently(volume);
            _valueText.SetNumber(volume, "0.#");
        }
    }

    private void OnValueSliderChanged(float value)
    {
        AudioSystem.Current.SetVolume(_category, value / Percent);
        _valueText.SetNumber(value, "0.#");
    }
}
