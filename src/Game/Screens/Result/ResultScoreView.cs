/*
 * Shows the score, counts, rank and record of one finished live. SetScoreData hands in the result,
 * and Apply works out old best, rank and clear state before it fills the texts, starts the
 * count-up and plays the opening state. From there the animation callbacks move it on: the
 * opening's end shows the rank, then the notes or combo step either ends the sequence or starts
 * the ranking slide. CloseView first brings an unfinished sequence to its end, and
 * OnCloseAnimationEnd hides the view and calls OnClosed. The mode is read from VolatileContext on
 * every use, so it must not change while the view is up.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>What the player has achieved: score, rank, longest combo and every hit.</summary>
public sealed partial class ResultScoreView : Component
{
    private const int LowestRank = 1;
    private const int MiddleRank = 3;
    private const string OpenState = "Reslut_ScoreResult_In";
    private const string CloseState = "Reslut_ScoreResult_Out";
    private const string RankState = "Reult_ScoreResultEff";
    private const double CountSeconds = 0.9;

    [FromScene] private Animator _animator;
    [FromScene] private ResultSongInfo _songInfo;
    [FromScene] private RichText _scoreText;
    [FromScene] private RichText _highScoreText;
    [FromScene] private SceneObject _highWord;
    [FromScene] private SceneObject _newRecord;
    [FromScene] private UITextPro _newWord;
    [FromScene(Optional = true)] private Color _highScoreTextColor = Color.White;
    [FromScene(Optional = true)] private Color _nonHighScoreTextColor = Color.White;
    [FromScene] private Animator _rankAnimator;
    [FromScene] private List<SceneObject> _scoreRank;
    [FromScene] private UISimpleMaskGauge _scoreGauge;
    [FromScene] private RichText _maxComboText;
    [FromScene] private SceneObject _fullCombo;
    [FromScene] private SceneObject _allPerfect;
    [FromScene] private RichText _notesCoutTextPerfect;
    [FromScene] private RichText _notesCoutTextGreat;
    [FromScene] private RichText _notesCoutTextGood;
    [FromScene] private RichText _notesCoutTextMiss;
    [FromScene] private SceneObject _soloDescription;
    [FromScene] private SceneObject _firstLiveDescription;
    [FromScene] private SceneObject _myInputGuard;
    [FromScene] private ResultScoreRankingScoreInfoView _scoreRankingInfoView;
    [FromScene] private RectTransform _stamps;
    [FromScene] private ResultRankBorders _rankBorders;
    [FromScene] private ResultCelebration _celebration;
    [FromScene] private ResultHero _hero;
    [FromScene] private SceneObject _comfort;

    private ResultReceiveFavo? _resultReceiveFavo;
    private ResultScoreData? _scoreData;
    private long _oldHighScore;
    private int _resultRank;
    private SongModel.ClearState _clearState;
    private Tween? _counting;
    private bool _isInitialized;
    private bool _isAnimationEnd;
    private bool _closeAnimEventExeced;
    private bool isClose;

    /// <summary>Called once the view has gone.</summary>
    public Action? OnClosed { get; set; }

    private static bool IsRanking => VolatileContext.Instance.IsScoreRankingMode;

    /// <summary>Its score is not saved, so it can be no record.</summary>
    private static bool IsPractice => VolatileContext.Instance.isSoloMode;

    /// <summary>
    /// Relies on _oldHighScore being the best from before this live. The score must be strictly
    /// higher: over an old best of 500,000, a score of 500,000 is no record and 500,001 is one. A
    /// first try with 0 points is none either.
    /// </summary>
    private bool IsNewRecord => !IsPractice && _scoreData is { IsUnsaved: false, IsForced: false } data && _oldHighScore < data.Score;

    /// <summary>How the heroes see it. The place in a ranking is that of the best try: any other, as one that came too late, is neither praised nor consoled.</summary>
    private int RankForHeroes => !IsRanking ? _resultRank : IsNewRecord && ResultScoreRankingScoreInfoView.HasPlace ? RankOfPercent(ResultScoreRankingScoreInfoView.Percent) : MiddleRank;

    /// <summary>Whatever else it was, a live of the lowest rank is consoled.</summary>
    private bool IsFailed => !IsRanking && _resultRank <= LowestRank && _clearState == SongModel.ClearState.Played && VolatileContext.Instance is not { IsIngameTutorial: true };

    /// <summary>
    /// May come before or after the view has woken. Before, the data is only kept and OnFirstFrame
    /// applies it; after, it is applied at once.
    /// </summary>
    public void SetScoreData(ResultScoreData resultScoreData, ResultReceiveFavo resultReceiveFavo)
    {
        _scoreData = resultScoreData;
        _resultReceiveFavo = resultReceiveFavo;
        if (_isInitialized)
        {
            Apply(resultScoreData);
        }
    }

    /// <summary>
    /// Only the first call counts. The closing state has to be played after SkipAnimation, which
    /// sets the same animator to the end of the opening state.
    /// </summary>
    public void CloseView()
    {
        if (isClose)
        {
            return;
        }

        isClose = true;
        _myInputGuard.SetActive(true);
        if (!_isAnimationEnd)
        {
            SkipAnimation();
        }

        _animator.Play(CloseState);
    }

    public void OnOpenAnimationEnd() => ShowRank();

    /// <summary>
    /// The rank step starts here only for a plain clear. A full combo or all perfect starts it from
    /// OnComboClearStatusAnimationEnd instead, so that it waits for the stamp and does not start
    /// twice.
    /// </summary>
    public void OnNotesInfoOpen()
    {
        if (_clearState == SongModel.ClearState.Played)
        {
            StartRankStep();
        }
    }

    public void OnComboClearStatusAnimationEnd() => StartRankStep();

    public void OnRankAnimationEnd() => _isAnimationEnd = true;

    public void PlayRankSE() => SoundManager.Instance.Alive()?.PlayByCueId("SE_Result_RankFix");

    public void PlayComboStatusSE()
    {
        if (_clearState is SongModel.ClearState.FullCombo or SongModel.ClearState.AllPerfect)
        {
            SoundManager.Instance.Alive()?.PlayByCueId("SE_Result_ComboStamp");
        }
    }

    /// <summary>
    /// The flag lets OnClosed run only once, even if the end is reported again. The view is already
    /// inactive when the handler runs.
    /// </summary>
    public void OnCloseAnimationEnd()
    {
        if (!_closeAnimEventExeced)
        {
            _closeAnimEventExeced = true;
            Object.SetActive(false);
            OnClosed?.Invoke();
        }
    }

    protected override void OnWake()
    {
        _scoreRank.ForEach(letter => letter.SetActive(false));
        _myInputGuard.SetActive(false);
        _soloDescription.SetActive(VolatileContext.Instance is { isSoloMode: true, IsIngameTutorial: false });
        _firstLiveDescription.SetActive(VolatileContext.Instance is { IsFirstRMK: true });
        _rankAnimator.Object.SetActive(!IsRanking);
        _scoreRankingInfoView.Object.SetActive(IsRanking);
        _rankBorders.Object.SetActive(!IsRanking);
        if (IsRanking)
        {
            // The place stands where the stamp would fall.
            var place = _scoreRankingInfoView.Rect;
            // The two stand half of both heights apart: a place at Y 100 that is 60 high, with
            // stamps 40 high, gives 100 + (60 + 40) / 2 = 150. With centred pivots and equal
            // anchors, the stamps then sit right on top of the place.
            _stamps.AnchoredPosition = _stamps.AnchoredPosition with { Y = place.AnchoredPosition.Y + (place.Height + _stamps.Height) / 2 };
        }

        _isInitialized = true;
    }

    /// <summary>
    /// A set _counting means Apply has already run, as it does when the data arrives between waking
    /// and the first frame. Without that test the result would be applied twice.
    /// </summary>
    protected override void OnFirstFrame()
    {
        // A record that came before the view was ready counts now.
        if (_scoreData is { } data && _counting == null)
        {
            Apply(data);
        }
    }

    private void Apply(ResultScoreData data)
    {
        var context = VolatileContext.Instance;
        _oldHighScore = context.OldHighScore;
        if (IsRanking)
        {
            _scoreRankingInfoView.SetUp();
            // The old best has to be read before SetHighScoreData stores this score, or
            // IsNewRecord would compare the score with itself. No earlier try counts as 0.
            _oldHighScore = ScoreRankingEventModel.FindBest(context.SelectedSongInfoId)?.Score ?? 0;
            if (data is { IsForced: false, IsUnsaved: false })
            {
                ScoreRankingEventModel.SetHighScoreData(context.SelectedSongInfoId, data);
            }
        }

        _resultRank = data.ShownRankId;
        // All perfect is asked first, so a live with both flags set counts as that and not as a
        // full combo.
        _clearState = data.IsAllPerfect ? SongModel.ClearState.AllPerfect : data.IsFullCombo ? SongModel.ClearState.FullCombo : SongModel.ClearState.Played;
        _songInfo.SetSongInfo(context.SelectedSongInfoId, context.SelectedDifficulty);
        if (!context.Terms.IsAutomatic)
        {
            SongDataModel.Get().RememberPlayed(context.SelectedSongInfoId, context.SelectedDifficulty);
            SongAvailability.MarkSeen(context.SelectedSongInfoId);
            SongDataModel.SaveLocalData();
        }

        ShowScore(data);
        ShowCounts(data);
        ShowHero();
        _animator.Play(OpenState);
        if (!context.IsIngameTutorial)
        {
            StartRoutine(Speak());
        }
    }

    private void ShowScore(ResultScoreData data)
    {
        // A new record is shown as the high score at once: 620,000 over an old 500,000 shows
        // 620,000, while 480,000 shows 500,000. At 0 the number and its word are hidden.
        var highScore = IsNewRecord ? data.Score : _oldHighScore;
        _highScoreText.SetNumber(highScore, "N0");
        _highScoreText.Object.SetActive(highScore > 0);
        _highWord.SetActive(highScore > 0);
        _newRecord.SetActive(IsNewRecord);
        _newWord.TextId = _oldHighScore == 0 ? "TXT_UI@Result_FirstScore" : "TXT_UI@Result_NewRecord";
        _scoreText.Color = IsNewRecord ? _highScoreTextColor : _nonHighScoreTextColor;
        _maxComboText.SetNumber(data.BestComboCount, "N0");
        _fullCombo.SetActive(_clearState == SongModel.ClearState.FullCombo);
        _allPerfect.SetActive(_clearState == SongModel.ClearState.AllPerfect);
        // The gauge's maximum and the borders are set before the count starts, because each step
        // of the count moves both.
        _scoreGauge.SetMaxValue((int)MathF.Round(data.TopBorder));
        _rankBorders.SetUp(data.RankBorder);
        _counting = Tween.Int(0, data.Score, CountSeconds, score =>
        {
            _scoreText.SetNumber(score, "N0");
            _scoreGauge.SetValue(score);
            _rankBorders.Reach(score);
        }).With(Ease.OutCubic).BoundTo(this);
    }

    private void ShowCounts(ResultScoreData data)
    {
        _notesCoutTextPerfect.SetNumber(data.PerfectCount, "N0");
        _notesCoutTextGreat.SetNumber(data.GreatCount, "N0");
        _notesCoutTextGood.SetNumber(data.GoodCount, "N0");
        _notesCoutTextMiss.SetNumber(data.MissCount, "N0");
    }

    /// <summary>A ranking live has no rank letter; its place slides in instead, and a skip must still end that slide.</summary>
    private void StartRankStep()
    {
        // Outside a ranking nothing more has to be waited for, so CloseView need not skip. In a
        // ranking the flag is left alone here, and OnRankAnimationEnd sets it.
        _isAnimationEnd |= !IsRanking;
        if (IsRanking)
        {
            _scoreRankingInfoView.AnimationStart();
        }
    }

    private void ShowRank()
    {
        // Ranks count from 1 and places in the list from 0: rank 3 lights the letter at place 2,
        // and rank 0 lights none.
        foreach (var (place, letter) in _scoreRank.Index())
        {
            letter.SetActive(place + 1 == _resultRank);
        }

        var mood = ResultCelebration.MoodOf(RankForHeroes, _clearState);
        // The celebration gets the mood as it is; only the hero's reaction and the comfort are
        // softened below. A record at rank 2 with a consoling mood still passes Consoling here,
        // but the hero reacts with Good.
        _celebration.Show(mood);

        // Nobody needs consoling for their very first song, nor for a record that is more than the lowest rank.
        var isPraised = VolatileContext.Instance is { IsIngameTutorial: true } || (IsNewRecord && _resultRank > LowestRank);
        var reaction = isPraised && mood == ResultMood.Consoling ? ResultMood.Good : mood;
        _hero.React(reaction);
        _comfort.SetActive(reaction == ResultMood.Consoling);
    }

    /// <summary>
    /// Brings every part to its final look. ShowRank is called here too, because the opening may be
    /// cut off before its end has called it.
    /// </summary>
    private void SkipAnimation()
    {
        _counting?.Complete();
        _scoreRankingInfoView.EndAnimation();
        ShowRank();
        _rankAnimator.Play(RankState, normalizedTime: 1);
        _animator.Play(OpenState, normalizedTime: 1);
    }
}
