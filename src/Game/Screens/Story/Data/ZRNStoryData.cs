namespace Vay;

/// <summary>The compiled script of an episode.</summary>
public sealed class ZRNStoryData
{
    public List<ZRNStoryCommandData> Commands = [];
    public List<ZRNStoryPrepareCommandData> PrepareCommands = [];

    /// <summary>The file that it was compiled from, for error messages.</summary>
    public string FileName = "";
}

/// <summary>One command. <see cref="ZRNStoryCommandExtension"/> says what its parameters mean.</summary>
public sealed class ZRNStoryCommandData
{
    public ZRNStoryCommandId commandId;
    public int param01;
    public int param02;
    public int param03;
    public int param04;
    public int param05;
    public int param06;
    public int param07;
    public float[] floatParams = [];
    public string paramStr01 = "";
    public string paramStr02 = "";
    public string paramStr03 = "";
    public string paramStr04 = "";

    /// <summary>Mouth shapes, shown one after another.</summary>
    public List<int> lipsync = [];

    /// <summary>Its line in the script, for error messages.</summary>
    public int Line;
}

/// <summary>One thing to load before the episode starts.</summary>
public sealed record ZRNStoryPrepareCommandData
{
    public ZRNStoryPrepareCommandId commandId;
    public int param01;
    public int param02;
    public int param03;
    public string paramStr01 = "";
}
