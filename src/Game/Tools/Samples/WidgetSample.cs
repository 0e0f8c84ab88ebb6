/*
 * Plays through the basic widgets: gauges at different levels, three typed texts and a tip dialog.
 * ShowBasicsAsync runs whenever Show opens the Basics page and ends with a tip; ShowTip brings up
 * further ones. Both go through ShowTipAsync, where _nextTip moves on with each call and is not
 * reset by a change of page.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Sets the widgets of the sample scene to the states in which they are to be seen.</summary>
public sealed partial class WidgetSample : UIMenuControllerBase
{
    private const string Line = "Letter by letter the lanterns tell what happened on the lane last night.";
    private const string Tip = "Hold a note until its end: the lantern counts every beat of it.";

    [FromScene] private UIVayText _typedLeft;
    [FromScene] private UIVayText _typedCenter;
    [FromScene] private UIVayText _typedRight;
    [FromScene] private UISimpleGauge _gaugeEmpty;
    [FromScene] private UISimpleGauge _gaugeHalf;
    [FromScene] private UISimpleGauge _gaugeFull;
    [FromScene] private UISimpleMaskGauge _masked;
    [FromScene] private TipsDialogPresenter _tips;
    private int _nextTip;

    /// <summary>Each size with and without a picture.</summary>
    public void ShowTip() => ShowTipAsync().Forget("Showing a tip");

    private async Task ShowBasicsAsync()
    {
        // The token ends the wait if the screen is destroyed meanwhile, so the widgets below are
        // not touched then.
        await Wait.Frames(2, DestroyToken);
        _gaugeEmpty.SetValue(0, 100);
        _gaugeHalf.SetValue(50, 100);
        // The value lies above the maximum on purpose of the sample: 150 of 100.
        _gaugeFull.SetValue(150, 100);
        _masked.SetValue(70);
        foreach (var typed in (UIVayText[])[_typedLeft, _typedCenter, _typedRight])
        {
            typed.SetTextDirect(Line);
            typed.Go();
        }

        await ShowTipAsync();
    }

    private async Task ShowTipAsync()
    {
        // Six calls make one round: _nextTip 0 to 2 gives sizes 1 to 3 without a picture, 3 to 5
        // the same sizes with one. The size must be read first, because the next line increments
        // the counter.
        var size = _nextTip % 3 + 1;
        var hasPicture = _nextTip++ % 6 >= 3;
        // The text grows with the window: size 3 repeats the tip three times.
        var text = string.Join(' ', Enumerable.Repeat(Tip, size));
        await _tips.SetWindow(size, text, hasPicture ? "IconStar" : "", hasPicture ? Assets.Get<Sprite>("IconStar", this) : null);
    }
}
