using ExcelAsset;
using Vay.FacialData;

namespace Vay;

/// <summary>One chain, ready to play: a hero's scripted reaction.</summary>
public sealed class CharacterFacialData
{
    /// <summary>What a row's "lip sync on" stands for: a silence threshold of -40 dB.</summary>
    private const int DefaultLipSync = 600;

    /// <summary>By time; rows of equal time keep the order of the asset.</summary>
    public List<CharacterFacialRecord> Records { get; set; } = [];

    public int Priority { get; set; }

    public int SceneParam { get; set; }

    public void TranslateFrom(CharacterFacialEntity entity) => Records =
    [
        .. entity.Records.OrderBy(row => row.time).Select(row => new CharacterFacialRecord
        {
            Time = row.time,
            Command = row.command,
            FacialType = row.facialType,
            LookAtDirection = row.lookAtDirection,
            MotionNumber = row.motionNumber,
            AdditiveIdleDuration = row.additiveIdleDuration,
            CheekType = row.cheekType,
            CheekRate = row.cheekRate,
            CueId = row.cueId,
            LipSync = row.lipSync == 1 ? DefaultLipSync : row.lipSync,
            CommandDuration = row.commandDuration,
            LipSyncPattern = row.lipSyncPattern,
        }),
    ];
}

/// <summary>One command of a chain. What the numbers mean depends on the command; times are milliseconds.</summary>
public sealed class CharacterFacialRecord
{
    public int Time { get; set; }

    public Command Command { get; set; }

    public CharaFacialController.FacialType FacialType { get; set; }

    public int LookAtDirection { get; set; }

    /// <summary>The motion of a pose, the index of an item, or the x of a bubble.</summary>
    public int MotionNumber { get; set; }

    /// <summary>The breathing fade of a pose, whether an item shows, the y of a bubble, or the id of an added hero.</summary>
    public int AdditiveIdleDuration { get; set; }

    public CharaFacialController.CheekType CheekType { get; set; }

    /// <summary>The blush in percent, or the chain of an added hero.</summary>
    public int CheekRate { get; set; }

    public string CueId { get; set; } = "";

    /// <summary>For a voice 1000 + ten times the silence threshold; otherwise a switch.</summary>
    public int LipSync { get; set; }

    public int CommandDuration { get; set; }

    public int LipSyncPattern { get; set; }
}
