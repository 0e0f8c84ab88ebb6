/*
 * Joins a slider to a number text and passes on two streams: each change while it moves, and the
 * value at release. Listeners can thus follow the movement or act only on its end.
 * InitializeSlider wires both, and SetSliderValueWithoutNotify sets slider and text without
 * publishing.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A slider of whole numbers with its value beside it.</summary>
public sealed class ZRNConfigSlider : Component
{
    [FromScene] private Slider _slider;
    [FromScene] private UITextPro _text;
    private readonly Subject<int> _onPointerUpSubject = new();
    private readonly Subject<int> _onValueChangedSubject = new();

    public Observable<int> OnValueChangedAsObservable() => _onValueChangedSubject;

    /// <summary>The value at which the user let go.</summary>
    public Observable<int> OnPointerUpAsObservable() => _onPointerUpSubject;

    public void Initialize() => InitializeSlider();

    public void InitializeSlider()
    {
        // Whole steps keep the casts to int below from cutting off a fraction.
        _slider.WholeNumbers = true;
        _slider.Released.AsObservable().Subscribe(_ => _onPointerUpSubject.OnNext((int)_slider.Value)).AddTo(this);
        _slider.Changed.AsObservable().Subscribe(value =>
        {
            _onValueChangedSubject.OnNext((int)value);
            _text.RichText.SetText((int)value);
        }).AddTo(this);
    }

    public void SetSliderValueWithoutNotify(int value)
    {
        _slider.SetSilently(value);
        _text.RichText.SetText(value);
    }

    public void SetSliderMinValue(int value) => _slider.Min = value;

    public void SetSliderMaxValue(int value) => _slider.Max = value;

    /// <summary>
    /// Holds only until the number is written again, by a change, a silent set or the first frame.
    /// </summary>
    public void SetText(string text) => _text.Text = text;

    protected override void OnFirstFrame() => _text.RichText.SetText((int)_slider.Value);

    protected override void OnDestroy()
    {
        _onPointerUpSubject.Dispose();
        _onValueChangedSubject.Dispose();
    }
}
