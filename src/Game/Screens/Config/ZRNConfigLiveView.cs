/*
 * Ties the controls for the live settings to the config: each starts from the stored value and
 * writes a change back as it happens. Initialize wires them once; a reset restores the defaults
 * and then calls ReflectConfigData to bring controls and previews into line. The list of note
 * looks stores its own choice and hands the sprite back for the size preview. The timing can be
 * set by hand or measured in a sub scene, and an accepted measurement goes in through the same
 * control.
 */
using System.Numerics;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The settings that a live reads when it starts.</summary>
public sealed class ZRNConfigLiveView : ZRNConfigViewBase
{
    private const int SizeStep = 5;

    [FromScene] private ZRNConfigSegmentedControl _liveMode;
    [FromScene] private ZRNConfigValueChangeButton _brackMode;
    [FromScene] private ZRNConfigBlackModeImage _brackModeImage;
    [FromScene] private ZRNConfigValueChangeButton _notesSize;
    [FromScene] private Image _noteAfterScaleImage;
    [FromScene] private ZRNConfigValueChangeButton _routeSize;
    [FromScene] private ZRNConfigNotesShapeListView _notesShapeListView;
    [FromScene] private ZRNConfigValueChangeButton _timing;
    [FromScene] private UIButton _tap;
    [FromScene] private ZRNConfigSegmentedControl _se;
    [FromScene] private ZRNConfigSegmentedControl _melody;
    [FromScene] private ZRNConfigSegmentedControl _cutIn;
    [FromScene] private ZRNConfigSegmentedControl _voice;
    [FromScene] private ZRNConfigSegmentedControl _graphic;
    [FromScene] private ZRNConfigSegmentedControl _border;
    [FromScene] private ZRNConfigSegmentedControl _railPosition;
    [FromScene] private ZRNConfigSegmentedControl _notRingEffect;
    [FromScene] private ZRNConfigSegmentedControl _judgmentText;

    /// <summary>
    /// The inverse of GetJudgementSEType: Classic is button 1, and everything else is button 0.
    /// Change both together, or the control will show another sound than the one stored.
    /// </summary>
    public static int GetJudgementSETypeButtonIndex(ConfigDataEntity.JudgementSEType type) => type == ConfigDataEntity.JudgementSEType.Classic ? 1 : 0;

    public static ConfigDataEntity.JudgementSEType GetJudgementSEType(int index) => index == 1 ? ConfigDataEntity.JudgementSEType.Classic : ConfigDataEntity.JudgementSEType.Casual;

    public void Initialize()
    {
        // The control counts from 1 while the config and the preview sprites count from 0, so mode
        // 2 shows as 3 and is stored as 3 - 1 = 2. The lower bound of 1 keeps the range valid when
        // the list is empty.
        Bind(_brackMode, Config.BlackMode + 1, 1, Math.Max(1, Limits.BlackModeAlphaList.Count), 1, value => Config.BlackMode = value - 1);
        Bind(_notesSize, Config.NoteSize, Limits.NoteSizeMin, Limits.NoteSizeMax, SizeStep, value => Config.NoteSize = value);
        Bind(_routeSize, Config.LaneDotSize, Limits.LaneDotSizeMin, Limits.LaneDotSizeMax, SizeStep, value => Config.LaneDotSize = value);
        ShowPreviews();
        // Set before the list is initialized, because Initialize already chooses a look and
        // reports it; otherwise the preview would miss the first sprite.
        _notesShapeListView.OnLookChanged = note => _noteAfterScaleImage.Sprite = note;
        _notesShapeListView.Initialize();
        Bind(_timing, Config.TimingAdjustment, -Limits.TimingAdjustRange, Limits.TimingAdjustRange, 1, SetTiming);
        _tap.OnAcceptedClickAsObservable(autoGuard: true).Subscribe(_ => MeasureAsync().Forget("Measuring the timing")).AddTo(this);

        // Modes 0 and 1 both play in 2D, so the scene shows only the first of them.
        Bind(_liveMode, () => Config.LiveMode == 1 ? 0 : Config.LiveMode, index => Config.LiveMode = index);
        Bind(_se, () => GetJudgementSETypeButtonIndex(Config.JudgementSEType), index => Config.JudgementSEType = GetJudgementSEType(index));
        Bind(_melody, () => Config.MelodySE, isOn => Config.MelodySE = isOn);
        Bind(_cutIn, () => Config.CutIn, isOn => Config.CutIn = isOn);
        Bind(_voice, () => Config.IngameHeroVoice, isOn => Config.IngameHeroVoice = isOn);
        Bind(_graphic, () => Config.GraphicLevel, index => Config.GraphicLevel = index);
        Bind(_border, () => Config.BorderLine, isOn => Config.BorderLine = isOn);
        Bind(_railPosition, () => Config.RailPosition, isOn => Config.RailPosition = isOn);
        Bind(_notRingEffect, () => Config.NotRingEffect, isOn => Config.NotRingEffect = isOn);
        Bind(_judgmentText, () => Config.JudgmentText, isOn => Config.JudgmentText = isOn);
        // The defaults have to be in the config before ReflectConfigData runs, since it reads
        // every value from there.
        InitializeReset("TXT_UI@Setting_Tab_Live", () =>
        {
            Config.SetDefaultLive();
            ReflectConfigData();
        });
    }

    public override void ReflectConfigData()
    {
        base.ReflectConfigData();
        _brackMode.SetValue(Config.BlackMode + 1);
        _notesSize.SetValue(Config.NoteSize);
        _routeSize.SetValue(Config.LaneDotSize);
        _timing.SetValue(Config.TimingAdjustment);
        // This also moves the list to the page of the look and passes its sprite to the size
        // preview.
        _notesShapeListView.ChangeNoteShapePattern(Config.NoteShapePattern);
        ShowPreviews();
    }

    private static void SetTiming(int value)
    {
        Config.TimingAdjustment = value;
        // The clock has an adjustment value of its own, which is set along with the config. When
        // there is no clock, only the config changes.
        if (BeatSyncManager.Instance.Alive() is { } clock)
        {
            clock.DebugTimingAdjustmentValue = value;
        }
    }

    private void Bind(ZRNConfigValueChangeButton control, int value, int min, int max, int step, Action<int> set)
    {
        control.Initialize(value, min, max, step);
        // The change is stored before the previews are drawn, because ShowPreviews reads the
        // config and not the new value.
        control.OnValueChangedAsObservable().Subscribe(changed =>
        {
            set(changed);
            ShowPreviews();
        }).AddTo(this);
    }

    private void ShowPreviews()
    {
        _brackModeImage.ChangeImage(Config.BlackMode);
        // Sizes are percentages: 120 draws the note at 1.2 times its normal scale.
        _noteAfterScaleImage.Transform.LocalScale = new Vector3(Config.NoteSize / 100f);
    }

    /// <summary>
    /// Waits only until the measuring scene is loaded. The result comes later, through the signal
    /// the scene sends before it unloads; if the player cancels there, IsComplete stays false and
    /// the timing keeps its value.
    /// </summary>
    private async Task MeasureAsync()
    {
        var scenes = SceneSystem.Instance!;
        var response = await scenes.LoadSubSceneAsync<ZRNTimingAdjustmentSceneController>(SceneKeyDef.TimingAdjustment, new Gpf.SceneEntryParamBase(), scenes.CurrentMainScene);
        if (response?.LoadedScene is not { } scene)
        {
            // No scene was loaded that could lower the guard, so it happens here; otherwise the
            // input would stay blocked.
            GlobalCanvasManager.Instance.Alive()?.InputGuard.Deactivate();
            return;
        }

        // The scene lowers the guard itself, once its sounds are loaded.
        scene.OnBeforeUnloadSceneAsObservable().Where(_ => scene.IsComplete).Subscribe(_ => _timing.ChangeValue(scene.AdjustmentValue)).AddTo(this);
    }
}
