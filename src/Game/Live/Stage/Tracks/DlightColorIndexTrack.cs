/*
 * Picks two colour indexes and a weight from the clips and sends them to the background and rim
 * material sets in one call. The track owns the set indexes and copies them into its mixer, on
 * creation and again in SetBehaviour. The mixer fills in missing indexes from the controller,
 * takes the first fade that its scan finds and writes it only if it differs from the last.
 */
using Tempolane.Engine;

namespace Vay.Timeline;

/// <summary>Colours the stage's directional light and all heroes at once.</summary>
public sealed class DlightColorIndexTrack : TimelineTrack
{
    private DlightColorIndexMixerBehaviour? _mixer;

    /// <summary>Negative to take the controller's own sets.</summary>
    public int BGMaterialSetIndex { get; set; } = -1;

    public int RimMaterialSetIndex { get; set; } = -1;

    public override Type Binds => typeof(ColorIndexController);

    public override TimelineBehaviour CreateMixer(TimelinePlayer player)
    {
        _mixer = new DlightColorIndexMixerBehaviour();
        SetBehaviour();
        return _mixer;
    }

    /// <summary>
    /// Must be called after the indexes change on a track whose mixer exists, as the mixer reads
    /// only its own copies. Before CreateMixer it does nothing.
    /// </summary>
    public void SetBehaviour()
    {
        _mixer?.BGMaterialSetIndex = BGMaterialSetIndex;
        _mixer?.RimMaterialSetIndex = RimMaterialSetIndex;
    }
}

public sealed class DlightColorIndexControlClip : BlendingClip
{
    public int ColorIndex;
}

public sealed class DlightColorIndexMixerBehaviour : TimelineBehaviour
{
    /// <summary>
    /// Its weight of -1 sets it apart from None, whose weight is 0, so the first frame with inputs
    /// writes even in a gap.
    /// </summary>
    private static readonly ColorIndexFade NeverWritten = new(-1, -1, -1);

    private ColorIndexController? _colorIndexController;
    private ColorIndexFade _previous = NeverWritten;
    private int lastPlayingIndex;
    /// <summary>
    /// A smaller time than this means that playing went back. The scan must then restart at input
    /// 0, because it never looks before its last index.
    /// </summary>
    private double _previousTime;

    public int BGMaterialSetIndex { get; set; } = -1;

    public int RimMaterialSetIndex { get; set; } = -1;

    protected override void OnEnter(TimelineNode node) => _previous = NeverWritten;

    protected override void OnProcess(TimelineNode node, object? bound)
    {
        if ((_colorIndexController ??= bound as ColorIndexController) is not { } controller)
        {
            return;
        }

        // One negative index is enough to replace both, so they have to be set as a pair.
        if (BGMaterialSetIndex < 0 || RimMaterialSetIndex < 0)
        {
            (BGMaterialSetIndex, RimMaterialSetIndex) = (controller.GetDLightMaterialSetIndex(), controller.GetRimMaterialSetIndex());
        }

        // The timelines of the count-down and the result loop.
        (lastPlayingIndex, _previousTime) = (node.Time < _previousTime ? 0 : lastPlayingIndex, node.Time);
        var (first, end) = Mixing.Scan(node, ref lastPlayingIndex, WeightTest.NotAboutZero);
        var result = ColorIndexFade.None;
        for (var i = first; i < end && result == ColorIndexFade.None; i++)
        {
            result = ColorIndexFade.Of(IndexAt(node, i), IndexAt(node, Math.Min(i + 1, node.InputCount - 1)), node.Input(i).Weight);
        }

        if (node.InputCount > 0 && !result.IsAbout(_previous))
        {
            _previous = result;
            controller.SetClipValueAll(BGMaterialSetIndex, result.Start, RimMaterialSetIndex, result.End, result.Weight);
        }
    }

    /// <summary>
    /// A clip of another kind counts as -1, from which Of makes None unless the weight is about 1.
    /// </summary>
    private static int IndexAt(TimelineNode node, int input) => (node.Input(input).Clip as DlightColorIndexControlClip)?.ColorIndex ?? -1;
}
