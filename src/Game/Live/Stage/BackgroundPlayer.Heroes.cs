using Tempolane.Engine;
using Vay.Ingame;

namespace Vay.BeatSync;

// Chooses, loads and places the heroes.
public sealed partial class BackgroundPlayer
{
    private StageCast Cast => field ??= new StageCast(this, CharacterContainerTransform, _mainCamera.Transform);

    private int _characterCount => Cast.Count;
    private List<(int Index, Animator? Animator)> _charaAnims => Cast.Animators;

    private HeroCalls Calls => field ??= new HeroCalls(
        this, () => [.. (_songStageMaster?.Places ?? []).Select(place => _songModel?.PerformerFor(place.HeroInfoId) ?? place.HeroInfoId)]);

    /// <summary>Every loaded model, normal and fever.</summary>
    public List<CharacterSortData> CharacterList { get => Cast.Characters; set => Cast.Characters = value; }

    public int CharacterCount => _characterCount;

    /// <summary>Shows the normal models or hides all, and puts them at their origin.</summary>
    public void ShowCharacters(bool flag) => Cast.ShowCharacters(flag);

    /// <summary>Decodes what the chart lets heroes say, so that nothing has to be done for it during the song.</summary>
    public void PrefetchVoices(IEnumerable<PlayVoiceData> voices) => Calls.Prefetch(voices);

    /// <summary>The first of the heroes speaks, and the mouths of the others follow that voice. Without a stage it is only heard.</summary>
    public void PlayCharaVoiceWithLipSync(string cueId, IReadOnlyList<int> charaIndexes, bool mute) => Calls.Play(_terms.Is2D ? null : CharacterList, cueId, charaIndexes, mute);

    public void ResetCharacterColor()
    {
        if (_colorIndexController?.GetDefaultCharaColorData() is { } colors)
        {
            CharacterList.ForEach(character => character.controller?.SetDefaultValue(colors.charaColor, colors.rimColor));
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

    private void FinishNormalCharacters()
    {
        GiveShownCharactersToColors();
        _characterCamera?.Enabled = false;
        ChangeEffects.SetupFeverEffectsAsync().Forget("The effects of the costume change");
        Cast.CountNormal();
        _musicItemController?.Characters = CharacterList;
    }

    /// <summary>Whoever dances beside the lead stays out of the monitor's picture.</summary>
    private void FilmLead() => _screenCharaCamera?.Subjects = [.. CharacterList.Where(character => character.charaIndex == (_musicItemController?.Lead ?? 0)).Select(character => character.modelObj).OfType<SceneObject>()];

    private void GiveShownCharactersToColors() => _colorIndexController?.CharacterControllers =
        [.. CharacterList.Where(character => character is { IsShown: true, controller: not null }).Select(character => (character.charaIndex, character.controller!))];

    /// <summary>A loaded model. A hero's normal and fever model share their index; one that could not be loaded has no object.</summary>
    public sealed record CharacterSortData(int charaIndex, int heroInfoId, SceneObject? modelObj, CharacterControllerBase? controller, bool isNormal)
    {
        public bool IsShown => modelObj is { IsActive: true };
    }
}
