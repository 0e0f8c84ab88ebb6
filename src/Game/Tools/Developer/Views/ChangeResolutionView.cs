/*
 * Resizes the window and sets the render scale that a live draws at. OnWake records the canvas
 * size, and OnSetResolutionDirect works from that record. The render scale takes a longer path:
 * showing the panel collects the scalers and copies the first one's scale to the slider, and
 * closing it writes the slider's value to them all.
 */
using System.Globalization;
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay;

/// <summary>Sets the render scale of the live when it closes, and the size of the window at once.</summary>
public sealed class ChangeResolutionView : DebugPanelView
{
    private const int SmallestWidth = 320;
    private const int SmallestHeight = 180;

    [FromScene] private Slider _slider;
    [FromScene] private RichText _value;
    private List<RenderTargetScaler> _scalers = [];
    private int _originalScreenWidth;
    private int _originalScreenHeight;

    public void OnSetSlider(float value) => _slider.Value = value;

    /// <summary>
    /// Scales the recorded size, not the present one, so repeated calls don't add up. Each side has
    /// its own floor: from 1280x720, a scale of 0.2 gives 256x144, which is raised to 320x180.
    /// </summary>
    public void OnSetResolutionDirect(float scale) =>
        GameWindow.Current?.SetSize(Math.Max(SmallestWidth, (int)(_originalScreenWidth * scale)), Math.Max(SmallestHeight, (int)(_originalScreenHeight * scale)));

    protected override void OnWake()
    {
        base.OnWake();
        (_originalScreenWidth, _originalScreenHeight) = ((int)Canvas.ScreenSize.X, (int)Canvas.ScreenSize.Y);
    }

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        _slider.Changed.Add(value => _value.Text = value.ToString("0.###", CultureInfo.InvariantCulture));
    }

    protected override void OnShowButtonClicked()
    {
        _scalers = DeveloperTools.FindAll<RenderTargetScaler>();
        if (_scalers.Count > 0)
        {
            OnSetSlider(_scalers[0].ScreenScale);
        }

        base.OnShowButtonClicked();
    }

    protected override void OnCloseButtonClicked()
    {
        // A scaler may have gone since the panel was shown, so only those still alive are written
        // to.
        _scalers.ForEach(scaler => scaler.Alive()?.ScreenScale = _slider.Value);
        _scalers.Clear();
        base.OnCloseButtonClicked();
    }
}
