using System.Globalization;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A slider that tells whether it is held. Only a drag moves it.</summary>
public sealed class ExtendSlider : Slider
{
    private bool _isClicking;

    public bool IsClicking => _isClicking;

    public override void OnPointerPress(PointerEvent pointer) => _isClicking = true;

    public override void OnPointerRelease(PointerEvent pointer) => _isClicking = false;
}

/// <summary>Scrubs through a motion, in seconds.</summary>
public sealed class AnimationTimeSettingSlider : Component
{
    [FromScene] private ExtendSlider _animationTimeSlider;
    [FromScene] private TextField _timeValueInput;

    private Subject<float> OnChangeAnimationTimeSubject { get; } = new();

    public void Init() => _animationTimeSlider.Changed.Add(seconds =>
    {
        _timeValueInput.Text = seconds.ToString(CultureInfo.InvariantCulture);
        OnChangeAnimationTimeSubject.OnNext(seconds);
    });

    public Observable<float> OnChangeValueAsObservable() => OnChangeAnimationTimeSubject;

    public void SetAnimTimeMax(float time) => _animationTimeSlider.Max = time;

    public bool GetIsClicking() => _animationTimeSlider.IsClicking;

    /// <summary>Shows the time of a playing motion, which is no scrubbing.</summary>
    public void Follow(float seconds)
    {
        if (!GetIsClicking())
        {
            _animationTimeSlider.SetSilently(seconds);
            _timeValueInput.Text = seconds.ToString("0.0", CultureInfo.InvariantCulture);
        }
    }

    protected override void OnDestroy() => OnChangeAnimationTimeSubject.Dispose();
}

/// <summary>Switches between how a model looks in a live and outside of one.</summary>
public sealed class GameModeButton : Component
{
    private const string _textHeader = "▼GameMode:";

    [FromScene] private Button _gameModeButton;
    [FromScene] private RichText _text;
    private bool _isIngameMode = true;

    private Subject<bool> OnChangeModeSubject { get; } = new();

    public void Init() => _gameModeButton.Clicked.Add(() =>
    {
        _isIngameMode = !_isIngameMode;
        _text.Text = _textHeader + (_isIngameMode ? "Ingame" : "OutGame");
        OnChangeModeSubject.OnNext(_isIngameMode);
    });

    public Observable<bool> OnChangeModeAsObservable() => OnChangeModeSubject;

    protected override void OnDestroy() => OnChangeModeSubject.Dispose();
}

/// <summary>Stands on the list of a drop-down, and scrolls it to the chosen entry when it opens.</summary>
public sealed class DropDownScroller : Component
{
    protected override void OnFirstFrame() => ScrollAsync().Forget("Scrolling a drop-down");

    private async Task ScrollAsync()
    {
        // The content has its height only after the layout.
        await Wait.EndOfFrame(DestroyToken);
        var room = Height("Viewport/Content") - Height("Viewport");
        var offset = Height("Viewport/Content/Item") * Object.GetInParents<DropDown>()!.Value;
        Get<ScrollArea>()!.VerticalPosition = room > 0 ? Math.Clamp(1 - offset / room, 0, 1) : 1;
    }

    private float Height(string path) => Object.Find(path)?.Rect.Height ?? 0;
}
