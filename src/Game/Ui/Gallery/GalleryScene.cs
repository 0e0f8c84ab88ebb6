/*
 * Drives a demo screen of widgets: a press counter with a gauge, a story typed out letter by
 * letter, a greeting, a volume figure and a dialog that fades. The first frame puts the texts in
 * their starting state and ties the back key to closing the dialog, and destruction unties it.
 * Presses and the next story are counted in fields, so each call continues from the last.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Shows the kit at work: our place to try widgets.</summary>
public sealed class GalleryScene : Component
{
    private const double SecondsPerCharacter = 0.035;
    private static readonly string[] Stories =
    [
        "The lanterns are lit, the lane is open. <color=Gold>Hit every note</color> and the whole street will dance with you!",
        "Last night somebody scored <color=Mint><b>998,700</b></color> on First Lantern. Tonight could be <color=Coral>yours</color>.",
        "日本語の文も、同じ行で<color=Gold>美しく</color>ならびます。 So do two languages in one line.",
    ];

    [FromScene] private RichText _count;
    [FromScene] private RichText _story;
    [FromScene] private RichText _greeting;
    [FromScene] private RichText _volumeValue;
    [FromScene] private UISimpleGauge _reward;
    [FromScene] private Slider _slider;
    [FromScene] private SceneObject _dialog;

    private int _presses;
    private int _nextStory;
    private Tween? _typing;

    public void Press()
    {
        _presses++;
        _count.SetNumber(_presses, "N0");
        // The gauge climbs by 100 per press and starts over after ten: press 10 runs from 900 to
        // 1000, press 11 from 0 to 100.
        var step = (_presses - 1) % 10;
        Tween.Int(step * 100, (step + 1) * 100, 0.3, value => _reward.SetValue(value, 1000)).With(Ease.OutCubic);
    }

    public void Tell()
    {
        // An earlier tween still running would write VisibleCharacters as well, so it is stopped
        // before the new text is set.
        _typing?.Stop();
        _story.Text = Stories[_nextStory++ % Stories.Length];
        var count = _story.CharacterCount;
        // The count is read after the text is assigned, and the time grows with it: 100 characters
        // take 3.5 seconds.
        _typing = Tween.Int(0, count, count * SecondsPerCharacter, shown => _story.VisibleCharacters = shown).BoundTo(this);
    }

    /// <summary>The name comes from the player, so it is shown as it stands.</summary>
    public void Greet(string name) =>
        _greeting.Text = string.IsNullOrWhiteSpace(name) ? "Who is playing?" : $"Welcome, <color=Gold>{RichText.Literal(name)}</color>!";

    public void ShowVolume(float value) => _volumeValue.SetNumber((int)value);

    public void OpenDialog()
    {
        _dialog.SetActive(true);
        var window = _dialog.Find("Window")!.Transform;
        // The window starts at 85 percent and grows to full size while the group fades in from
        // zero, which takes about half as long.
        window.LocalScale = new(0.85f, 0.85f, 1);
        Tween.Scale(window, System.Numerics.Vector3.One, 0.28).With(Ease.OutBack);
        var group = _dialog.Get<AlphaGroup>()!;
        group.Alpha = 0;
        Tween.Alpha(group, 1, 0.15);
    }

    public void CloseDialog() => FadeOut().Forget();

    protected override void OnFirstFrame()
    {
        Greet("");
        ShowVolume(_slider.Value);
        Tell();
        EventSystem.BackPressed += CloseDialog;
    }

    /// <summary>
    /// The event belongs to no instance, so a handler left on it would keep this scene reachable
    /// after its end.
    /// </summary>
    protected override void OnDestroy() => EventSystem.BackPressed -= CloseDialog;

    private async Task FadeOut()
    {
        // The object stays active until the fade has finished; switching it off earlier would cut
        // the fade short.
        await Tween.Alpha(_dialog.Get<AlphaGroup>()!, 0, 0.15);
        _dialog.SetActive(false);
    }
}
