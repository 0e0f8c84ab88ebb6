using Tempolane.Engine;
using Vay;
using Vay.FacialData;

namespace ExcelAsset;

/// <summary>A short script of what a hero's face and body do, from one reaction to the next.</summary>
[SceneData]
public sealed class CharacterFacialEntity
{
    /// <summary>In the order in which they were written, which need not be that of their times.</summary>
    public List<CharacterFacialRecord> Records = [];
}

/// <summary>One command of such a script. What the numbers mean depends on the command.</summary>
[SceneData]
public sealed class CharacterFacialRecord : ITableRecord_CompositePrimaryKey2<int, Command>
{
    /// <summary>Milliseconds from the start of the script.</summary>
    public int time;
    public Command command;
    public CharaFacialController.FacialType facialType;
    public int lookAtDirection;
    public int motionNumber;
    public int additiveIdleDuration;
    public CharaFacialController.CheekType cheekType;

    /// <summary>In hundredths.</summary>
    public int cheekRate;

    /// <summary>A cue of the voice or the effects, or the text id of a speech bubble.</summary>
    public string cueId = "";
    public int lipSync;
    public int commandDuration;
    public int lipSyncPattern;

    public int Key1 => time;
    public Command Key2 => command;
}
