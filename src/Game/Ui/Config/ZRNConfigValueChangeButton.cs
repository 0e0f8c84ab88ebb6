using System.Globalization;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A number between a minus and a plus button, which may repeat while they are held.</summary>
public sealed class ZRNConfigValueChangeButton : Component
{
    [FromScene] private UIButton _plusButton;
    [FromScene] private UIButton _minusButton;
    [FromScene] private UITextPro _valueText;
    [FromScene(Optional = true)] private bool _isRepeat;
    [FromScene(Optional = true)] private int _buttonRepeatMilliSeconds = 100;
    private readonly Subject<int> _onValueChangedSubject = new();
    private readonly List<IDisposable> _disposables = [];
    private int _minValue = 1;
    private int _maxValue = 1;
    private int _changeLocation = 1;
    private string _format = "{0}";
    private float _adjust = 1;

    public int Value { get; private set; } = 1;

    public static string GetFormatString(uint decimals) => decimals == 0 ? "{0}" : $"{{0:F{decimals}}}";

    public static float GetAdjustValue(uint decimals) => Enumerable.Repeat(0.1f, (int)decimals).Aggregate(1f, (product, tenth) => product * tenth);

    public Observable<int> OnValueChangedAsObservable() => _onValueChangedSubject;

    /// <summary>The initial value is shown as it is; the first press brings it into the range.</summary>
    /// <param name="changeLocation">The step of one press.</param>
    /// <param name="decimals">Shows the stored whole number shifted by this many decimal places.</param>
    public void Initialize(int initialValue, int minValue, int maxValue, int changeLocation = 1, uint decimals = 0)
    {
        (Value, _minValue, _maxValue, _changeLocation) = (initialValue, minValue, maxValue, changeLocation);
        _format = GetFormatString(decimals);
        _adjust = GetAdjustValue(decimals);
        SubscribeButtons();
        UpdateText();
    }

    /// <summary>Sets the value without publishing it.</summary>
    public void SetValue(int value)
    {
        Value = Math.Clamp(value, _minValue, _maxValue);
        UpdateText();
    }

    public void ChangeValue(int value)
    {
        var before = Value;
        SetValue(value);
        if (Value != before)
        {
            _onValueChangedSubject.OnNext(Value);
        }
    }

    /// <summary>Stops repeating buttons until <see cref="OnFocus()"/>.</summary>
    public void OnPause()
    {
        if (_isRepeat)
        {
            UnsubscribeButtons();
        }
    }

    public void OnFocus()
    {
        if (_isRepeat)
        {
            SubscribeButtons();
        }
    }

    protected override void OnDestroy()
    {
        UnsubscribeButtons();
        _onValueChangedSubject.Dispose();
    }

    private void SubscribeButtons()
    {
        UnsubscribeButtons();
        _disposables.Add(Presses(_plusButton).Subscribe(_ => ChangeValue(Value + _changeLocation)));
        _disposables.Add(Presses(_minusButton).Subscribe(_ => ChangeValue(Value - _changeLocation)));
    }

    private void UnsubscribeButtons()
    {
        _disposables.ForEach(subscription => subscription.Dispose());
        _disposables.Clear();
    }

    private Observable<Unit> Presses(UIButton button) => _isRepeat ? button.OnAcceptedRepeatAsObservable(_buttonRepeatMilliSeconds) : button.OnAcceptedClickAsObservable();

    private void UpdateText() => _valueText.Text = string.Format(CultureInfo.InvariantCulture, _format, _adjust * Value);
}
