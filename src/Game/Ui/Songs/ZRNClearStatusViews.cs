/*
 * Shows how far a song has been cleared on each difficulty by giving every mark a sprite for its
 * state. SetClearStatus stores the song id before anything else, because Set reads it back to find
 * the play data. The rank view derives from this class and calls this method before it loads its
 * own badges.
 */
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay;

/// <summary>A song's clear mark for each difficulty.</summary>
public partial class ZRNClearStatusViews : Component
{
    [FromScene] private UIImage _clearStatusEasy;
    [FromScene] private UIImage _clearStatusNormal;
    [FromScene] private UIImage _clearStatusHard;
    [FromScene] private UIImage _clearStatusVeryHard;
    [FromScene(Optional = true)] private UIImage? _clearStatusExtra;
    [FromScene] private Sprite _clearStatusImageNone;
    [FromScene] private Sprite _clearStatusImagePlayed;
    [FromScene] private Sprite _clearStatusImageFullCombo;
    [FromScene] private Sprite _clearStatusImageAllPerfect;
    [FromScene] private Sprite _clearStatusImageExNone;
    private int _songId;

    public virtual void SetClearStatus(int songId)
    {
        _songId = songId;
        foreach (var mark in (UIImage[])[_clearStatusEasy, _clearStatusNormal, _clearStatusHard, _clearStatusVeryHard])
        {
            mark.Object.SetActive(songId != 0);
        }

        // Id 0 stands for no song: the four marks above are hidden by now, and no play data is
        // read.
        if (songId == 0)
        {
            return;
        }

        Set(_clearStatusEasy, ChartPlayer.Difficulty.Easy);
        Set(_clearStatusNormal, ChartPlayer.Difficulty.Normal);
        Set(_clearStatusHard, ChartPlayer.Difficulty.Hard);
        Set(_clearStatusVeryHard, ChartPlayer.Difficulty.VeryHard, ChartPlayer.Difficulty.VeryHardPlus);
        if (_clearStatusExtra is { } extra)
        {
            extra.Object.SetActive(true);
            Set(extra, ChartPlayer.Difficulty.Extra, ChartPlayer.Difficulty.ExtraPlus);
            // Has to follow Set, which has just written a sprite of its own. Without an extra mode
            // the mark stays visible with the ExNone sprite.
            if (!SongModel.Get(songId).IsExtraMode)
            {
                extra.Sprite = _clearStatusImageExNone;
            }
        }
    }

    /// <summary>The best of the charts that share a mark.</summary>
    private void Set(UIImage mark, params ReadOnlySpan<ChartPlayer.Difficulty> charts)
    {
        var best = SongModel.ClearState.None;
        foreach (var chart in charts)
        {
            // Compares the states as numbers, so the enum must rise from the worst state to the
            // best. With Played on one chart and FullCombo on the other, the shared mark shows
            // FullCombo.
            best = (SongModel.ClearState)Math.Max((int)best, (int)SongModel.Get(_songId).GetPlayData(chart).ClearState);
        }

        mark.Sprite = best switch
        {
            SongModel.ClearState.Played => _clearStatusImagePlayed,
            SongModel.ClearState.FullCombo => _clearStatusImageFullCombo,
            SongModel.ClearState.AllPerfect => _clearStatusImageAllPerfect,
            _ => _clearStatusImageNone,
        };
    }
}
