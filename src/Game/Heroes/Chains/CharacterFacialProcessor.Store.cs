/*
 * Keeps the chains that a hero can play now, grouped by scene type. Load filters the hero's
 * reaction records, requests their assets and copies them into a new store. Sort may then reorder
 * one scene's list, and the playing code picks a chain by its index there. An index therefore
 * holds only until the next Load or Sort.
 */
using ExcelAsset;
using Tempolane.Engine;

namespace Vay;

/// <summary>Chooses, loads and orders a hero's chains.</summary>
public sealed partial class CharacterFacialProcessor
{
    private Dictionary<HeroVoicePattern.SceneType, List<CharacterFacialData>> _facialDatas = [];

    public IReadOnlyDictionary<HeroVoicePattern.SceneType, List<CharacterFacialData>> FacialDatas => _facialDatas;

    /// <summary>Replaces the store with the hero's chains whose conditions hold now.</summary>
    public async Task Load(int heroId, IReadOnlyList<HeroVoicePattern.SceneType> sceneTypes, bool useSubModel)
    {
        // Taken once, so that all conditions are judged against the same state.
        var now = ReactionConditions.Now();
        var table = useSubModel ? MasterManager.SubReactionInfoMaster.Records : MasterManager.ReactionInfoMaster.Records;
        var loads = new List<(ReactionConditionMasterRecord Condition, ResourceAssetHandle<CharacterFacialEntity> Entity)>();
        foreach (var record in table.GetValueOrDefault(heroId) ?? [])
        {
            if (MasterManager.ReactionConditionMaster.Records.TryGetValue(record.ConditionId, out var condition)
                && sceneTypes.Contains(condition.SceneType)
                && (record.HaveHeroId == 0 || HeroModel.Get(record.HaveHeroId).IsShowList)
                && now.Hold(condition)
                && Assets.Exists<CharacterFacialEntity>(record.FacialDataAsset))
            {
                // All assets are requested before the first is awaited, so one slow asset does not
                // delay the requests for the others.
                loads.Add((condition, ResourceManager.RequestLoadAssetAsync<CharacterFacialEntity>(record.FacialDataAsset)));
            }
        }

        var store = new Dictionary<HeroVoicePattern.SceneType, List<CharacterFacialData>>();
        foreach (var (condition, load) in loads)
        {
            // An asset that comes back null gives no chain, but its handle is still released.
            if (await load is { } entity)
            {
                var chain = new CharacterFacialData { Priority = condition.Priority, SceneParam = condition.SceneParam };
                chain.TranslateFrom(entity);
                store.TryAdd(condition.SceneType, []);
                store[condition.SceneType].Add(chain);
            }

            // The rows have been copied into records of their own by now, so the chain no longer
            // needs the asset.
            load.Release();
        }

        // Swapped in only at the end: until then, callers see the previous chains complete.
        _facialDatas = store;
    }

    /// <summary>Highest priority first, equal ones in a new random order. The chains of added heroes are called by number and stay.</summary>
    public void Sort(HeroVoicePattern.SceneType sceneType)
    {
        if (sceneType != HeroVoicePattern.SceneType.CalledAsSub && _facialDatas.TryGetValue(sceneType, out var chains))
        {
            // The sort is stable, so equal priorities keep their shuffled order: 1, 5, 5 becomes
            // 5, 5, 1 with either 5 in front.
            _facialDatas[sceneType] = [.. chains.Shuffled().OrderByDescending(chain => chain.Priority)];
        }
    }

    public int GetNumReactions(HeroVoicePattern.SceneType sceneType) => _facialDatas.GetValueOrDefault(sceneType)?.Count ?? 0;

    /// <summary>For a waiting hero: the milliseconds before the chain plays.</summary>
    public int GetSceneParam(HeroVoicePattern.SceneType sceneType, int index) => ChainAt(sceneType, index)?.SceneParam ?? 0;

    /// <summary>
    /// Null for a scene without chains and for an index outside the list; Start then leaves the
    /// running chain alone.
    /// </summary>
    private CharacterFacialData? ChainAt(HeroVoicePattern.SceneType sceneType, int index) => _facialDatas.GetValueOrDefault(sceneType)?.ElementAtOrDefault(index);
}
