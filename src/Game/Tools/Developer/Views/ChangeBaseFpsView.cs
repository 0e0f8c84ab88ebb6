/*
 * Applies 30 or 60 when the matching toggle turns on. The toggle that turns off in the same switch
 * is filtered out, so it does not set its own rate as well.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Switches between 30 and 60 frames a second.</summary>
public sealed class ChangeBaseFpsView : DebugPanelView
{
    [FromScene] private ToggleGroup _fpsToggleGroup;
    [FromScene] private Toggle _30FpsToggle;
    [FromScene] private Toggle _60FpsToggle;

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        _30FpsToggle.Changed.AsObservable().Where(isOn => isOn).Subscribe(_ => ChangeFps(30)).AddTo(this);
        _60FpsToggle.Changed.AsObservable().Where(isOn => isOn).Subscribe(_ => ChangeFps(60)).AddTo(this);
    }

    /// <summary>Scenes set the rate too, so the toggles are read anew on every opening.</summary>
    protected override void OnShowButtonClicked()
    {
        // A target of 120, for one, matches neither toggle, so the group has to accept both being
        // off while they are set one after the other.
        _fpsToggleGroup.MayAllBeOff = true;
        base.OnShowButtonClicked();
        _30FpsToggle.SetSilently(GameTime.TargetFrameRate == 30);
        _60FpsToggle.SetSilently(GameTime.TargetFrameRate == 60);
        _fpsToggleGroup.MayAllBeOff = false;
    }

    private static void ChangeFps(int framesPerSecond) => AppConfig.ApplyTargetFrameRate(framesPerSecond);
}
