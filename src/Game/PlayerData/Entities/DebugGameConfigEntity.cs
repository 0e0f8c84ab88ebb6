namespace Vay;

/// <summary>Switches for trying out the live and its graphics.</summary>
public sealed class DebugGameConfigEntity : PlayerDataEntity
{
    public int graphicLevelSettingLength = 11;
    public bool showIngameDebugButton = true;
    public bool showIngameNoteObjects = true;
    public bool showIngameAvatars = true;
    public bool showIngameUI = true;
    public bool enableIngmaeStageDirection = true;
    public int ingamePlayMode;
    public int magicaUpdateCount = 90;
    public bool enableInagmeDebugFever;
    public bool contentCatalogDebug;
    public bool showCircleEffect = true;
    public bool enableGradeTextMove = true;
    public float noteLineOffset;
    public bool showNoteBorder;
    public bool priority_ingamePlayMode;
    public UseGraphicLevelType priority_enableGraphicLevel;
    public bool showGL_BloomBG = true;
    public bool showGL_ColorGrading = true;
    public bool showGL_Flare = true;
    public bool showGL_ColorFilter = true;
    public bool showGL_DOF = true;
    public bool showGL_BloomAll = true;
    public bool showGL_Monitor_Jacket;
    public bool showGL_RefFloor = true;
    public int screenScaleIndex;
    public int resolutionScaleIndex = 4;
    public int qualityLevelIndex = 2;
    public int[] graphicLevelSettings = [];
    public DeleteStageItemType deleteStageLightSetting;
    public DeleteStageItemType deleteStagePenlightSetting;

    public override int LatestVersion => 0;

    /// <summary>Only makes room for every threshold and keeps those that are there.</summary>
    public override void Init()
    {
        if (graphicLevelSettings.Length < graphicLevelSettingLength)
        {
            Array.Resize(ref graphicLevelSettings, graphicLevelSettingLength);
        }
    }

    public override void Migrate()
    {
    }
}

/// <summary>Whose word counts for the graphics of the stage.</summary>
public enum UseGraphicLevelType { GraphicSetting, Debug, DebugSetting }

/// <summary>How much of the stage's lights is left out.</summary>
public enum DeleteStageItemType { Off, Part, Half, All }
