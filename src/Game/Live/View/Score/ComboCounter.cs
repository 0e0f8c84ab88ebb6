using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Shows the combo as a number that pops when it grows.</summary>
public sealed partial class ComboCounter : Component
{
    private const double FrameSeconds = 1.0 / 60;

    [FromScene] private PictureNumber _uiTextPro;

    /// <summary>This is the one that is shown during the fever.</summary>
    [FromScene(Optional = true)] private bool _forFever;
    private readonly float[] _scaleTrack = [2.3f, 2.2222222f, 2.0777781f, 2.0f];
    private int _scaleProgress = 99999;
    private double _next;
    private int _count;

    public void Init() => Object.SetActive(false);

    /// <summary>Hides itself at 0, and when the other counter's time is.</summary>
    public void SetCount(int count, bool inFever)
    {
        _count = count;
        Object.SetActive(count >= 1 && inFever == _forFever);
        if (count >= 1)
        {
            _uiTextPro.Value = _count;
            _scaleProgress = 0;
            _next = GameTime.Now;
        }
    }

    /// <summary>One step a sixtieth of a second, however often the display draws.</summary>
    protected override void OnUpdate()
    {
        if (_scaleProgress < _scaleTrack.Length && GameTime.Now >= _next - 1e-6)
        {
            _uiTextPro.Transform.LocalScale = new Vector3(_scaleTrack[_scaleProgress++]);
            _next += FrameSeconds;
        }
    }
}
