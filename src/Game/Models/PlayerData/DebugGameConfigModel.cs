/*
 * Keeps most of its switches in reactive properties, each with a plain property to read and set it
 * and an observable to listen to, and copies them to and from the saved entity. Loading goes
 * through the same setters as any other change, so listeners hear the loaded values too. The
 * priority setting steers the graphics part: it decides whether the observables of effects and
 * scales pass a value on and whether the quality index is applied, so it has to be loaded before
 * them. The graphics thresholds are a plain array read by position.
 */
using System.Diagnostics.CodeAnalysis;
using R3;
using Vay.Ingame;

namespace Vay;

/// <summary>
/// Switches for trying out the live and its graphics. Whoever depends on one hears every value that is set. The graphics
/// switches speak only while debugging has the last word on the graphics.
/// </summary>
[SuppressMessage("Design", "CA1001", Justification = "Listeners end their own subscriptions.")]
public sealed class DebugGameConfigModel : PlayerDataModel<DebugGameConfigEntity>
{
    /// <summary>
    /// Loading accepts only these counts. The setter of ClothUpdateCount does not check, so another
    /// number can be set and saved, but the next load passes over it.
    /// </summary>
    private static readonly int[] ClothUpdateCounts = [60, 90, 120, 150, 180];

    // Without a comparer a value is reported each time it is set, also when it stays the same.
    private readonly ReactiveProperty<bool> _showIngameDebugButton = new(true, null);
    private readonly ReactiveProperty<bool> _showIngameNoteObjects = new(true, null);
    private readonly ReactiveProperty<bool> _showIngameAvatars = new(true, null);
    private readonly ReactiveProperty<bool> _showIngameUI = new(true, null);
    private readonly ReactiveProperty<bool> _enableIngmaeStageDirection = new(true, null);
    private readonly ReactiveProperty<ChartPlayer.PlayMode> _ingamePlayMode = new(default, null);
    private readonly ReactiveProperty<int> _clothUpdateCount = new(90, null);
    private readonly ReactiveProperty<bool> _enableInagmeDebugFever = new(default, null);
    private readonly ReactiveProperty<bool> _contentCatalogDebug = new(default, null);
    private readonly ReactiveProperty<UseGraphicLevelType> _priority_UseGraphicLevelSetting = new(default, null);
    private readonly ReactiveProperty<bool> _showGL_BloomBG = new(true, null);
    private readonly ReactiveProperty<bool> _showGL_ColorGrading = new(true, null);
    private readonly ReactiveProperty<bool> _showGL_Flare = new(true, null);
    private readonly ReactiveProperty<bool> _showGL_ColorFilter = new(true, null);
    private readonly ReactiveProperty<bool> _showGL_DOF = new(true, null);
    private readonly ReactiveProperty<bool> _showGL_BloomAll = new(true, null);
    /// <summary>
    /// Starts switched off, while the other effects start switched on.
    /// </summary>
    private readonly ReactiveProperty<bool> _showGL_Monitor_Jacket = new(default, null);
    private readonly ReactiveProperty<bool> _showGL_RefFloor = new(true, null);
    private readonly ReactiveProperty<int> _screenScaleIndex = new(default, null);
    private readonly ReactiveProperty<int> _resolutionScaleIndex = new(default, null);
    private readonly ReactiveProperty<DeleteStageItemType> _deleteStageLightSetting = new(default, null);
    private readonly ReactiveProperty<DeleteStageItemType> _deleteStagePenlightSetting = new(default, null);
    /// <summary>
    /// A Subject holds no current value and sends nothing on subscribing, so its observable needs
    /// no Skip.
    /// </summary>
    private readonly Subject<int[]> _graphicLevelsSet = new();
    /// <summary>
    /// Assigned through GraphicLevels when listeners are to hear of it, and directly when they are
    /// not.
    /// </summary>
    private int[] _graphicLevels = [];

    /// <summary>
    /// A reactive property sends its current value to each new subscriber. Skip(1) drops that one,
    /// so a listener hears only what is set after it subscribed and has to read the property itself
    /// for the starting value.
    /// </summary>
    public Observable<bool> Event_OnValueChanged_ShowIngameDebugButton => _showIngameDebugButton.Skip(1);
    public Observable<bool> Event_OnValueChanged_ShowIngameNoteObjects => _showIngameNoteObjects.Skip(1);
    public Observable<bool> Event_OnValueChanged_ShowIngameAvatars => _showIngameAvatars.Skip(1);
    public Observable<bool> Event_OnValueChanged_ShowIngameUI => _showIngameUI.Skip(1);
    public Observable<bool> Event_OnValueChanged_EnableIngmaeStageDirection => _enableIngmaeStageDirection.Skip(1);
    public Observable<ChartPlayer.PlayMode> Event_OnValueChanged_IngamePlayMode => _ingamePlayMode.Skip(1);
    public Observable<int> Event_OnValueChanged_ClothUpdateCount => _clothUpdateCount.Skip(1);
    public Observable<bool> Event_OnValueChanged_EnableInagmeDebugFever => _enableInagmeDebugFever.Skip(1);
    public Observable<bool> OnValueChanged_ContentCatalogDebug => _contentCatalogDebug.Skip(1);
    /// <summary>
    /// Not filtered, so listeners hear the change into debugging as well as the change out of it.
    /// </summary>
    public Observable<UseGraphicLevelType> Event_OnValueChanged_Priority_EnableGraphicLevel => _priority_UseGraphicLevelSetting.Skip(1);
    /// <summary>
    /// The filter runs when a value is set, not when somebody subscribes. Setting ShowGL_BloomBG to
    /// false outside debugging stores false but tells nobody, and a later change of the priority to
    /// Debug does not send it afterwards. Whoever reacts to the priority has to read the switches
    /// then.
    /// </summary>
    public Observable<bool> Event_OnValueChanged_GL_BloomBG => _showGL_BloomBG.Skip(1).Where(_ => IsDebugGraphics);
    public Observable<bool> Event_OnValueChanged_GL_ColorGrading => _showGL_ColorGrading.Skip(1).Where(_ => IsDebugGraphics);
    public Observable<bool> Event_OnValueChanged_GL_Flare => _showGL_Flare.Skip(1).Where(_ => IsDebugGraphics);
    public Observable<bool> Event_OnValueChanged_GL_ColorFilter => _showGL_ColorFilter.Skip(1).Where(_ => IsDebugGraphics);
    public Observable<bool> Event_OnValueChanged_GL_DOF => _showGL_DOF.Skip(1).Where(_ => IsDebugGraphics);
    public Observable<bool> Event_OnValueChanged_GL_BloomAll => _showGL_BloomAll.Skip(1).Where(_ => IsDebugGraphics);
    public Observable<bool> Event_OnValueChanged_GL_Monitor_Jacket => _showGL_Monitor_Jacket.Skip(1).Where(_ => IsDebugGraphics);
    public Observable<bool> Event_OnValueChanged_GL_RefFloor => _showGL_RefFloor.Skip(1).Where(_ => IsDebugGraphics);
    public Observable<int> Event_OnValueChanged_GL_ScreenScaleIndex => _screenScaleIndex.Skip(1).Where(_ => IsDebugGraphics);
    public Observable<int> Event_OnValueChanged_GL_ResolutionScaleIndex => _resolutionScaleIndex.Skip(1).Where(_ => IsDebugGraphics);
    /// <summary>
    /// Unlike the effects above, the two stage item settings report whatever the priority is.
    /// </summary>
    public Observable<DeleteStageItemType> Event_OnValueChanged_DeleteStageLightSetting => _deleteStageLightSetting.Skip(1);
    public Observable<DeleteStageItemType> Event_OnValueChanged_DeleteStagePenlightSetting => _deleteStagePenlightSetting.Skip(1);
    public Observable<int[]> Event_GraphicLevelChanged => _graphicLevelsSet;

    /// <summary>Never reports anything: <see cref="QualityLevelIndex"/> applies itself.</summary>
    public Observable<int> Event_OnValueChanged_GL_QualityLevelIndex { get; } = Observable.Never<int>();

    public override DebugGameConfigEntity Entity { get; } = new();

    /// <summary>
    /// The setters store and report in one step but write nothing to the device; that takes a call
    /// of SaveLocalData.
    /// </summary>
    public bool ShowIngameDebugButton { get => _showIngameDebugButton.Value; set => _showIngameDebugButton.Value = value; }
    public bool ShowIngameNoteObjects { get => _showIngameNoteObjects.Value; set => _showIngameNoteObjects.Value = value; }
    public bool ShowIngameAvatars { get => _showIngameAvatars.Value; set => _showIngameAvatars.Value = value; }
    public bool ShowIngameUI { get => _showIngameUI.Value; set => _showIngameUI.Value = value; }
    public bool EnableIngmaeStageDirection { get => _enableIngmaeStageDirection.Value; set => _enableIngmaeStageDirection.Value = value; }
    public ChartPlayer.PlayMode IngamePlayMode { get => _ingamePlayMode.Value; set => _ingamePlayMode.Value = value; }
    public int ClothUpdateCount { get => _clothUpdateCount.Value; set => _clothUpdateCount.Value = value; }
    public bool EnableInagmeDebugFever { get => _enableInagmeDebugFever.Value; set => _enableInagmeDebugFever.Value = value; }
    public bool ContentCatalogDebug { get => _contentCatalogDebug.Value; set => _contentCatalogDebug.Value = value; }
    public UseGraphicLevelType Priority_UseGraphicLevelSetting { get => _priority_UseGraphicLevelSetting.Value; set => _priority_UseGraphicLevelSetting.Value = value; }
    public bool ShowGL_BloomBG { get => _showGL_BloomBG.Value; set => _showGL_BloomBG.Value = value; }
    public bool ShowGL_ColorGrading { get => _showGL_ColorGrading.Value; set => _showGL_ColorGrading.Value = value; }
    public bool ShowGL_Flare { get => _showGL_Flare.Value; set => _showGL_Flare.Value = value; }
    public bool ShowGL_ColorFilter { get => _showGL_ColorFilter.Value; set => _showGL_ColorFilter.Value = value; }
    public bool ShowGL_DOF { get => _showGL_DOF.Value; set => _showGL_DOF.Value = value; }
    public bool ShowGL_BloomAll { get => _showGL_BloomAll.Value; set => _showGL_BloomAll.Value = value; }
    public bool ShowGL_Monitor_Jacket { get => _showGL_Monitor_Jacket.Value; set => _showGL_Monitor_Jacket.Value = value; }
    public bool ShowGL_RefFloor { get => _showGL_RefFloor.Value; set => _showGL_RefFloor.Value = value; }
    public int ScreenScaleIndex { get => _screenScaleIndex.Value; set => _screenScaleIndex.Value = value; }
    public int ResolutionScaleIndex { get => _resolutionScaleIndex.Value; set => _resolutionScaleIndex.Value = value; }
    public DeleteStageItemType DeleteStageLightSetting { get => _deleteStageLightSetting.Value; set => _deleteStageLightSetting.Value = value; }
    public DeleteStageItemType DeleteStagePenlightSetting { get => _deleteStagePenlightSetting.Value; set => _deleteStagePenlightSetting.Value = value; }
    /// <summary>
    /// The array is stored before OnNext runs, so a listener that reads the GraphicLevel properties
    /// already gets the new thresholds. The getter hands out the array itself: changing an element
    /// in place takes effect but reports nothing.
    /// </summary>
    public int[] GraphicLevels { get => _graphicLevels; set => _graphicLevelsSet.OnNext(_graphicLevels = value); }

    /// <summary>Index of the overall quality of the drawing.</summary>
    public int QualityLevelIndex
    {
        get;
        set
        {
            // Stored first, because ApplyQualityLevel reads the property again. The initial 2 goes
            // straight to the backing field without running this setter, so creating the model
            // does not change the quality of the drawing.
            field = value;
            ApplyQualityLevel();
        }
    } = 2;

    /// <summary>
    /// True for every priority other than Debug.
    /// </summary>
    public bool Priority_EnableGraphicLevel => !IsDebugGraphics;

    /// <summary>Like its neighbours the graphics setting from which on the effect is shown.</summary>
    public int GraphicLevel_BloomBG => GraphicLevels.ElementAtOrDefault(0);
    /// <summary>
    /// A place past the end of the array reads as 0, so the empty array of a new model gives 0 for
    /// each threshold instead of throwing.
    /// </summary>
    public int GraphicLevel_ColorGrading => GraphicLevels.ElementAtOrDefault(1);
    public int GraphicLevel_Flare => GraphicLevels.ElementAtOrDefault(2);
    /// <summary>
    /// Place 3 has no property here, so the places go on with 4. They are positions in the saved
    /// array: moving one would make thresholds that are already saved count for another effect.
    /// </summary>
    public int GraphicLevel_DOF => GraphicLevels.ElementAtOrDefault(4);
    public int GraphicLevel_BloomAll => GraphicLevels.ElementAtOrDefault(5);
    public int GraphicLevel_Monitor_Jacket => GraphicLevels.ElementAtOrDefault(6);
    public int GraphicLevel_RefFloor => GraphicLevels.ElementAtOrDefault(7);
    public int GraphicLevel_ScreenScaleIndex => GraphicLevels.ElementAtOrDefault(8);
    public int GraphicLevel_ResolutionScaleIndex => GraphicLevels.ElementAtOrDefault(9);

    /// <summary>
    /// Worked out anew at each call, so the filters and ApplyQualityLevel follow the priority as it
    /// is at that moment.
    /// </summary>
    private bool IsDebugGraphics => Priority_UseGraphicLevelSetting == UseGraphicLevelType.Debug;

    /// <summary>
    /// The exclamation mark only quiets the compiler and checks nothing, so the use case must have
    /// its model before this is called.
    /// </summary>
    public static DebugGameConfigModel Get() => PlayerController.Player.DebugGameConfigUseCase.Model!;

    /// <summary>
    /// Returns without waiting for the write to end, so a caller cannot tell from it whether the
    /// data has been saved.
    /// </summary>
    public static void SaveLocalData() => SaveInBackground(PlayerController.Player.DebugGameConfigUseCase);

    /// <summary>
    /// Does nothing outside debugging, where the index is only remembered. The setter of the
    /// priority does not call this, so after a change to Debug the remembered index takes effect
    /// only once this is called or the index is set again.
    /// </summary>
    public void ApplyQualityLevel()
    {
        if (IsDebugGraphics)
        {
            QualityLevels.Choose(QualityLevelIndex);
        }
    }

    /// <summary>Makes room for every threshold, without telling anyone.</summary>
    public void ResizeGraphicLevelSetting()
    {
        // An array that is long enough stays the same object, so repeated calls do no harm to
        // thresholds already set.
        if (GraphicLevels.Length >= Entity.graphicLevelSettingLength)
        {
            return;
        }

        // The entity may still hold the array of the last load or save. It gets the current one
        // first, so that Init works on the thresholds in use.
        Entity.graphicLevelSettings = GraphicLevels;
        Entity.Init();
        // Written to the field and not to the property, whose setter would report the change.
        _graphicLevels = Entity.graphicLevelSettings;
    }

    public override void OnDesirializedEntity()
    {
        // From here on each assignment reports its value, even when it equals the one before, so a
        // load can set off every listener that is not filtered out.
        ShowIngameDebugButton = Entity.showIngameDebugButton;
        ShowIngameNoteObjects = Entity.showIngameNoteObjects;
        ShowIngameAvatars = Entity.showIngameAvatars;
        ShowIngameUI = Entity.showIngameUI;
        EnableIngmaeStageDirection = Entity.enableIngmaeStageDirection;
        // The entity keeps the mode as a bare number. One that the enum does not define is
        // ignored: the present mode stays and nothing is reported.
        if (Enum.IsDefined((ChartPlayer.PlayMode)Entity.ingamePlayMode))
        {
            IngamePlayMode = (ChartPlayer.PlayMode)Entity.ingamePlayMode;
        }

        // A saved 120 is taken over; a saved 100 is not in the list, so a new model stays at 90.
        if (ClothUpdateCounts.Contains(Entity.magicaUpdateCount))
        {
            ClothUpdateCount = Entity.magicaUpdateCount;
        }

        EnableInagmeDebugFever = Entity.enableInagmeDebugFever;
        ContentCatalogDebug = Entity.contentCatalogDebug;
        // Must come before the effects, the scales and the quality index. If Debug were loaded
        // after them, their values would be stored, but the filters would hold them back and the
        // quality would not be applied.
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
        // The model and the entity share this array from now on; it is not copied.
        GraphicLevels = Entity.graphicLevelSettings;
        // Runs ApplyQualityLevel, so loading while the priority is Debug also changes the quality
        // of the drawing.
        QualityLevelIndex = Entity.qualityLevelIndex;
        DeleteStageLightSetting = Entity.deleteStageLightSetting;
        DeleteStagePenlightSetting = Entity.deleteStagePenlightSetting;
    }

    public override void OnSerializingEntity()
    {
        // Mirrors OnDesirializedEntity. A new switch needs a line in both methods, or it is lost
        // between saving and loading.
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
        // Hands over the array itself, so a later change to one of its elements also shows in the
        // entity.
        Entity.graphicLevelSettings = GraphicLevels;
        Entity.deleteStageLightSetting = DeleteStageLightSetting;
        Entity.deleteStagePenlightSetting = DeleteStagePenlightSetting;
        Entity.qualityLevelIndex = QualityLevelIndex;
    }
}
