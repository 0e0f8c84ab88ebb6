using System.Numerics;

namespace Vay;

/// <summary>One note of a chart.</summary>
[Serializable]
public partial class NoteData : IStoredRecord
{
    public int id;
    public Type type;

    /// <summary>Start of the note in beats of the tempo map.</summary>
    public float beat;

    /// <summary>Start of the note in music seconds: the moment at which its head is judged.</summary>
    public float second;

    /// <summary>In beats; 0 for a note without a body.</summary>
    public float length;

    public bool isSkillJudgement;
    public bool isAd_lib;

    /// <summary>The hit also shows its grade on the HUD.</summary>
    public bool isHitFB_UI;

    public FlickRotate rotate;
    public TempoCodeAsset.Pitch pitch;
    public TempoCodeAsset.Pitch lastPitch;

    /// <summary>Extra judgement points inside a long note, in time order.</summary>
    public LongNoteSetting[] longNoteJudgementTimes = [];

    /// <summary>Whether the sides Left and Right are honoured; only the plus difficulties do.</summary>
    [NonSerialized] public bool ValidInputLR = true;

    /// <summary>Place among the chart's skill notes in play order.</summary>
    [NonSerialized] public int SkillJudgementIndex = -1;

    /// <summary>Music seconds of the quarter beats inside a long note.</summary>
    [NonSerialized] public List<float>? QuadrupleBeatSecondList;

    private const int SkillAssets = 10;
    private const int AdLibAssets = 20;

    private InputType inputType;

    [NonSerialized] private Vector3 _positionRaw;
    [NonSerialized] private Vector3 _longNoteEndPositionRaw;

    public enum Type
    {
        Tap = 0,
        Hold = 1,
        Flick = 2,
        Meteor = 3,
        Repeatedly = 4,
        Trace = 5,
        Mark = 6,
        LyricsOnly = 7,
        HoldFlick = 8,
        Scratch = 9,
    }

    /// <summary>Clockwise in steps of 45 degrees.</summary>
    public enum FlickRotate
    {
        Up = 0,
        RightUp,
        Right,
        RightDown,
        Down,
        LeftDown,
        Left,
        LeftUp,
    }

    public InputType InputType
    {
        get => !ValidInputLR && inputType is InputType.Left or InputType.Right ? InputType.Either : inputType;
        set => inputType = value;
    }

    /// <summary>Selects the set of pooled objects that shows the note.</summary>
    public int AssetIndex => isSkillJudgement ? SkillAssets : isAd_lib ? AdLibAssets : 0;

    public Vector3 Position3D
    {
        get => _positionRaw + ChartSpace.Origin;
        set => _positionRaw = value - ChartSpace.Origin;
    }

    public Vector3 LongNoteEndPosition
    {
        get => _longNoteEndPositionRaw + ChartSpace.Origin;
        set => _longNoteEndPositionRaw = value - ChartSpace.Origin;
    }

    /// <summary>A copy of what the chart stores; everything that belongs to one live starts anew.</summary>
    public NoteData CopyStored() => RecordStream.Copy<NoteData>(this);

    public void Store(RecordStream stream)
    {
        stream.Field(ref id);
        stream.Choice(ref type);
        stream.Choice(ref inputType);
        stream.Field(ref beat);
        stream.Field(ref second);
        stream.Field(ref length);
        stream.Field(ref isSkillJudgement);
        stream.Field(ref isAd_lib);
        stream.Field(ref isHitFB_UI);
        stream.Choice(ref rotate);
        stream.Choice(ref pitch);
        stream.Choice(ref lastPitch);
        stream.Array(ref longNoteJudgementTimes);
    }
}
