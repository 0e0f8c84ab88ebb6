using Tempolane.Engine;

namespace Vay;

/// <summary>A list of sound files: those shipped with the game, or those that can be downloaded.</summary>
[SceneData]
public sealed class AudioCatalogAsset
{
    /// <summary>Ends the id of the file that holds a bank's long sounds; the id begins with the bank's.</summary>
    public const string StreamingPostfix = "_awb";

    public List<AudioFileInfo> audioCatalogTable = [];

    /// <summary>Lists the banks that lie among the game's own files.</summary>
    public static AudioCatalogAsset OfShippedBanks() => new()
    {
        audioCatalogTable = [.. Assets.FilesEndingWith(SoundBank.FileEnding).Select(file => new AudioFileInfo { id = file[..^SoundBank.FileEnding.Length], fileName = file })],
    };
}

/// <summary>One sound file of a catalogue.</summary>
[SceneData]
public sealed class AudioFileInfo
{
    public string id = "";
    public string fileName = "";
    public long fileSize;
    public uint crc;

    /// <summary>MD5 as 32 lowercase hexadecimal digits.</summary>
    public string hash = "";

    /// <summary>Downloaded at the start.</summary>
    public bool preInstall;

    public bool tutorialInstall;

    /// <summary>Which download took the file: the one behind the running game, or the loading screen's.</summary>
    public bool isDLbyBackBoot;
}
