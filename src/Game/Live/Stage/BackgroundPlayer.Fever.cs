using Tempolane.Engine;

namespace Vay.BeatSync;

// In the fever of a live that is played together, the heroes change into another player's costumes.
public sealed partial class BackgroundPlayer
{
    private Task? _feverLoading;

    private bool _feverModelLoaded { get => Cast.HasFeverModels; set => Cast.HasFeverModels = value; }

    private CostumeChangeEffects ChangeEffects => field ??= new CostumeChangeEffects(this, Cast, _musicItemController);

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
    public Task ChangeFeverCharacter(bool isNormal) => Cast.NormalCount == 0 ? Task.CompletedTask : ChangeEffects.PlayAsync(() => ChangeCharacters(isNormal));

    /// <summary>Swaps at once the models of the heroes that have both.</summary>
    public void ChangeCharacters(bool isStart)
    {
        foreach (var leaving in CharacterList.Where(character => character.isNormal == isStart && character.modelObj != null && !_isResultShown))
        {
            if (CharacterList.Find(other => other.charaIndex == leaving.charaIndex && other.isNormal != isStart) is { modelObj: not null } coming)
            {
                leaving.modelObj!.SetActive(false);
                Tracks.BindShownCharacter(coming);
            }
        }

        _charaSpotLightController?.OnCharaModelChanged(isStart);
        GiveShownCharactersToColors();
        _musicItemController?.ChangeCharacter();
    }

    private async Task LoadFeverCostumesAsync()
    {
        if (_songInfoId == 0)
        {
            _songInfoId = _terms.SongId;
            await Wait.Frame(DestroyToken);
        }

        _songModel ??= SongModel.Get(_songInfoId);
        await Cast.LoadFeverAsync(StageCostumes.ChooseFeverModels(_songInfoId, _songModel, _terms, _room, _replayManager));
    }

    /// <summary>What needs both the normal and the fever models.</summary>
    private async Task FinishFeverCharactersAsync()
    {
        if (!await Cast.WaitForFeverAsync())
        {
            _feverLoading = Task.CompletedTask;
        }

        Cast.FinishFever(_terms, _room, _replayManager);
        _charaSpotLightController?.Setup(Cast.NormalCount, this);
        _musicItemController?.Characters = CharacterList;
        Tracks.SetupRandomBlinkTracks(CharacterList);
    }
}
