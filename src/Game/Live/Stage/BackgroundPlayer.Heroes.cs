using Tempolane.Engine;
using Vay.Ingame;

namespace Vay.BeatSync;

// Chooses, loads and places the heroes.
public sealed partial class BackgroundPlayer
{
    private readonly List<(int Index, Animator? Animator)> _charaAnims = [];
    private readonly List<(int HeroId, string AssetName)> _normalModelNames = [];
    private readonly List<string> _voiceBanks = [];
    private AudioPlayer? _caller;
    private int[]? _performers;
    private int _characterCount = -1;
    private int _characterNum;

    /// <summary>Every loaded model, normal and fever.</summary>
    public List<CharacterSortData> CharacterList { get; set; } = [];

    public int CharacterCount => _characterCount;

    /// <summary>The banks of the live voices of the heroes on the stage.</summary>
    public IReadOnlyList<string> VoiceBanks => _voiceBanks;

    /// <summary>Shows the normal models or hides all, and puts them at their origin.</summary>
    public void ShowCharacters(bool flag)
    {
        foreach (var character in CharacterList.Where(character => character.isNormal || !flag))
        {
            character.modelObj?.SetActive(flag);
            character.modelObj?.Transform.LocalPosition = default;
        }
    }

    public void ResetCharacterColor()
    {
        if (_colorIndexController?.GetDefaultCharaColorData() is { } colors)
        {
            CharacterList.ForEach(character => character.controller?.SetDefaultValue(colors.charaColor, colors.rimColor));
        }
    }

    /// <summary>Decodes what the chart lets heroes say, so that nothing has to be done for it during the song.</summary>
    public void PrefetchVoices(IEnumerable<PlayVoiceData> voices)
    {
        Own(_caller = new AudioPlayer(AudioSystem.Current));
        foreach (var cues in voices.SelectMany(voice => voice.defaultCueIdList.Concat(voice.thresholds.SelectMany(threshold => threshold.cueIdList))
            .Select(cue => (Cue: cue, Bank: VoiceBankOf(HeroAt(voice.charaIndexes))))).Distinct().GroupBy(voice => voice.Bank, voice => voice.Cue))
        {
            SoundManager.Instance.Alive()?.PrefetchAsync(cues.Key, [.. cues]).Forget("Decoding the heroes' calls");
        }
    }

    /// <summary>The first of the heroes speaks, and the mouths of the others follow that voice. Without a stage it is only heard.</summary>
    public void PlayCharaVoiceWithLipSync(string cueId, IReadOnlyList<int> charaIndexes, bool mute)
    {
        if (VolatileContext.Instance.Is2DMode)
        {
            if (!mute)
            {
                Call(cueId, HeroAt(charaIndexes));
            }

            return;
        }

        VayLipsShape? speaker = null;
        foreach (var character in CharacterList)
        {
            if (character is not { IsShown: true, controller: { } hero } || !charaIndexes.Contains(character.charaIndex))
            {
                continue;
            }

            if (hero.CurrentLipsShape is not { } lips)
            {
                hero.PlayVoiceWithLipSync(cueId, BankWith(cueId, character.heroInfoId), mute);
            }
            else if (speaker == null)
            {
                hero.PlayVoiceWithLipSync(cueId, BankWith(cueId, character.heroInfoId), mute);
                (speaker = lips).BindToSelf();
            }
            else
            {
                speaker.AddToBindingTarget(lips);
            }

            mute = true;
        }
    }

    /// <summary>Sets how often a second hair and hems are simulated.</summary>
    public void ChangeClothUpdateCount(int ucount) =>
        _characterContainer?.GetAllInChildren<SpringBone>(includeInactive: true).ForEach(bone => bone.UpdateRate = ucount);

    protected override void OnLateUpdate()
    {
        for (var i = 0; _motionDirector != null && i < CharacterList.Count; i++)
        {
            CharacterList[i].controller?.RandomBlinkController.UpdateAtLate((float)_motionDirector.Time);
        }
    }

    private static string VoiceBankOf(int heroId) => MasterManager.HeroInfoMaster.Records.GetValueOrDefault(heroId)?.IngameVoiceBank ?? "";

    /// <summary>Cues that all heroes have sound in the hero's own voice; others are found by their name alone.</summary>
    private static string? BankWith(string cueId, int heroId) =>
        VoiceBankOf(heroId) is var bank && SoundManager.Instance.Alive()?.ContainsCueId(cueId, bank) == true ? bank : null;

    /// <summary>The hero on the first of these places of the song's stage, whether it is shown or not.</summary>
    private int HeroAt(IReadOnlyList<int> charaIndexes)
    {
        _performers ??= [.. (_songStageMaster?.Places ?? []).Select(place => _songModel?.ChangeHeroIds.GetValueOrDefault(place.HeroInfoId, place.HeroInfoId) ?? place.HeroInfoId)];
        return charaIndexes.Count > 0 && charaIndexes[0] < _performers.Length ? _performers[charaIndexes[0]] : 0;
    }

    private void Call(string cueId, int heroId)
    {
        if (_caller == null || SoundManager.Instance.Alive() is not { } sounds)
        {
            return;
        }

        _ = BankWith(cueId, heroId) is { } bank ? sounds.Play(cueId, bank, _caller) : sounds.PlayByCueId(cueId, _caller);
    }

    private static CostumeInfoMasterRecord? FindCostume(int heroId, int costumeId) => MasterManager.CostumeInfoMaster.GetCostumeInfo(heroId, costumeId);

    /// <summary>Hero and costume of the five slots, as the player chose them or the replay recorded them.</summary>
    private (int HeroId, int CostumeId)[] ChooseCostumeRows()
    {
        if (VolatileContext.Instance.IsReplayMode)
        {
            return _replayManager?.GetMyCostumeInfoIds() ?? [];
        }

        if (_songStageMaster is not { } stage || _songModel is not { } song)
        {
            return [];
        }

        var rows = Array.ConvertAll([stage.HeroInfoId1, stage.HeroInfoId2, stage.HeroInfoId3, stage.HeroInfoId4, stage.HeroInfoId5], slot =>
            song.ChangeHeroIds.GetValueOrDefault(slot, slot) is var hero && hero == slot
                ? (hero, song.CostumeInfoIds.GetValueOrDefault(slot))
                : (hero, song.ChangeHeroCostumeIds.GetValueOrDefault(slot)));
        _replayManager?.RecordMyCostumeInfoIds(rows);
        return rows;
    }

    private void ChooseNormalModels()
    {
        var rows = ChooseCostumeRows();
        if (IngameSettingsAsset.UseAsset is { UseDebugCostumeSettings: true } settings && settings.CheckCharaCostumeSetting(_songInfoId))
        {
            _normalModelNames.AddRange(settings.GetNormalCharaNames(_songInfoId));
            return;
        }

        foreach (var (hero, costume) in rows.Where(row => row is { HeroId: > 0, CostumeId: > 0 }))
        {
            if (FindCostume(hero, costume) is { ModelDataAsset.Length: > 0 } record)
            {
                _normalModelNames.Add((record.HeroInfoId, record.ModelDataAsset));
            }

            _voiceBanks.Add(MasterManager.HeroInfoMaster.Records.GetValueOrDefault(hero)?.IngameVoiceBank ?? "");
        }
    }

    private async Task LoadNormalCharactersAsync()
    {
        _characterCount = _normalModelNames.Count;
        var models = await Task.WhenAll(_normalModelNames.Select(model => StageSchedule.LoadAsync<SceneTemplate>(model.AssetName, this)));
        DestroyToken.ThrowIfCancellationRequested();
        foreach (var (index, model) in models.Index())
        {
            PlaceCharacter(index, model, isNormal: true, _normalModelNames[index].HeroId);
        }
    }

    private void PlaceCharacter(int index, SceneTemplate? model, bool isNormal, int heroId)
    {
        var instance = model?.Instantiate(CharacterContainerTransform);
        instance?.SetActive(isNormal);
        var hero = instance?.Get<CharacterControllerBase>();
        hero?.Initialize();
        hero?.SetLookAtTarget(_mainCamera.Transform);
        hero?.ShowShadowObj(true);
        hero?.ShowSpotLight(true);
        CharacterList.Add(new CharacterSortData(index, heroId, instance, hero, isNormal));
        if (isNormal)
        {
            _charaAnims.Add((index, hero?.Animator));
        }
    }

    private void FinishNormalCharacters()
    {
        GiveShownCharactersToColors();
        _characterCamera?.Enabled = false;
        SetupFeverEffectsAsync().Forget("The effects of the costume change");
        _characterNum = CharacterList.Count(character => character.isNormal);
        _musicItemController?.Characters = CharacterList;
    }

    private void GiveShownCharactersToColors() => _colorIndexController?.CharacterControllers =
        [.. CharacterList.Where(character => character is { IsShown: true, controller: not null }).Select(character => (character.charaIndex, character.controller!))];

    /// <summary>A loaded model. A hero's normal and fever model share their index; one that could not be loaded has no object.</summary>
    public sealed record CharacterSortData(int charaIndex, int heroInfoId, SceneObject? modelObj, CharacterControllerBase? controller, bool isNormal)
    {
        public bool IsShown => modelObj is { IsActive: true };
    }
}
