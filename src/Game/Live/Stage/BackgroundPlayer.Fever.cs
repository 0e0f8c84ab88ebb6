using Tempolane.Engine;
using Vay.Ingame;

namespace Vay.BeatSync;

// In the fever of a live that is played together, the heroes change into another player's costumes.
public sealed partial class BackgroundPlayer
{
    /// <summary>Seconds that the stage waits for the room to say whose costumes are worn.</summary>
    private const double LongestCostumeWait = 60;
    private const float ParticleTail = 0.5f;

    private readonly List<FeverCharacterModelChangeEffect> _feverCharacterEffects = [];
    private float _feverEffectDuration = -1;
    private bool _feverModelLoaded;
    private Task? _feverLoading;

    /// <summary>Costumes for the fever are there, or none are to come.</summary>
    public bool IsLoadCostume => _feverModelLoaded;

    /// <summary>Loads them once, as soon as the stage knows its song.</summary>
    public Task LoadFeverCostumes() => _feverLoading ??= LoadFeverCostumesAsync();

    public void OnFeverStarted()
    {
        _feverManager?.StartF1();
        _penLightScreenCtrl?.OnFeverStarted();
    }

    public void OnFeverEnded()
    {
        _feverManager?.EndF1(null);
        _penLightScreenCtrl?.OnFeverEnded();
        if (!DebugSettingsAsset.IsOffline)
        {
            ChangeFeverCharacter(isNormal: false).Forget("The heroes' change after the fever");
        }
    }

    /// <summary>Swaps the models behind an effect.</summary>
    /// <param name="isNormal">The heroes wear their normal costumes now, and change into those of the fever.</param>
    public async Task ChangeFeverCharacter(bool isNormal)
    {
        if (_characterNum == 0)
        {
            return;
        }

        PlaceFeverEffects();
        await Wait.Frame(DestroyToken);
        foreach (var effect in _feverCharacterEffects)
        {
            effect.Show(true);
            effect.Play();
        }

        var particlesEnd = GameTime.Now + _feverEffectDuration + ParticleTail;
        await FadeFeverIntensity(0, 1, IngameSettingsAsset.UseAsset?.FeverFadeInTime ?? 0);
        ChangeCharacters(isNormal);
        SetFeverIntensity(1);
        await Wait.Frame(DestroyToken);
        await FadeFeverIntensity(1, 0, IngameSettingsAsset.UseAsset?.FeverFadeOutTime ?? 0);
        await Wait.Until(() => GameTime.Now >= particlesEnd, DestroyToken);
        _feverCharacterEffects.ForEach(effect => effect.Show(false));
    }

    /// <summary>Swaps at once the models of the heroes that have both.</summary>
    public void ChangeCharacters(bool isStart)
    {
        foreach (var leaving in CharacterList.Where(character => character.isNormal == isStart && character.modelObj != null && !_isResultShown))
        {
            if (CharacterList.Find(other => other.charaIndex == leaving.charaIndex && other.isNormal != isStart) is { modelObj: not null } coming)
            {
                leaving.modelObj!.SetActive(false);
                BindShownCharacter(coming);
            }
        }

        _charaSpotLightController?.OnCharaModelChanged(isStart);
        GiveShownCharactersToColors();
        _musicItemController?.ChangeCharacter();
    }

    private static bool HasFeverCostumes(VolatileContext.Context context) =>
        !(context.isSoloMode || context.IsIngameTutorial || context.IsScoreRankingMode || DebugSettingsAsset.IsOffline);

    private async Task LoadFeverCostumesAsync()
    {
        if (_songInfoId == 0)
        {
            _songInfoId = VolatileContext.Instance.SelectedSongInfoId;
            await Wait.Frame(DestroyToken);
        }

        _songModel ??= SongModel.Get(_songInfoId);
        var costumes = ChooseFeverModels(_songModel);

        // A costume that is worn already needs no second model.
        var models = await Task.WhenAll(costumes.Select(costume =>
            StageSchedule.LoadAsync<SceneTemplate>(_normalModelNames.Exists(worn => worn.AssetName == costume.AssetName) ? null : costume.AssetName, this)));
        DestroyToken.ThrowIfCancellationRequested();
        foreach (var (index, model) in models.Index())
        {
            PlaceCharacter(index, model, isNormal: false, costumes[index].HeroId);
        }

        _feverModelLoaded = true;
    }

    private List<(int HeroId, string AssetName)> ChooseFeverModels(SongModel song)
    {
        var context = VolatileContext.Instance;
        if (IngameSettingsAsset.UseAsset is { UseDebugCostumeSettings: true } settings)
        {
            return settings.GetCostumeNames(_songInfoId);
        }

        IEnumerable<CostumeInfoMasterRecord?> costumes = [];
        if (context.IsReplayMode)
        {
            costumes = (_replayManager?.GetFeverCostumeInfoIds() ?? []).Select(worn => FindCostume(worn.heroInfoId, worn.costumeInfoId));
        }
        else if (context.CostumeChangePlayerId != PlayerController.PlayerId && context.LivePlayers.TryGetValue(context.CostumeChangePlayerId, out var player))
        {
            costumes = player.pbLivePlayer!.LiveCostumeInfoList
                .Where(worn => song.CostumeInfoIds.ContainsKey(worn.HeroInfoId) && song.ChangeHeroIds.GetValueOrDefault(worn.HeroInfoId, worn.HeroInfoId) == worn.HeroInfoId)
                .Select(worn => FindCostume(worn.HeroInfoId, worn.CostumeInfoId));
        }

        return [.. costumes.OfType<CostumeInfoMasterRecord>().Select(record => (record.HeroInfoId, record.ModelDataAsset))];
    }

    /// <summary>A fever model takes the stage position of its hero, also when the other player's list leaves heroes out.</summary>
    private void FinishFeverCharacters()
    {
        for (var i = 0; i < CharacterList.Count; i++)
        {
            if (CharacterList[i] is { isNormal: false } fever && IngameSettingsAsset.UseAsset is not { UseDebugCostumeSettings: true })
            {
                CharacterList[i] = fever with { charaIndex = _normalModelNames.FindIndex(model => model.HeroId == fever.heroInfoId) };
                RecordFeverCostume(fever.heroInfoId);
            }
        }

        CharacterList = [.. CharacterList.OrderBy(character => character.charaIndex)];
        _charaSpotLightController?.Setup(_characterNum, this);
        _musicItemController?.Characters = CharacterList;
    }

    private void RecordFeverCostume(int heroId)
    {
        var context = VolatileContext.Instance;
        if (!context.IsReplayMode && context.LivePlayers.GetValueOrDefault(context.CostumeChangePlayerId)?.pbLivePlayer?.LiveCostumeInfoList.FirstOrDefault(worn => worn.HeroInfoId == heroId) is { } costume)
        {
            _replayManager?.RecordFeverCostumeInfoIds(heroId, costume.CostumeInfoId);
        }
    }

    private async Task WaitForFeverCostumesAsync()
    {
        var latest = GameTime.RealNow + LongestCostumeWait;
        await Wait.Until(() => _feverModelLoaded || GameTime.RealNow > latest, DestroyToken);
        if (!_feverModelLoaded)
        {
            Log.Warning("The room named no costumes for the fever; the live goes on without them");
            (_feverLoading, _feverModelLoaded) = (Task.CompletedTask, true);
        }
    }

    private async Task SetupFeverEffectsAsync()
    {
        foreach (var character in CharacterList)
        {
            if (character is { isNormal: true, controller.CharacterHips: { } hips } && IngameSettingsAsset.UseAsset?.FeverCharacterEffect is { } template)
            {
                var effect = template.Copy(character.modelObj!.Transform.Parent);
                _feverEffectDuration = effect.Object.GetAllInChildren<ParticleSystem>(includeInactive: true).Select(system => system.Duration).Append(_feverEffectDuration).Max();
                effect.Setup(hips);
                _feverCharacterEffects.Add(effect);
            }
        }

        await Wait.Frame(DestroyToken);
        _feverCharacterEffects.ForEach(effect => effect.Show(false));
    }

    private async Task FadeFeverIntensity(float from, float to, float seconds)
    {
        for (var elapsed = 0f; elapsed < seconds; elapsed += GameTime.Delta)
        {
            SetFeverIntensity(float.Lerp(from, to, elapsed / seconds));
            PlaceFeverEffects();
            await Wait.Frame(DestroyToken);
        }

        SetFeverIntensity(to);
    }

    private void SetFeverIntensity(float rate)
    {
        foreach (var character in CharacterList)
        {
            if (character.IsShown)
            {
                character.controller?.SetFeverIntensity(rate);
            }
        }

        _musicItemController?.SetFeverIntensity(rate);
    }

    private void PlaceFeverEffects()
    {
        var next = 0;
        foreach (var character in CharacterList)
        {
            if (character is { IsShown: true, controller: { } hero } && next < _feverCharacterEffects.Count)
            {
                var effect = _feverCharacterEffects[next++].Transform;
                effect.Position = hero.Position;
                effect.LocalPosition = effect.LocalPosition with { Y = 0 };
            }
        }
    }
}
