/*
 * Adds rank badges to the clear marks of its base class. SetClearStatus lets the base set the
 * marks first, then loads a badge for each difficulty from the song's play data. A difficulty that
 * also has a plus chart shares one badge with it, which shows the higher rank of the two.
 */
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay;

/// <summary>Clear marks with the best rank of each difficulty beside them.</summary>
public sealed partial class ZRNClearRankStatusView : ZRNClearStatusViews
{
    private const string NoRank = "TEX_SongSelect_Grade_None";

    [FromScene] private UIImage _clearRankEasy;
    [FromScene] private UIImage _clearRankNormal;
    [FromScene] private UIImage _clearRankHard;
    [FromScene] private UIImage _clearRankVeryHard;
    [FromScene] private UIImage _clearRankExtra;
    [FromScene(Optional = true)] private SceneObject? _extraStatusObject;

    public override void SetClearStatus(int songId)
    {
        base.SetClearStatus(songId);
        var song = SongModel.Get(songId);
        Load(_clearRankEasy, song, ChartPlayer.Difficulty.Easy);
        Load(_clearRankNormal, song, ChartPlayer.Difficulty.Normal);
        Load(_clearRankHard, song, ChartPlayer.Difficulty.Hard);
        Load(_clearRankVeryHard, song, ChartPlayer.Difficulty.VeryHard, ChartPlayer.Difficulty.VeryHardPlus);
        _extraStatusObject?.SetActive(song.IsExtraMode);
        if (song.IsExtraMode)
        {
            Load(_clearRankExtra, song, ChartPlayer.Difficulty.Extra, ChartPlayer.Difficulty.ExtraPlus);
        }
    }

    private static void Load(UIImage badge, SongModel song, params ReadOnlySpan<ChartPlayer.Difficulty> charts)
    {
        // Zero counts as no rank: ranks 0 and 3 give 3, while 0 and 0 stay below 1 and load
        // NoRank. A rank without a master record passes null to LoadImage.
        var best = 0;
        foreach (var chart in charts)
        {
            best = Math.Max(best, song.GetPlayData(chart).BestRank);
        }

        badge.LoadImage(best < 1 ? NoRank : MasterManager.ScoreRankMaster.Records.GetValueOrDefault(best)?.ImageAsset);
    }
}
