/*
 * Counts taps between the note's second and its finish second and grades the total at the end.
 * Setup turns the length in beats into seconds and derives the tap count for Perfect. In hand play
 * the update opens the Started state and OnGesture feeds taps to OnTapped; in autoplay the update
 * makes the taps itself at even distances. Both ways end in CheckFinishSecond, which grades the
 * count, reports it and moves the note to WaitAnim.
 */
using Tempolane.Engine;
using IInputInfo = Vay.Ingame.IngameInputManager.IInputInfo;
using PlayMode = Vay.Ingame.ChartPlayer.PlayMode;

namespace Vay.Ingame;

/// <summary>A note that is tapped as often as possible while it lasts. Every tap counts by itself.</summary>
public sealed class RepeatedlyNoteController : RangeNoteControllerBase
{
    /// <summary>In a contest taps count up to this many times what the note asks for.</summary>
    private const int MostTapsInContest = 3;

    private readonly TapGestureChecker _tapGestureChecker = new();
    private readonly OnGestured _onTapped;
    private RepeatedlyState _repeatedlyState;
    private float _lengthTime;
    private float _finishSecond;
    private int _currentTapCount;
    private int _maxTapCount;
    /// <summary>
    /// Taps that autoplay has made so far; unlike _currentTapCount it also advances when OnTapped
    /// refuses a tap.
    /// </summary>
    private int _playedTaps;
    private IRepeatedlyNoteAsset? _repeatedlyNoteAsset;

    public RepeatedlyNoteController() => _onTapped = OnTapped;

    private enum RepeatedlyState
    {
        Waiting,
        Started,
        Finished,
    }

    private int TapsByItself => MyChartPlayer.CurrentPlayMode == PlayMode.Auto ? GetCountThreshold_Good(_lengthTime) : _maxTapCount;

    public override NoteSEType NoteSEType => NoteSEType.RepeatedlyByTap;

    /// <summary>How many taps a note of that many seconds asks for.</summary>
    public static int GetCountThreshold_Perfect(float lengthSecond) =>
        Threshold(IngameSettingsAsset.UseAsset?.RepeatedlyNoteGradeCountThreshold_Perfect, lengthSecond);

    public static int GetCountThreshold_Great(float lengthSecond) =>
        Threshold(IngameSettingsAsset.UseAsset?.RepeatedlyNoteGradeCountThreshold_Great, lengthSecond);

    public static int GetCountThreshold_Good(float lengthSecond) =>
        Threshold(IngameSettingsAsset.UseAsset?.RepeatedlyNoteGradeCountThreshold_Good, lengthSecond);

    public override void Setup(NoteAssetBase? asset, NoteData noteData, ChartPlayer owner)
    {
        base.Setup(asset, noteData, owner);
        _repeatedlyState = RepeatedlyState.Waiting;
        // Without a current music time the length is 0, which makes the thresholds 0 and the
        // finish second equal to the start.
        _lengthTime = BeatSyncManager.Instance.Alive()?.CurrentMusicTime.BeatToSec(noteData.beat, noteData.length) ?? 0;
        _finishSecond = noteData.second + _lengthTime;
        _currentTapCount = _playedTaps = 0;
        _maxTapCount = GetCountThreshold_Perfect(_lengthTime);
        _tapGestureChecker.Reset();
        _repeatedlyNoteAsset = asset as IRepeatedlyNoteAsset;
        if (_repeatedlyNoteAsset != null)
        {
            _repeatedlyNoteAsset.MaxTapCount = _maxTapCount;
        }
    }

    public override void OnGesture(float musicSecond, IInputInfo inputInfo)
    {
        // Started is set by the first active update, so taps before the note's second are not
        // counted.
        if (_currentGrade == Grade.None && _repeatedlyState == RepeatedlyState.Started)
        {
            _tapGestureChecker.Execute(musicSecond, MyNoteData.InputType, inputInfo, _onTapped);
        }
    }

    public override void SoundAhead()
    {
        if (!MyChartPlayer.PlaysByItself || _repeatedlyState == RepeatedlyState.Finished)
        {
            return;
        }

        var sounds = MyChartPlayer.NoteSEController;
        var taps = TapsByItself;
        // Starts at the first tap not yet made, so past taps are not queued. The last argument
        // grows with the count up to 1: with 20 asked for, the fifth tap passes 0.25.
        for (var tap = _playedTaps; tap < taps; tap++)
        {
            if (sounds.BeginAhead(MyNoteData, NotePart.Inside, SecondOfTap(tap, taps)))
            {
                sounds.PlayRepeatedlyNoteByTapSE(MyNoteData.InputType, GradeByItself, Math.Min(1, (tap + 1f) / _maxTapCount));
                sounds.EndAhead();
            }
        }

        if (sounds.BeginAhead(MyNoteData, NotePart.End, _finishSecond))
        {
            sounds.PlayRepeatedlyNoteJudgedSE(MyNoteData.InputType, GradeByItself);
            sounds.EndAhead();
        }
    }

    protected override void UpdateInactive(float musicSecond)
    {
        // Opens at the note's own second, not a miss border earlier as the base does, since there
        // is no head to hit early.
        if (MyNoteData.second <= musicSecond)
        {
            ChangeState(State.Active);
        }
    }

    protected override void UpdateCasualActive(float musicSecond)
    {
        if (_repeatedlyState == RepeatedlyState.Waiting)
        {
            _repeatedlyState = RepeatedlyState.Started;
        }
        else
        {
            CheckFinishSecond(musicSecond);
        }
    }

    protected override void UpdateAutoPlay(float musicSecond)
    {
        if (_repeatedlyState == RepeatedlyState.Finished)
        {
            return;
        }

        _repeatedlyState = RepeatedlyState.Started;
        var taps = TapsByItself;
        // Makes up for taps that fell due in a long frame. The count is compared first, so with
        // zero taps SecondOfTap is not asked to divide by zero.
        while (_playedTaps < taps && SecondOfTap(_playedTaps, taps) <= musicSecond)
        {
            _playedTaps++;
            OnTapped(musicSecond, musicSecond);
        }

        CheckFinishSecond(musicSecond);
    }

    /// <summary>The note has no head to report.</summary>
    protected override void Judgement()
    {
    }

    /// <summary>
    /// Spreads the taps from the start and leaves none on the finish: second 10, length 2 and 8
    /// taps give 10, 10.25 and so on to 11.75.
    /// </summary>
    private float SecondOfTap(int tap, int taps) => MyNoteData.second + (_lengthTime / taps * tap);

    private void OnTapped(float inputSecond, float musicSecond)
    {
        if (MyChartPlayer.Terms.IsReplay && MyChartPlayer.GetMiddleGradeRemainderCount(MyNoteData.id) < 1)
        {
            return;
        }

        var next = _currentTapCount + 1;
        // With 10 taps asked for, a contest accepts 30 and ignores the 31st.
        if (MyChartPlayer.Terms.IsRanking && next > MostTapsInContest * _maxTapCount)
        {
            return;
        }

        _currentTapCount = next;
        MyChartPlayer.OnRepeatedlyNoteByTap(next, _maxTapCount, MyNoteData);
        _repeatedlyNoteAsset?.OnTapCountChanged(next, _maxTapCount);
    }

    private void CheckFinishSecond(float musicSecond)
    {
        if (musicSecond < _finishSecond)
        {
            return;
        }

        _repeatedlyState = RepeatedlyState.Finished;
        _currentGrade = JudgeTapCount();
        if (MyChartPlayer.Terms.IsReplay)
        {
            // The remainder is read once, which bounds the loop even though OnTapped asks for it
            // again and may refuse a tap.
            for (var left = MyChartPlayer.GetMiddleGradeRemainderCount(MyNoteData.id); left > 0; left--)
            {
                OnTapped(MyNoteData.EndSecond, musicSecond);
            }
        }

        MyChartPlayer.OnRepeatedlyNoteJudged(_currentGrade, MyNoteData.LongNoteEndPosition, MyChartPlayer.NoteScale, MyNoteData);
        OnJudgemented();
    }

    /// <summary>
    /// Tested from best to worst, so the best grade whose count is reached wins; meeting a
    /// threshold exactly is enough.
    /// </summary>
    private Grade JudgeTapCount() =>
        _currentTapCount >= _maxTapCount ? Grade.Perfect
        : _currentTapCount >= GetCountThreshold_Great(_lengthTime) ? Grade.Great
        : _currentTapCount >= GetCountThreshold_Good(_lengthTime) ? Grade.Good
        : Grade.Miss;

    /// <summary>
    /// Rounds up: 4.5 taps per second over 1.5 seconds is 6.75 and asks for 7. Missing settings
    /// give 0.
    /// </summary>
    private static int Threshold(float? tapsPerSecond, float lengthSecond) => (int)MathF.Ceiling((tapsPerSecond ?? 0) * lengthSecond);
}
