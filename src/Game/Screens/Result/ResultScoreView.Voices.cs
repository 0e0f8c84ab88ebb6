using System.Collections;
using ExcelAsset;
using Tempolane.Engine;
using SceneType = ExcelAsset.HeroVoicePattern.SceneType;

namespace Vay;

// What the heroes of the stage say to the result. Without a server they also decide by themselves whether they liked it.
public sealed partial class ResultScoreView
{
    private const int LikeDraws = 10000;
    private const int LikeFrom = 9000;

    /// <summary>Whether a hero liked the live; extra notes help.</summary>
    internal static bool IsLiked(int drawn, int secretCount) => drawn + secretCount >= LikeFrom;

    private IEnumerator Speak()
    {
        while (_resultReceiveFavo is { FavoVoiceContext.IsPlayEnd: false })
        {
            yield return null;
        }

        if (!PlayVoiceInternal(out var hero) && LineOfRank(IsRanking ? RankOfPercent(ResultScoreRankingScoreInfoView.Percent) : _resultRank) is { } line)
        {
            Speak(hero, line);
        }
    }

    private static int RankOfPercent(float percent) => percent switch { > 70 => 1, > 50 => 2, > 30 => 3, > 10 => 4, _ => 5 };

    private static SceneType? LineOfRank(int rankId) => rankId switch
    {
        1 => SceneType.Result_ScoreD,
        2 => SceneType.Result_ScoreC,
        3 => SceneType.Result_ScoreB,
        4 => SceneType.Result_ScoreA,
        5 => SceneType.Result_ScoreS,
        _ => null,
    };

    /// <summary>True when something was said, or liked, which a notice then says.</summary>
    private bool PlayVoiceInternal(out int heroId)
    {
        var context = VolatileContext.Instance;
        heroId = 0;
        if (!MasterManager.SongStageMaster.Records.TryGetValue(context.SelectedSongInfoId, out var stage))
        {
            return false;
        }

        var heroes = stage.Places.Select(place => place.HeroInfoId).Where(id => id != 0).ToList();
        if (heroes.Count == 0)
        {
            return false;
        }

        var song = SongModel.Get(context.SelectedSongInfoId);
        var isFirstClear = !IsPractice && song.IsFirstClear(song.GetPlayData(context.SelectedDifficulty));
        heroId = isFirstClear ? stage.GetHeroInfoIdByHighestStagePriority() : heroes[Chance.Shared.Next(heroes.Count)];
        if (isFirstClear || IsNewRecord)
        {
            Speak(heroId, isFirstClear ? SceneType.Result_Clear : SceneType.Result_HighScore);
            return true;
        }

        return DebugSettingsAsset.IsOffline && !IsPractice && CollectLikes(heroes);
    }

    private bool CollectLikes(List<int> heroes)
    {
        var fans = heroes.FindAll(_ => IsLiked(Chance.Shared.Next(LikeDraws), _scoreData!.Value.SecretCount));
        foreach (var hero in fans)
        {
            ServerDataSave.UpdateHeroFavo(hero);
            _resultReceiveFavo!.ReceiveHeroFavo(hero);
        }

        return fans.Count > 0;
    }

    private static void Speak(int heroId, SceneType line)
    {
        var hero = HeroModel.Get(heroId);
        if (hero.SearchVoiceCueId(line) is { Length: > 0 } cue)
        {
            SoundManager.Instance.Alive()?.Play(cue, hero.VoiceBank);
        }
    }
}
