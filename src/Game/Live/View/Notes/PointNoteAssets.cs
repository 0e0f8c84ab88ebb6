using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>A note that is one moment of the song.</summary>
public abstract class PointNoteAssetBase : NoteAssetBase;

public class TapNoteAsset : PointNoteAssetBase
{
    public override NoteData.Type Type => NoteData.Type.Tap;

    public override int PoolSize => 20;
}

/// <summary>An extra tap that costs nothing when it is missed.</summary>
public sealed class AdlibTapNoteAsset : TapNoteAsset
{
    public override int PoolSize => 15;
}

/// <summary>A tap that calls the deck's skills.</summary>
public sealed class SkillTapNoteAsset : TapNoteAsset
{
    public override int PoolSize => 3;
}

public class FlickNoteAsset : PointNoteAssetBase
{
    [FromScene(Optional = true)] private List<LaneGlyph> _arrows = [];

    public override NoteData.Type Type => NoteData.Type.Flick;

    public override int PoolSize => 10;

    public override void Setup(NoteControllerBase myUpdater)
    {
        base.Setup(myUpdater);
        FlickArrows.Show(_arrows, MyNoteData.rotate);
    }
}

/// <summary>A flick that calls the deck's skills.</summary>
public sealed class SkillFlickNoteAsset : FlickNoteAsset
{
    public override int PoolSize => 3;
}

internal static class FlickArrows
{
    private const float DegreesPerStep = 45;

    /// <summary>Turns arrows that are drawn upwards to where a flick leads.</summary>
    public static void Show(List<LaneGlyph> arrows, NoteData.FlickRotate rotate)
    {
        foreach (var arrow in arrows)
        {
            arrow.Turn = (int)rotate * DegreesPerStep;
        }
    }
}
