namespace Vay.Network;

/// <summary>The call that has the line. An empty path means that the line is free.</summary>
public sealed class PathInfo
{
    public string Path { get; set; } = "";

    public string PathNo { get; set; } = "";

    public void Clear()
    {
        Path = "";
        PathNo = "0";
    }
}
