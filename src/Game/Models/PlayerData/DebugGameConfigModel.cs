using Vay.Ingame;

namespace Vay;

/// <summary>
/// Switches for trying out the live and its graphics. Whoever depends on one hears every value that is set. The graphics
/// switches speak only while debugging has the last word on the graphics.
/// </summary>
public sealed class DebugGameConfigModel : PlayerDataModel<DebugGameConfigEntity>
{
    private static readonly int[] ClothUpdateCounts = [60, 90, 120, 150, 180];

    private int[] _graphicLevels = [];

    public event Action<bool>? Event_OnValueChanged_ShowIngameDebugButton;
    public event Action<bool>? Event_OnValueChanged_ShowIngameNoteObjects;
    public event Action<bool>? Event_OnValueChanged_ShowIngameAvatars;
    public event Action<bool>? Event_OnValueChanged_ShowIngameUI;
    public event Action<bool>? Event_OnValueChanged_EnableIngmaeStageDirection;
    public event Action<ChartPlayer.PlayMode>? Event_OnValueChanged_IngamePlayMode;
    public event Action<int>? Event_OnValueChanged_ClothUpdateCount;
    public event Action<bool>? Event_OnValueChanged_EnableInagmeDebugFever;
    public event Action<bool>? OnValueChanged_ContentCatalogDebug;
    public event Action<UseGraphicLevelType>? Event_OnValueChanged_Priority_EnableGraphicLevel;
    public event Action<bool>? Event_OnValueChanged_GL_BloomBG;
    public event Action<bool>? Event_OnValueChanged_GL_ColorGrading;
    public event Action<bool>? Event_OnValueChanged_GL_Flare;
    public event Action<bool>? Event_OnValueChanged_GL_ColorFilter;
    public event Action<bool>? Event_OnValueChanged_GL_DOF;
    public event Action<bool>? Event_OnValueChanged_GL_BloomAll;
    public event Action<bool>? Event_OnValueChanged_GL_Monitor_Jacket;
    public event Action<bool>? Event_OnValueChanged_GL_RefFloor;
    public event Action<int>? Event_OnValueChanged_GL_ScreenScaleIndex;
    public event Action<int>? Event_OnValueChanged_GL_ResolutionScaleIndex;
    public event Action<int[]>? Event_GraphicLevelChanged;
    public event Action<DeleteStageItemType>? Event_OnValueChanged_DeleteStageLightSetting;
    public event Action<DeleteStageItemType>? Event_OnValueChanged_DeleteStagePenlightSetting;

    /// <summary>Never raised: <see cref="QualityLevelIndex"/> applies itself.</summary>
    public event Action<int>? Event_OnValueChanged_GL_QualityLevelIndex { add { } remove { } }

    public override DebugGameConfigEntity Entity { get; } = new();

    public bool ShowIngameDebugButton
    {
        get;
        set
        {
            field = value;
            Event_OnValueChanged_ShowIngameDebugButton?.Invoke(value);
        }
    } = true;

    public bool ShowIngameNoteObjects
    {
        get;
        set
        {
            field = value;
            Event_OnValueChanged_ShowIngameNoteObjects?.Invoke(value);
        }
    } = true;

    public bool ShowIngameAvatars
    {
        get;
        set
        {
            field = value;
            Event_OnValueChanged_ShowIngameAvatars?.Invoke(value);
        }
    } = true;

    public bool ShowIngameUI
    {
        get;
        set
        {
            field = value;
            Event_OnValueChanged_ShowIngameUI?.Invoke(value);
        }
    } = true;

    public bool EnableIngmaeStageDirection
    {
        get;
        set
        {
            field = value;
            Event_OnValueChanged_EnableIngmaeStageDirection?.Invoke(value);
        }
    } = true;

    public ChartPlayer.PlayMode IngamePlayMode
    {
        get;
        set
        {
            field = value;
            Event_OnValueChanged_IngamePlayMode?.Invoke(value);
        }
    }

    public int ClothUpdateCount
    {
        get;
        set
        {
            field = value;
            Event_OnValueChanged_ClothUpdateCount?.Invoke(value);
        }
    } = 90;

    public bool EnableInagmeDebugFever
    {
        get;
        set
        {
            field = value;
            Event_OnValueChanged_EnableInagmeDebugFever?.Invoke(value);
        }
    }

    public bool ContentCatalogDebug
    {
        get;
        set
        {
            field = value;
            OnValueChanged_ContentCatalogDebug?.Invoke(value);
        }
    }

    public UseGraphicLevelType Priority_UseGraphicLevelSetting
    {
        get;
        set
        {
            field = value;
            Event_OnValueChanged_Priority_EnableGraphicLevel?.Invoke(value);
        }
    }

    public bool ShowGL_BloomBG
    {
        get;
        set
        {
            field = value;
            if (IsDebugGraphics)
            {
                Event_OnValueChanged_GL_BloomBG?.Invoke(value);
            }
        }
    } = true;

    public bool ShowGL_ColorGrading
    {
        get;
        set
        {
            field = value;
            if (IsDebugGraphics)
            {
                Event_OnValueChanged_GL_ColorGrading?.Invoke(value);
            }
        }
    } = true;

    public bool ShowGL_Flare
    {
        get;
        set
        {
            field = value;
            if (IsDebugGraphics)
            {
                Event_OnValueChanged_GL_Flare?.Invoke(value);
            }
        }
    } = true;

    public bool ShowGL_ColorFilter
    {
        get;
        set
        {
            field = value;
            if (IsDebugGraphics)
            {
                Event_OnValueChanged_GL_ColorFilter?.Invoke(value);
            }
        }
    } = true;

    public bool ShowGL_DOF
    {
        get;
        set
        {
            field = value;
            if (IsDebugGraphics)
            {
                Event_OnValueChanged_GL_DOF?.Invoke(value);
            }
        }
    } = true;

    public bool ShowGL_BloomAll
    {
        get;
        set
        {
            field = value;
            if (IsDebugGraphics)
            {
                Event_OnValueChanged_GL_BloomAll?.Invoke(value);
            }
        }
    } = true;

    public bool ShowGL_Monitor_Jacket
    {
        get;
        set
        {
            field = value;
            if (IsDebugGraphics)
            {
                Event_OnValueChanged_GL_Monitor_Jacket?.Invoke(value);
            }
        }
    }

    public bool ShowGL_RefFloor
    {
        get;
        set
        {
            field = value;
            if (IsDebugGraphics)
            {
                Event_OnValueChanged_GL_RefFloor?.Invoke(value);
            }
        }
    } = true;

    public int ScreenScaleIndex
    {
        get;
        set
        {
            field = value;
            if (IsDebugGraphics)
            {
                Event_OnValueChanged_GL_ScreenScaleIndex?.Invoke(value);
            }
        }
    }

    public int ResolutionScaleIndex
    {
        get;
        set
        {
            field = value;
            if (IsDebugGraphics)
            {
                Event_OnValueChanged_GL_ResolutionScaleIndex?.Invoke(value);
            }
        }
    }

    public int[] GraphicLevels
    {
        get => _graphicLevels;
        set
        {
            _graphicLevels = value;
            Event_GraphicLevelChanged?.Invoke(value);
        }
    }

    public DeleteStageItemType DeleteStageLightSetting
    {
        get;
        set
        {
            field = value;
            Event_OnValueChanged_DeleteStageLightSetting?.Invoke(value);
        }
    }

    public DeleteStageItemType DeleteStagePenlightSetting
    {
        get;
        set
        {
            field = value;
            Event_OnValueChanged_DeleteStagePenlightSetting?.Invoke(value);
        }
    }

    /// <summary>Index of the overall quality of the drawing.</summary>
    public int QualityLevelIndex
    {
        get;
        set
        {
            field = value;
            if (IsDebugGraphics)
            {
                QualityLevels.Current = value;
            }
        }
    } = 2;

    public bool Priority_EnableGraphicLevel => !IsDebugGraphics;

    /// <summary>Like its neighbours the graphics setting from which on the effect is shown.</summary>
    public int GraphicLevel_BloomBG => GraphicLevels.ElementAtOrDefault(0);
    public int GraphicLevel_ColorGrading => GraphicLevels.ElementAtOrDefault(1);
    public int GraphicLevel_Flare => GraphicLevels.ElementAtOrDefault(2);
    public int GraphicLevel_DOF => GraphicLevels.ElementAtOrDefault(4);
    public int GraphicLevel_BloomAll => GraphicLevels.ElementAtOrDefault(5);
    public int GraphicLevel_Monitor_Jacket => GraphicLevels.ElementAtOrDefault(6);
    public int GraphicLevel_RefFloor => GraphicLevels.ElementAtOrDefault(7);
    public int GraphicLevel_ScreenScaleIndex => GraphicLevels.ElementAtOrDefault(8);
    public int GraphicLevel_ResolutionScaleIndex => GraphicLevels.ElementAtOrDefault(9);

    private bool IsDebugGraphics => Priority_UseGraphicLevelSetting == UseGraphicLevelType.Debug;

    public static DebugGameConfigModel Get() => PlayerController.Player.DebugGameConfigUseCase.Model!;

    public static void SaveLocalData() => SaveInBackground(PlayerController.Player.DebugGameConfigUseCase);

    /// <summary>Makes room for every threshold, without telling anyone.</summary>
    public void ResizeGraphicLevelSetting()
    {
        if (GraphicLevels.Length >= Entity.graphicLevelSettingLength)
        {
            return;
        }

        Entity.graphicLevelSettings = GraphicLevels;
        Entity.Init();
        _graphicLevels = Entity.graphicLevelSettings;
    }

    public override void OnDesirializedEntity()
    {
        ShowIngameDebugButton = Entity.showIngameDebugButton;
        ShowIngameNoteObjects = Entity.showIngameNoteObjects;
        ShowIngameAvatars = Entity.showIngameAvatars;
        ShowIngameUI = Entity.showIngameUI;
        EnableIngmaeStageDirection = Entity.enableIngmaeStageDirection;
        if (Enum.IsDefined((ChartPlayer.PlayMode)Entity.ingamePlayMode))
        {
            IngamePlayMode = (ChartPlayer.PlayMode)Entity.ingamePlayMode;
        }

        if (ClothUpdateCounts.Contains(Entity.magicaUpdateCount))
        {
            ClothUpdateCount = Entity.magicaUpdateCount;
        }

        EnableInagmeDebugFever = Entity.enableInagmeDebugFever;
        ContentCatalogDebug = Entity.contentCatalogDebug;
        Priority_UseGraphicLevelSetting = Entity.priority_enableGraphicLevel;
        ShowGL_BloomBG = Entity.showGL_BloomBG;
        ShowGL_ColorGrading = Entity.showGL_ColorGrading;
        ShowGL_Flare = Entity.showGL_Flare;
        ShowGL_ColorFilter = Entity.showGL_ColorFilter;
        ShowGL_DOF = Entity.showGL_DOF;
        ShowGL_BloomAll = Entity.showGL_BloomAll;
        ShowGL_Monitor_Jacket = Entity.showGL_Monitor_Jacket;
        ShowGL_RefFloor = Entity.showGL_RefFloor;
        ScreenScaleIndex = Entity.screenScaleIndex;
        ResolutionScaleIndex = Entity.resolutionScaleIndex;
        GraphicLevels = Entity.graphicLevelSettings;
        QualityLevelIndex = Entity.qualityLevelIndex;
        DeleteStageLightSetting = Entity.deleteStageLightSetting;
        DeleteStagePenlightSetting = Entity.deleteStagePenlightSetting;
    }

    public override void OnSerializingEntity()
    {
        Entity.showIngameDebugButton = ShowIngameDebugButton;
        Entity.showIngameNoteObjects = ShowIngameNoteObjects;
        Entity.showIngameAvatars = ShowIngameAvatars;
        Entity.showIngameUI = ShowIngameUI;
        Entity.enableIngmaeStageDirection = EnableIngmaeStageDirection;
        Entity.ingamePlayMode = (int)IngamePlayMode;
        Entity.magicaUpdateCount = ClothUpdateCount;
        Entity.enableInagmeDebugFever = EnableInagmeDebugFever;
        Entity.contentCatalogDebug = ContentCatalogDebug;
        Entity.priority_enableGraphicLevel = Priority_UseGraphicLevelSetting;
        Entity.showGL_BloomBG = ShowGL_BloomBG;
        Entity.showGL_ColorGrading = ShowGL_ColorGrading;
        Entity.showGL_Flare = ShowGL_Flare;
        Entity.showGL_ColorFilter = ShowGL_ColorFilter;
        Entity.showGL_DOF = ShowGL_DOF;
        Entity.showGL_BloomAll = ShowGL_BloomAll;
        Entity.showGL_Monitor_Jacket = ShowGL_Monitor_Jacket;
        Entity.showGL_RefFloor = ShowGL_RefFloor;
        Entity.screenScaleIndex = ScreenScaleIndex;
        Entity.resolutionScaleIndex = ResolutionScaleIndex;
        Entity.graphicLevelSettings = GraphicLevels;
        Entity.deleteStageLightSetting = DeleteStageLightSetting;
        Entity.deleteStagePenlightSetting = DeleteStagePenlightSetting;
        Entity.qualityLevelIndex = QualityLevelIndex;
    }
}
