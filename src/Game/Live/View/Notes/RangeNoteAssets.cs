using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay.Ingame;

/// <summary>A note that lasts: a head, and an object of its own at the end.</summary>
public abstract class RangeNoteAssetBase : NoteAssetBase
{
    [FromScene] private RangeNoteEndAssetBase _rangeNoteEndAssetPrefab;

    private readonly Func<float, bool> _isInDepthEnableRange;
    private bool _judgedHead;

    protected RangeNoteAssetBase() => _isInDepthEnableRange = second => MyChartPlayer.IsInDepthEnableRange(second);

    public override int PoolSize => 5;

    public override IEnumerable<LaneGlyph> Glyphs => [.. base.Glyphs, .. RangeNoteEndAsset.Object.GetAllInChildren<LaneGlyph>(includeInactive: true)];

    protected RangeNoteEndAssetBase RangeNoteEndAsset { get; private set; } = null!;

    public override void Setup(NoteControllerBase myUpdater)
    {
        base.Setup(myUpdater);
        RangeNoteEndAsset.Transform.SetParent(Transform.Parent);
        RangeNoteEndAsset.Setup(MyNoteData, MyChartPlayer.NoteScale, MyChartPlayer.Terms.Is2D, _isInDepthEnableRange);
        _judgedHead = false;
    }

    /// <summary>The press was judged: only the end is still to come.</summary>
    public void OnJudgedHead()
    {
        _judgedHead = true;
        NoteAnimator.Object.SetActive(false);
    }

    public override void UpdateNoteAsset3DMethods(float currentTime, bool inFever)
    {
        if (!_judgedHead)
        {
            base.UpdateNoteAsset3DMethods(currentTime, inFever);
        }

        RangeNoteEndAsset.UpdateAsset(Object.ActiveSelf, currentTime, MyChartPlayer.NoteScale, inFever, InSecondDuration, OutSecondDuration, updatesComponents: false, _isInDepthEnableRange);
    }

    public override void OnJudgemented(bool miss)
    {
        base.OnJudgemented(miss);
        RangeNoteEndAsset.Object.SetActive(false);
    }

    protected override void OnWake()
    {
        RangeNoteEndAsset = _rangeNoteEndAssetPrefab.Copy(Transform.Parent ?? Transform);
        RangeNoteEndAsset.Object.SetActive(false);
    }

    /// <summary>A head that is taken off the stage unjudged takes its end along.</summary>
    protected override void OnDisable() => RangeNoteEndAsset.Alive()?.Object.SetActive(false);

    protected override void OnDestroy() => RangeNoteEndAsset.Alive()?.Object.Destroy();
}

/// <summary>A note that is held.</summary>
public abstract class LongNoteAssetBase : RangeNoteAssetBase;

public sealed class HoldNoteAsset : LongNoteAssetBase
{
    public override NoteData.Type Type => NoteData.Type.Hold;
}

/// <summary>A hold that ends with a flick.</summary>
public sealed class HoldFlickNoteAsset : LongNoteAssetBase
{
    public override NoteData.Type Type => NoteData.Type.HoldFlick;
}
