/*
 * Displays one replay row, from either an own replay or a score ranking replay. Both Setup
 * overloads pass the common values to Show and then treat the deck differently, as only own
 * replays bring one along. The list calls Init and SetEmpty when it creates the row, and Setup
 * when it binds data to it.
 */
using PBCommonReplay;
using PBCommonScoreRanking;
using Tempolane.Engine;

namespace Vay;

/// <summary>One replay: song, difficulty, score, date and deck.</summary>
public sealed class ZRNReplayListItem : ListScrollerCellView
{
    [FromScene] private UIButton _playButton;
    [FromScene] private UIImage _jacket;
    [FromScene] private RichText _songTitle;
    [FromScene] private RichText _score;
    [FromScene] private RichText _playDate;
    [FromScene] private ZRNReplayDifficulty _difficulty;
    [FromScene] private SceneObject _2DModeObj;
    [FromScene] private SceneObject _3DModeObj;
    [FromScene] private SceneObject _deckObj;
    [FromScene] private List<ZRNReplayDeckCard> _deckCards;

    public Action<int>? OnClickReplayButton { get; set; }

    /// <summary>
    /// The callback and DataIndex are looked up on each click, so the callback may be assigned
    /// after Init and the row may move to another index.
    /// </summary>
    public void Init() => _playButton.WhenClicked(() => OnClickReplayButton?.Invoke(DataIndex));

    /// <summary>
    /// Leaves the jacket, the mode marks and the visibility of the deck alone; Setup sets those.
    /// </summary>
    public void SetEmpty()
    {
        (_songTitle.Text, _score.Text, _playDate.Text) = ("", "0", "");
        _difficulty.SetEmpty();
        _deckCards.ForEach(slot => slot.SetEmpty());
    }

    public void Setup(ReplayInfo info)
    {
        Show(info.SongInfoId, info.Score, info.RoomCreateDt, info.Difficulty, info.TwoDFlag);
        _deckObj.SetActive(true);
        foreach (var (i, slot) in _deckCards.Index())
        {
            // Gives null past the end of the list, so spare slots are hidden: with three cards,
            // slots 0 to 2 are filled and slot 3 onwards disappears. The card at position 0 is
            // drawn as the leader.
            var card = info.ReplayDeckPositionInfoList.ElementAtOrDefault(i);
            slot.Object.SetActive(card != null);
            if (card != null)
            {
                slot.Setup(card.CardInfoId, isLeader: i == 0, card.CardLevel);
            }
        }
    }

    public void Setup(ScoreRankingReplayData info)
    {
        Show(info.SongInfoId, info.Score, info.RegDt, info.Difficulty, info.TwoDFlag);
        // Setup for own replays switches the deck on again, so a row can go from one kind to the
        // other.
        _deckObj.SetActive(false);
    }

    private void Show(int songId, int score, long playedAt, int difficulty, bool is2D)
    {
        _jacket.ShowJacket(songId);
        _songTitle.Text = RoomViews.SongTitle(songId);
        _score.SetCount(score);
        _playDate.Text = ServerDateTime.ToLocalDateTimeString(playedAt, MasterManager.GetText("TXT_UI@LoginBonus_PeriodFormat"));
        _difficulty.Setup(difficulty);
        _2DModeObj.SetActive(is2D);
        _3DModeObj.SetActive(!is2D);
    }
}
