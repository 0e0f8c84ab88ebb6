using Tempolane.Engine;

namespace Vay;

/// <summary>A row of bars that dances to the music of the screens. Its children are the bars.</summary>
public sealed partial class SpectrumBars : Component
{
    private const float Fall = 5;

    /// <summary>The highest frequencies say little: only the lower part is shown.</summary>
    private const float ShownPart = 0.3f;

    [FromScene(Optional = true)] private string _bus = "SpectrumMixer";
    [FromScene(Optional = true)] private int _count = 48;
    [FromScene(Optional = true)] private float _gap = 10;
    [FromScene(Optional = true)] private float _lowest = 0.04f;
    [FromScene] private Plate _bar;

    private readonly List<RectTransform> _bars = [];
    private float[] _levels = [];
    private float[] _heights = [];

    protected override void OnWake()
    {
        _levels = new float[(int)(_count / ShownPart)];
        _heights = new float[_count];
        for (var i = 0; i < _count; i++)
        {
            var bar = _bar.Copy(Rect).Rect;
            bar.Object.SetActive(true);
            bar.AnchorMin = new((float)i / _count, 0);
            bar.AnchorMax = new((i + 1f) / _count, _lowest);
            bar.OffsetMin = new(_gap / 2, 0);
            bar.OffsetMax = new(-_gap / 2, 0);
            _bars.Add(bar);
        }
    }

    protected override void OnUpdate()
    {
        AudioSystem.Current.Bus(_bus).ReadSpectrum(_levels);
        for (var i = 0; i < _count; i++)
        {
            // High notes are quieter than they seem to the ear.
            var level = MathF.Min(1, MathF.Sqrt(_levels[i] * (2 + i * 0.15f)));
            _heights[i] = MathF.Max(level, _heights[i] - _heights[i] * Fall * GameTime.Delta);
            _bars[i].AnchorMax = _bars[i].AnchorMax with { Y = _lowest + _heights[i] * (1 - _lowest) };
        }
    }
}
