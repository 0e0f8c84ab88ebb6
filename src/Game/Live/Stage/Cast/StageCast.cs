using Tempolane.Engine;
using Vay.Ingame;
using CharacterSortData = Vay.BeatSync.BackgroundPlayer.CharacterSortData;

namespace Vay.BeatSync;

/// <summary>The heroes on a stage: loads their models and puts them in their places.</summary>
/// <param name="owner">The models are released with it.</param>
internal sealed class StageCast(Component owner, Transform? container, Transform camera)
{
    /// <summary>Seconds that the stage waits for the room to say whose costumes are worn.</summary>
    private const double LongestCostumeWait = 60;

    public StageCostumes Costumes { get; } = new();

    /// <summary>Every loaded model, normal and fever.</summary>
    public List<CharacterSortData> Characters { get; set; } = [];

    public List<(int Index, Animator? Animator)> Animators { get; } = [];

    /// <summary>How many heroes dance; -1 before they are chosen.</summary>
    public int Count { get; private set; } = -1;

    /// <summary>How many of them wear their own costumes.</summary>
    public int NormalCount { get; private set; }

    /// <summary>Costumes for the fever are there, or none are to come.</summary>
    public bool HasFeverModels { get; set; }

    /// <summary>Shows the normal models or hides all, and puts them at their origin.</summary>
    public void ShowCharacters(bool flag)
    {
        foreach (var character in Characters.Where(character => character.isNormal || !flag))
        {
            character.modelObj?.SetActive(flag);
            character.modelObj?.Transform.LocalPosition = default;
        }
    }

    public async Task LoadNormalAsync()
    {
        Count = Costumes.Normal.Count;
        var models = await Task.WhenAll(Costumes.Normal.Select(model => StageSchedule.LoadAsync<SceneTemplate>(model.AssetName, owner)));
        owner.DestroyToken.ThrowIfCancellationRequested();
        foreach (var (index, model) in models.Index())
        {
            PlaceCharacter(index, model, isNormal: true, Costumes.Normal[index].HeroId);
        }
    }

    /// <summary>Counts those who are there, once all own costumes are loaded.</summary>
    public void CountNormal() => NormalCount = Characters.Count(character => character.isNormal);

    public async Task LoadFeverAsync(List<(int HeroId, string AssetName)> costumes)
    {
        // A costume that is worn already needs no second model.
        var models = await Task.WhenAll(costumes.Select(costume =>
            StageSchedule.LoadAsync<SceneTemplate>(Costumes.Normal.Any(worn => worn.AssetName == costume.AssetName) ? null : costume.AssetName, owner)));
        owner.DestroyToken.ThrowIfCancellationRequested();
        foreach (var (index, model) in models.Index())
        {
            PlaceCharacter(index, model, isNormal: false, costumes[index].HeroId);
        }

        HasFeverModels = true;
    }

    /// <returns>Whether the room named them in time.</returns>
    public async Task<bool> WaitForFeverAsync()
    {
        var latest = GameTime.RealNow + LongestCostumeWait;
        await Wait.Until(() => HasFeverModels || GameTime.RealNow > latest, owner.DestroyToken);
        if (HasFeverModels)
        {
            return true;
        }

        Log.Warning("The room named no costumes for the fever; the live goes on without them");
        return !(HasFeverModels = true);
    }

    /// <summary>A fever model takes the stage position of its hero, also when the other player's list leaves heroes out.</summary>
    public void FinishFever(LiveTerms terms, LiveRoom room, IngameReplayManager? record)
    {
        for (var i = 0; i < Characters.Count; i++)
        {
            if (Characters[i] is { isNormal: false } fever && IngameSettingsAsset.UseAsset is not { UseDebugCostumeSettings: true })
            {
                Characters[i] = fever with { charaIndex = PlaceOf(fever.heroInfoId) };
                StageCostumes.RecordFeverCostume(fever.heroInfoId, terms, room, record);
            }
        }

        Characters = [.. Characters.OrderBy(character => character.charaIndex)];
    }

    private void PlaceCharacter(int index, SceneTemplate? model, bool isNormal, int heroId)
    {
        var instance = model?.Instantiate(container);
        instance?.SetActive(isNormal);
        var hero = instance?.Get<CharacterControllerBase>();
        hero?.Initialize();
        hero?.SetLookAtTarget(camera);
        hero?.ShowShadowObj(true);
        hero?.ShowSpotLight(true);
        Characters.Add(new CharacterSortData(index, heroId, instance, hero, isNormal));
        if (isNormal)
        {
            Animators.Add((index, hero?.Animator));
        }
    }

    private int PlaceOf(int heroId)
    {
        for (var i = 0; i < Costumes.Normal.Count; i++)
        {
            if (Costumes.Normal[i].HeroId == heroId)
            {
                return i;
            }
        }

        return -1;
    }
}
