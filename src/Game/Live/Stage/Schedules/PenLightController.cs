/*
 * Drives the audience's light material from a song's schedule of presets, tempos and colour
 * shares. LoadAsync or SetupForEditor supplies the schedule and the colours and ends in
 * Initialize, which readies the material. After that the base class passes entries to StartEntry
 * and EndEntry as the music advances, while UpdateForEditor shows a single second.
 * PlayStayAnimation and PlayWaveHandAnimation bypass the schedule but share the current preset
 * name with it, so a preset that is already on is not written twice.
 */
using Tempolane.Engine;
using static Vay.BeatSync.PenLightAnimationData;

namespace Vay.BeatSync;

/// <summary>Sets how the audience moves and which colours its lights have, by the song's schedule.</summary>
public sealed partial class PenLightController : ScheduleController<PenLightAnimationData>
{
    private const string StayPresetName = "Mob_Stay";
    private const string WaveHandPresetName = "Mob_WaveHand";

    [FromScene] private Material _mobMaterial;
    [FromScene] private PenLightPresetDataAsset _presetDataAsset;
    [FromScene] private PenLightColorSetAsset _colorIndexDataAsset;
    [FromScene(Optional = true)] private ParticleSystem[] _penLightParticle = [];
    private List<PenLightColorData> _penLightColorDataList = [];
    private string _currentPresetName = "";

    public PresetSetParamValue[]? StayPreset => field ??= _presetDataAsset.GetPresetValues(StayPresetName);

    public PresetSetParamValue[]? WaveHandPreset => field ??= _presetDataAsset.GetPresetValues(WaveHandPresetName);

    public void SetupForEditor(PenLightAnimationDataAsset asset)
    {
        (Schedule, _penLightColorDataList) = ([.. asset.penLightDataList], [.. asset.penLightColorDataList]);
        Initialize();
    }

    /// <summary>Shows the preset and tempo of any second; the shares stay as they are.</summary>
    public void UpdateForEditor(float second, List<PenLightAnimationData>? dataList = null)
    {
        SearchListIndex(second, dataList);
        // Skip takes CurrentIndex once, so raising it in the loop does not shift the walk. With
        // entries at 0, 4 and 8, second 5 begins at index 1 and shows that entry only if it lasts
        // until 5 or longer.
        foreach (var entry in (dataList ?? Schedule ?? []).Skip(CurrentIndex).Where(entry => entry.second <= second && second <= entry.EndSecond))
        {
            if (entry.paramType != ParamType.ColorPercentage)
            {
                StartEntry(entry);
            }

            CurrentIndex++;
        }
    }

    public void PlayStayAnimation() => PlayAtTempo(StayPreset, StayPresetName);

    public void PlayWaveHandAnimation() => PlayAtTempo(WaveHandPreset, WaveHandPresetName);

    public void ChangePenlihgtAnimation(PresetSetParamValue[]? preset, string presetName)
    {
        // A missing preset leaves the name untouched, so the same name can be tried again later.
        if (preset == null || presetName == _currentPresetName)
        {
            return;
        }

        foreach (var value in preset)
        {
            _mobMaterial.SetFloat(GetNameId(value.paramName), value.value);
        }

        _currentPresetName = presetName;
    }

    /// <summary>The audience's material outlives the stage, so every slot begins anew.</summary>
    public void ChangeAllPenlightColor()
    {
        for (var slot = 1; slot < _MaxPercentageIndex; slot++)
        {
            ChangePenlightColorPercentage(slot, 0);
        }

        foreach (var data in _penLightColorDataList)
        {
            ChangePenlightColor(data.index, data.colorIndex);
            // The slot begins with its earliest scheduled share, even if that entry starts later
            // in the song. With three colours, only slots below 3 get one here.
            if (data.index < _penLightColorDataList.Count && GetStartPenLightAnimationData(ParamType.ColorPercentage, data.index) is { } first)
            {
                ChangePenlightColorPercentage(first.colorPercent.index, first.colorPercent.percent);
            }
        }
    }

    protected override async Task LoadAsync(string assetName)
    {
        var asset = await StageSchedule.LoadAsync<PenLightAnimationDataAsset>(assetName, this);
        (Schedule, _penLightColorDataList) = (asset?.penLightDataList, asset?.penLightColorDataList ?? []);
        // Runs even when no asset was found: the audience then plays the stay preset with its
        // shares at 0.
        Initialize();
    }

    protected override bool StartEntry(PenLightAnimationData entry)
    {
        switch (entry.paramType)
        {
            case ParamType.ColorPercentage: ChangePenlightColorPercentage(entry.colorPercent.index, entry.colorPercent.percent); break;
            case ParamType.BPMValue: SetBPMValue(entry.bpmValue); break;
            case ParamType.AnimationPreset when entry.presetName.Length > 0: ChangePenlihgtAnimation(_presetDataAsset.GetPresetValues(entry.presetName), entry.presetName); break;
        }

        // True makes the base class keep the entry and call EndEntry when it is over; presets and
        // tempos hold until something replaces them.
        return entry.paramType == ParamType.ColorPercentage;
    }

    /// <summary>
    /// The base class ends old entries before it starts new ones, so a share that follows directly
    /// on the same slot is not wiped.
    /// </summary>
    protected override void EndEntry(PenLightAnimationData entry) => ChangePenlightColorPercentage(entry.colorPercent.index, 0);

    private void Initialize()
    {
        CurrentIndex = 0;
        ReflectDebugConfig();
        // The names must be known before ids, presets and colours are written through them.
        InitializeParameterNameIdList();
        InitializeNameIds();
        PlayStayAnimation();
        ChangeAllPenlightColor();
        isInitialized = true;
    }

    private void PlayAtTempo(PresetSetParamValue[]? preset, string presetName)
    {
        ChangePenlihgtAnimation(preset, presetName);
        SetBPMValue(1);
    }

    private PenLightAnimationData? GetStartPenLightAnimationData(ParamType kind, int slot) =>
        Schedule?.Find(entry => entry.paramType == kind && entry.colorPercent.index == slot);

    /// <summary>Thins the lights, those of the audience's material and those that are particles, as the debug settings ask.</summary>
    private void ReflectDebugConfig()
    {
        // The f keeps the division fractional, as 1 / 2 would be 0. With Part, 100 particles
        // become 33.
        var share = StageLightingController.DebugModel?.DeleteStagePenlightSetting switch
        {
            DeleteStageItemType.All => 0,
            DeleteStageItemType.Half => 1 / 2f,
            DeleteStageItemType.Part => 1 / 3f,
            _ => 1,
        };
        _mobMaterial.SetFloat("_LightShare", share);
        foreach (var system in _penLightParticle)
        {
            system.Stop();
            system.Object.SetActive(false);
            system.MaxParticles = (int)(system.MaxParticles * share);
            system.Object.SetActive(true);
            system.Play();
        }
    }
}
