namespace Vay;

/// <summary>The texts of an episode.</summary>
public sealed class ZRNStoryTextData
{
    public List<ZRNStoryTextDataRecord> Texts = [];
}

public sealed class ZRNStoryTextDataRecord
{
    public string textId = "";
    public string jp = "";

    /// <summary>The window design for this text alone, or -1.</summary>
    public int window = -1;

    /// <summary>The font for this text alone, or -1.</summary>
    public int font = -1;
}
