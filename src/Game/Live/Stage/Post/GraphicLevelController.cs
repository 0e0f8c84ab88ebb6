/*
 * Turns a graphic level or debug settings into switches and scales for the stage. Initialize
 * chooses the source, and each of the three Reflect variants hands Reflect a test that says, per
 * type, whether it is on. Reflect passes the answers to the Show methods and to the background
 * player. OnWake must have run before, since it finds the profiles, while
 * ReflectScreenRenderTextureScale is a separate step that Initialize does not take.
 */
using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay.Ingame;

/// <summary>Fits the live's look to the player's graphic level, 0 to 4: effects, render scales, the monitor's content and the reflecting floor.</summary>
public sealed partial class GraphicLevelController : Component
{
    private const int HighestLevel = 4;

    /// <summary>The lowest level at which an effect is on. The jacket is the other way round: it is forced up to its level.</summary>
    [FromScene(Optional = true)]
    private GraphicLevelSet[] _graphicLevelSettings =
    [
        new() { type = GraphicLevelType.BloomBG, level = 4 },
        new() { type = GraphicLevelType.ColorGrading, level = 3 },
        new() { type = GraphicLevelType.Flare, level = 4 },
        new() { type = GraphicLevelType.DOF, level = 2 },
        new() { type = GraphicLevelType.BloomAll, level = 2 },
        new() { type = GraphicLevelType.Monitor_Jacket, level = 0 },
        new() { type = GraphicLevelType.RefFloor, level = 2 },
    ];

    [FromScene(Optional = true)] private PostProcessSet[] _postProcessList = [];
    /// <summary>
    /// This list and the next two are indexed by the graphic level. A shorter list repeats its last
    /// entry for higher levels, but an empty one throws.
    /// </summary>
    [FromScene(Optional = true)] private float[] _screenScaleSettings = [0.5f, 0.5f, 0.5f, 0.5f, 0.5f];
    [FromScene(Optional = true)] private float[] _resolutionScaleSettings = [0.7f, 0.6f, 0.5f, 0.4f, 0.3f];
    [FromScene(Optional = true)] private int[] _qualityLevelSettings = [3, 2, 2, 1, 0];
    [FromScene(Optional = true)] private BackgroundPlayer? _backGroundPlayer;

    public enum GraphicLevelType { BloomBG, ColorGrading, Flare, ColorFilter, DOF, BloomAll, Monitor_Jacket, RefFloor, ScreenScaleIndex }

    /// <summary>
    /// Null when no living controller exists; the properties below then fall back to the highest
    /// level and the normal graphic setting.
    /// </summary>
    private static Player? Player => PlayerController.Instance.IsAlive() ? PlayerController.Player : null;

    private static DebugGameConfigModel? DebugModel => Player?.DebugGameConfigUseCase.Model;

    private static int Level => Player?.ConfigDataUseCase.Model?.GraphicLevel ?? HighestLevel;

    /// <summary>
    /// Without a debug model this is GraphicSetting, so the two debug sources imply that a model
    /// exists.
    /// </summary>
    private static UseGraphicLevelType Source => DebugModel?.Priority_UseGraphicLevelSetting ?? UseGraphicLevelType.GraphicSetting;

    /// <summary>
    /// Uses the scene's reference, or else looks the component up and keeps it. While none is
    /// found, each access looks again.
    /// </summary>
    private BackgroundPlayer? Stage => _backGroundPlayer ??= Get<BackgroundPlayer>();

    public void Initialize()
    {
        switch (Source)
        {
            case UseGraphicLevelType.GraphicSetting: ReflectUserConfig(); break;
            case UseGraphicLevelType.Debug: ReflectDebugConfig(); break;
            case UseGraphicLevelType.DebugSetting: ReflectDebugConfigAndUserSetting(); break;
        }

        // Has to follow the switch: the Show calls made there find the effects whose values are
        // recorded here.
        InitializeDefaultValues();
    }

    public void ReflectUserConfig() => ReflectLevels(GetGraphicLevelSet);

    public void ReflectDebugConfig()
    {
        if (DebugModel is { } debug)
        {
            // Takes the debug switches as they are; neither the player's level nor the debug
            // levels count.
            Reflect(type => DebugValues(debug, type).IsOn);
        }
    }

    public void ReflectDebugConfigAndUserSetting()
    {
        if (DebugModel is { } debug)
        {
            // The debug model supplies the thresholds, which are still compared with the player's
            // own level.
            ReflectLevels(type => DebugValues(debug, type).Level);
        }
    }

    /// <summary>
    /// A type missing from the list gets 0, which turns an effect on at every level from 0 to 4.
    /// </summary>
    public int GetGraphicLevelSet(GraphicLevelType type) => Array.Find(_graphicLevelSettings, set => set.type == type)?.level ?? 0;

    /// <summary>Call it before the monitor and the scaler are set up: they read their scales then.</summary>
    public void ReflectScreenRenderTextureScale()
    {
        var (monitor, scaler) = (Stage?.ScreenContentsController, Stage?.RenderTargetScaler);
        if (Player == null)
        {
            // With no player only the monitor's scale is set, to the last entry; the scaler and
            // the quality level stay as they are.
            monitor?.ScreenScaleFactor = _screenScaleSettings[^1];
        }
        else if (Source == UseGraphicLevelType.GraphicSetting)
        {
            monitor?.ScreenScaleFactor = At(_screenScaleSettings, Level);
            scaler?.FixedScale = At(_resolutionScaleSettings, Level);
            QualityLevels.Current = At(_qualityLevelSettings, Level);
        }
        else if (Source is UseGraphicLevelType.Debug or UseGraphicLevelType.DebugSetting && IngameSettingsAsset.UseAsset is { } settings)
        {
            monitor?.ScreenScaleFactor = At(settings.ScreenScaleSetting, DebugModel!.ScreenScaleIndex);
            scaler?.FixedScale = At(settings.ResolutionScaleSetting, DebugModel!.ResolutionScaleIndex);
        }
    }

    /// <summary>The index comes from a saved file, so one outside the list takes the nearest entry.</summary>
    private static T At<T>(IReadOnlyList<T> list, int index) => list[Math.Clamp(index, 0, list.Count - 1)];

    /// <summary>
    /// Pairs each type's debug switch with its debug level, so both debug variants share one table.
    /// Types without an entry give false and 0.
    /// </summary>
    private static (bool IsOn, int Level) DebugValues(DebugGameConfigModel debug, GraphicLevelType type) => type switch
    {
        GraphicLevelType.BloomBG => (debug.ShowGL_BloomBG, debug.GraphicLevel_BloomBG),
        GraphicLevelType.BloomAll => (debug.ShowGL_BloomAll, debug.GraphicLevel_BloomAll),
        GraphicLevelType.ColorGrading => (debug.ShowGL_ColorGrading, debug.GraphicLevel_ColorGrading),
        GraphicLevelType.DOF => (debug.ShowGL_DOF, debug.GraphicLevel_DOF),
        GraphicLevelType.Flare => (debug.ShowGL_Flare, debug.GraphicLevel_Flare),
        GraphicLevelType.Monitor_Jacket => (debug.ShowGL_Monitor_Jacket, debug.GraphicLevel_Monitor_Jacket),
        GraphicLevelType.RefFloor => (debug.ShowGL_RefFloor, debug.GraphicLevel_RefFloor),
        _ => default,
    };

    /// <summary>
    /// With the default list, level 2 turns on DOF, BloomAll and RefFloor (2 &gt;= 2) but not
    /// ColorGrading (2 &gt;= 3). The jacket is forced only at level 0, as 2 &lt;= 0 fails.
    /// </summary>
    private void ReflectLevels(Func<GraphicLevelType, int> levelOf) =>
        Reflect(type => type == GraphicLevelType.Monitor_Jacket ? Level <= levelOf(type) : Level >= levelOf(type));

    /// <summary>
    /// Switches that find no effect or no stage are skipped, so a scene may lack some of them.
    /// </summary>
    private void Reflect(Func<GraphicLevelType, bool> isOn)
    {
        ShowBloomBG(isOn(GraphicLevelType.BloomBG));
        ShowBloomAll(isOn(GraphicLevelType.BloomAll));
        ShowColorGrading(isOn(GraphicLevelType.ColorGrading));
        ShowDOF(isOn(GraphicLevelType.DOF));
        ShowFlare(isOn(GraphicLevelType.Flare));
        Stage?.ScreenContentsController?.FroceChangeMonitorJacket(isOn(GraphicLevelType.Monitor_Jacket));
        Stage?.ShowPlaneReflection(isOn(GraphicLevelType.RefFloor), isForce: false, graphicLevelControl: true);
    }

    [SceneData]
    public sealed class GraphicLevelSet
    {
        public GraphicLevelType type;
        public int level;
    }

    [SceneData]
    public sealed class PostProcessSet
    {
        public Type type;
        /// <summary>
        /// May be null; the profile of this type is then null too.
        /// </summary>
        public PostVolume? postProcess;

        public enum Type { BG, Chara, Note }
    }
}
