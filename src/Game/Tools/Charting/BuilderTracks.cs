/*
 * Gives note tracks and comment tracks one shape through IBuilderTrackData, so that the same code
 * can reach the elements of either, while public fields hold the data.
 */
namespace Vay.ChartBuilder;

[Serializable]
public class BuilderNoteTrackData : IBuilderTrackData<BuilderNoteData>
{
    public bool isMute;
    public List<BuilderNoteData> notes = [];

    public bool IsMute
    {
        get => isMute;
        set => isMute = value;
    }

    /// <summary>
    /// Hands out the stored list itself, so adding to it changes the track.
    /// </summary>
    public List<BuilderNoteData> ElementDataList
    {
        get => notes;
        set => notes = value;
    }
}

/// <summary>What the author noted down beside the notes; it never reaches the live.</summary>
[Serializable]
public class BuilderCommentTrackData : IBuilderTrackData<BuilderCommentData>
{
    public List<BuilderCommentData> comments = [];

    /// <summary>Comments cannot be muted.</summary>
    public bool IsMute
    {
        get => false;
        // Drops the value, so muting through the interface has no effect here.
        set { }
    }

    public List<BuilderCommentData> ElementDataList
    {
        get => comments;
        set => comments = value;
    }
}

[Serializable]
public class BuilderCommentData
{
    public string comment = "";
    public double start;
    public double duration = 0.1;
}
