using ExcelAsset;
using Tempolane.Engine;

namespace Vay;

/// <summary>What a hero says at which moment.</summary>
public partial class HeroModel
{
    /// <summary>The lines of a moment; null for a hero who never speaks.</summary>
    public IReadOnlyDictionary<HeroVoicePattern.SceneType, IReadOnlyList<HeroVoicePatternMasterRecord>>? VoicePattern { get; private set; }

    /// <summary>Somebody who has something to say at a moment, or anybody where nobody has, in the costume of the beginning.</summary>
    public static CostumeModel GetRandomDefaultCostumeAllHeroes(HeroVoicePattern.SceneType sceneType, out HeroModel heroModel)
    {
        var heroes = GetAllModels();
        var speakers = heroes.FindAll(hero => hero.VoicePattern?.ContainsKey(sceneType) == true);
        var candidates = speakers.Count > 0 ? speakers : heroes;
        heroModel = candidates.Count > 0 ? candidates[Chance.Shared.Next(candidates.Count)] : Empty;
        return heroModel.GetDefaultCostume();
    }

    /// <summary>One of the lines of a moment, each as often as its weight says; empty when there is none.</summary>
    public string SearchVoiceCueId(HeroVoicePattern.SceneType sceneType)
    {
        if (VoicePattern is null || !VoicePattern.TryGetValue(sceneType, out var lines))
        {
            return "";
        }

        var drawn = Chance.Shared.Next(lines.Sum(line => line.Rate));
        foreach (var line in lines)
        {
            if (drawn < line.Rate)
            {
                return line.VoiceCue;
            }

            drawn -= line.Rate;
        }

        return "";
    }
}
