/*
 * Chooses the hero who stands at the result and what is said. ShowHero picks the hero early; the
 * Speak coroutine later waits for the voice of a like notice to end, then tries a line for a first
 * clear or a new record and falls back to one for the rank. Offline, CollectLikes draws the likes
 * itself and passes them to the notice, which takes the place of the rank's line.
 */
using System.Collections;
using ExcelAsset;
using Tempolane.Engine;
using SceneType = ExcelAsset.HeroVoicePattern.SceneType;

namespace Vay;

// What the heroes of the stage say to the result. Without a server they also decide by themselves whether they liked it.
public sealed partial class ResultScoreView
{
    /// <summary>
    /// A draw runs from 0 to 9999 and counts from 9000, which is a chance of 10 percent. With 50
    /// extra notes a draw of 8950 is enough, so the chance becomes 10.5 percent.
    /// </summary>
    private const int LikeDraws = 10000;
    private const int LikeFrom = 9000;

    /// <summary>Whether a hero liked the live; extra notes help.</summary>
    internal static bool IsLiked(int drawn, int secretCount) => drawn + secretCount >= LikeFrom;

    /// <summary>Lets the hero come who will speak. Call it early: a hero takes a moment to load.</summary>
    public void ShowHero()
    {
        var songId = VolatileContext.Instance.SelectedSongInfoId;
        // HeroId 0 means that nobody has been shown yet; a later call keeps the hero who is there.
        if (_hero.HeroId == 0 && MasterManager.SongStageMaster.Records.TryGetValue(songId, out var stage) && HeroesOf(stage) is { Count: > 0 } heroes)
        {
            var heroId = IsFirstClear() ? stage.GetHeroInfoIdByHighestStagePriority() : heroes[Chance.Shared.Next(heroes.Count)];
            _hero.Show(heroId, SongModel.Get(songId).CostumeInfoIds.GetValueOrDefault(heroId, CostumeModel.DefaultCostumeId));
        }
    }

    /// <summary>
    /// Places with hero id 0 are empty and must not be drawn.
    /// </summary>
    private static List<int> HeroesOf(SongStageMasterRecord stage) => [.. stage.Places.Select(place => place.HeroInfoId).Where(id => id != 0)];

    private static bool IsFirstClear()
    {
        var song = SongModel.Get(VolatileContext.Instance.SelectedSongInfoId);
        return !IsPractice && song.IsFirstClear(song.GetPlayData(VolatileContext.Instance.SelectedDifficulty));
    }

    private IEnumerator Speak()
    {
        // The pattern fails when there is no notice view or no voice was started, so the wait ends
        // at once in those cases.
        while (_resultReceiveFavo is { FavoVoiceContext.IsPlayEnd: false })
        {
            yield return null;
        }

        if (!PlayVoiceInternal(out var hero) && LineOfRank(RankForHeroes) is { } line)
        {
            Speak(hero, line);
        }
    }

    /// <summary>
    /// The bounds are exclusive: 71 gives 1, 70 gives 2 and 10 gives 5.
    /// </summary>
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
        heroId = _hero.HeroId;
        if (heroId == 0)
        {
            return false;
        }

        var isFirstClear = IsFirstClear();
        // A first clear goes before a new record, and a failed live gets neither line.
        if ((isFirstClear || IsNewRecord) && !IsFailed)
        {
            Speak(heroId, isFirstClear ? SceneType.Result_Clear : SceneType.Result_HighScore);
            return true;
        }

        return DebugSettingsAsset.IsOffline && !IsPractice && CollectLikes(HeroesOf(MasterManager.SongStageMaster.Records.GetValueOrDefault(VolatileContext.Instance.SelectedSongInfoId, SongStageMasterRecord.Empty)));
    }

    private bool CollectLikes(List<int> heroes)
    {
        // Each hero draws separately, so none, some or all of them may like the live.
        var fans = heroes.FindAll(_ => IsLiked(Chance.Shared.Next(LikeDraws), _scoreData!.Value.SecretCount));
        foreach (var hero in fans)
        {
            ServerDataSave.UpdateHeroFavo(hero);
            _resultReceiveFavo!.ReceiveHeroFavo(hero);
        }

        return fans.Count > 0;
    }

    private void Speak(int heroId, SceneType line)
    {
        var hero = HeroModel.Get(heroId);
        // The hero on show says the line if possible; otherwise the cue is played from the hero's
        // bank. An empty cue stays silent.
        if (hero.SearchVoiceCueId(line) is { Length: > 0 } cue && !_hero.TrySay(heroId, cue))
        {
            SoundManager.Instance.Alive()?.Play(cue, hero.VoiceBank);
        }
    }
}
