using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay.Ingame;

/// <summary>
/// Keeps the dots that stand on the visible part of the lane, every so many seconds or on a grid of the song's beats.
/// A dot keeps its place on the grid from frame to frame; only the two ends of the row change.
/// </summary>
public class LaneDotDrawer
{
    private const int PoolSize = 130;
    private const float ShortestInterval = 0.01f;

    /// <summary>The note value of one dot a beat.</summary>
    private const float Quarter = 4;

    private readonly ObjectPool<LaneDot> _laneDotPool = new();
    private readonly List<LaneDot> _activeLaneDots = new(PoolSize);

    // Place of the first active dot on its grid, whose points are counted as whole numbers: a beat cut in three has no exact fractions.
    private long _firstIndex;
    private (bool BySecond, float Step) _grid;
    private LaneGraph _laneGraph = null!;

    public void Init(Transform objectContainer, LaneDot laneDotPrefab, LaneGraph laneGraph)
    {
        _laneGraph = laneGraph;
        _laneDotPool.CreatePool(laneDotPrefab, objectContainer, PoolSize);
    }

    public void UpdateLaneDots(float startTime, float endTime, MusicTimeInfo musicTimeInfo, bool inFever, Func<float, bool> isInDepthEnableRange)
    {
        var settings = IngameSettingsAsset.UseAsset;
        var interval = settings?.LaneDotInterval ?? Quarter;
        if (settings is { UsesLaneDotIntervalAsSecond: true })
        {
            // A dot exactly at the present time is shown.
            var step = Math.Max(interval, ShortestInterval);
            Fill(bySecond: true, step, (long)MathF.Ceiling(startTime / step), (long)MathF.Floor(endTime / step), musicTimeInfo);
        }
        else
        {
            // It is not on a grid of beats.
            var perBeat = Math.Max(interval, Quarter) / Quarter;
            var first = (long)MathF.Floor(musicTimeInfo.SecToBeat(startTime) * perBeat) + 1;
            Fill(bySecond: false, 1 / perBeat, first, (long)MathF.Floor(musicTimeInfo.SecToBeat(endTime) * perBeat), musicTimeInfo);
        }

        var scale = LaneDotScale(settings);
        foreach (var dot in _activeLaneDots)
        {
            dot.UpdateAsset(scale, inFever, isInDepthEnableRange);
        }
    }

    public void ReturnAll()
    {
        _laneDotPool.ReturnAll();
        _activeLaneDots.Clear();
    }

    /// <summary>Makes the row of dots reach from one point of the grid to another, both included.</summary>
    private void Fill(bool bySecond, float step, long first, long last, MusicTimeInfo clock)
    {
        if (_grid != (bySecond, step))
        {
            ReturnAll();
            _grid = (bySecond, step);
        }

        while (_activeLaneDots.Count > 0 && _firstIndex + _activeLaneDots.Count - 1 > last)
        {
            Return(_activeLaneDots.Count - 1);
        }

        while (_activeLaneDots.Count > 0 && _firstIndex < first)
        {
            Return(0);
            _firstIndex++;
        }

        if (_activeLaneDots.Count == 0)
        {
            _firstIndex = first;
        }

        while (_firstIndex > first)
        {
            _firstIndex--;
            _activeLaneDots.Insert(0, Take(_firstIndex, clock));
        }

        for (var next = _firstIndex + _activeLaneDots.Count; next <= last; next++)
        {
            _activeLaneDots.Add(Take(next, clock));
        }
    }

    private LaneDot Take(long index, MusicTimeInfo clock)
    {
        var dot = _laneDotPool.GetObject();
        var place = (float)(index * (double)_grid.Step);
        if (_grid.BySecond)
        {
            dot.InitWithSecond(place, _laneGraph, clock);
        }
        else
        {
            dot.InitWithBeat(place, _laneGraph, clock);
        }

        return dot;
    }

    private void Return(int at)
    {
        _laneDotPool.Return(_activeLaneDots[at]);
        _activeLaneDots.RemoveAt(at);
    }

    private float LaneDotScale(IngameSettingsAsset? settings)
    {
        var scale = _laneGraph.LaneSetting is { overwritesLaneDotScale: true } own ? own.laneDotScale : settings?.DefaultLaneDotScale ?? 1;
        return scale * (PlayerController.Player?.ConfigDataUseCase.Model?.LaneDotSize ?? 100) / 100;
    }
}
