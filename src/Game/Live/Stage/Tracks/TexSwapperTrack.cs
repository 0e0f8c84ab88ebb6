/*
 * Sets a material's _TexSwapper number to the current texture index inside a clip and to 0
 * outside. The track owns the swap count and works out the index, while the mixer watches the time
 * and calls back into the track when it runs backwards during play. The track then puts the new
 * index into its latest mixer.
 */
using Tempolane.Engine;

namespace Vay.Timeline;

/// <summary>Shows one of a material's textures during its clips, and another one each time the timeline starts over.</summary>
public sealed class TexSwapperTrack : TimelineTrack
{
    public int TexNum = 3;

    private int _swapCount;
    private TexSwapperPlayableBehaviour? _mixer;

    /// <summary>
    /// Runs from 1 to TexNum, since 0 means no clip: with TexNum 3, counts 0, 1, 2, 3 give 1, 2, 3,
    /// 1. Max avoids a division by zero.
    /// </summary>
    private int TexIndex => _swapCount % Math.Max(TexNum, 1) + 1;

    public override TimelineBehaviour CreateMixer(TimelinePlayer player)
    {
        _mixer = new TexSwapperPlayableBehaviour(CountupTexIndex) { MyTexIndex = TexIndex };
        _swapCount++;
        return _mixer;
    }

    public void CountupTexIndex()
    {
        _swapCount++;
        _mixer?.MyTexIndex = TexIndex;
    }
}

public sealed class TexSwapper : TimelineClip;

public sealed class TexSwapperPlayableBehaviour(Action restart) : TimelineBehaviour
{
    private static readonly int TexSwapperId = ShaderProperty.Id("_TexSwapper");

    private Material? _material;
    /// <summary>
    /// No index is negative, so the first frame always writes, even a 0.
    /// </summary>
    private int _currentIndex = -1;
    private double _preDirectorTime;
    private bool _wasPlaying;

    public int MyTexIndex { get; set; }

    protected override void OnProcess(TimelineNode node, object? bound)
    {
        if ((_material ??= bound as Material) is not { } material)
        {
            return;
        }

        // A looping player carries the rest of its frame over, so it is seldom at exactly 0.
        if (node.Player.IsPlaying && _wasPlaying && node.Time < _preDirectorTime)
        {
            // Updates MyTexIndex at once, so the index chosen below is already the new one.
            restart();
        }

        var index = 0;
        foreach (var clip in node.Track.Clips)
        {
            // Both ends count as inside, and a later clip that does not match keeps an earlier
            // match.
            index = clip.Start <= node.Time && node.Time <= clip.End ? MyTexIndex : index;
        }

        if (index != _currentIndex)
        {
            material.SetInt(TexSwapperId, _currentIndex = index);
        }

        (_wasPlaying, _preDirectorTime) = (node.Player.IsPlaying, node.Time);
    }
}
