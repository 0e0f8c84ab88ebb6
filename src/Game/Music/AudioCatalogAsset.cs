using Tempolane.Engine;

namespace Vay;

/// <summary>A list of sound files: those shipped with the game, or those that can be downloaded.</summary>
[SceneData]
public sealed class AudioCatalogAsset
{
    /// <summary>Follows a bank's id in the id of the file that its long sounds are streamed from.</summary>
    public const string StreamingPostfix = "_awb";

    [FromScene(Optional = true)] public List<AudioFileInfo> audioCatalogTable = [];
}

/// <summary>One sound file of a catalogue.</summary>
[SceneData]
public sealed class AudioFileInfo
{
    [FromScene] public string id = "";
    [FromScene(Optional = true)] public string fileName = "";
    [FromScene(Optional = true)] public long fileSize;
    [FromScene(Optional = true)] public uint crc;

    /// <summary>MD5 as 32 lowercase hexadecimal digits.</summary>
    [FromScene(Optional = true)] public string hash = "";

    /// <summary>Downloaded at the start.</summary>
    [FromScene(Optional = true)] public bool preInstall;

    [FromScene(Optional = true)] public bool tutorialInstall;

    /// <summary>Which download took the file: the one behind the running game, or the loading screen's.</summary>
    public bool isDLbyBackBoot;
}
