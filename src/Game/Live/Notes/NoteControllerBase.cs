using Vay.BeatSync;
using IInputInfo = Vay.Ingame.IngameInputManager.IInputInfo;
using PlayMode = Vay.Ingame.ChartPlayer.PlayMode;

namespace Vay.Ingame;

/// <summary>Judges one note: follows the music, hears the hands or plays itself, and reports every grade to the chart player.</summary>
public abstract partial class NoteControllerBase
{
    protected Grade _currentGrade = Grade.None;
    private bool _playedJustSE;

    public NoteData MyNoteData { get; private set; } = null!;
    public ChartPlayer MyChartPlayer { get; private set; } = null!;
    public State CurrentState { get; private set; }
    public Grade CurrentGrade => _currentGrade;

    /// <summary>What shows the note; none for a kind that nothing shows.</summary>
    public NoteAssetBase? Asset { get; private set; }

    /// <summary>For an ad-lib: the ordinary note that came before it.</summary>
    public int AdlibPreNoteId { get; set; }

    public bool isFinished => CurrentState == State.Finish;
    public bool isJudging => CurrentState == State.Active && _currentGrade == Grade.None;
    public float JudgeStartSecond => MyNoteData.second - MissBorder;
    public float JudgeEndSecond => MyNoteData.second + MissBorder;

    public abstract NoteSEType NoteSEType { get; }

    /// <summary>Skills may widen the windows from one moment to the next.</summary>
    protected float MissBorder => MyChartPlayer.CurrentNoteBorder.GetMiss(MyNoteData.isAd_lib);

    /// <summary>What the note will be worth when no hand reaches it.</summary>
    protected Grade GradeByItself => MyChartPlayer switch
    {
        { PlaysByItself: false } => Grade.None,
        { CurrentPlayMode: PlayMode.Auto } => MyNoteData.isAd_lib ? Grade.Miss : Grade.Good,
        { CurrentPlayMode: PlayMode.FCFAuto } => Grade.Great,
        _ => Grade.Perfect,
    };

    protected bool HasPlayedJustSE => _playedJustSE;

    /// <summary>Makes room for what judging needs, before the song starts.</summary>
    public virtual void Prepare(NoteData noteData)
    {
    }

    public virtual void Setup(NoteAssetBase? asset, NoteData noteData, ChartPlayer owner)
    {
        (Asset, MyNoteData, MyChartPlayer) = (asset, noteData, owner);
        asset?.Setup(this);
        _currentGrade = Grade.None;
        CurrentState = State.Initialize;
    }

    /// <summary>The hands did something, or went on doing what they did.</summary>
    public abstract void OnGesture(float musicSecond, IInputInfo inputInfo);

    /// <summary>Judges what is due at a music second.</summary>
    public virtual void UpdateController(float musicSecond)
    {
        switch (CurrentState)
        {
            case State.Initialize:
                InitializeAtType(musicSecond);
                break;
            case State.Inactive:
                UpdateInactive(musicSecond);
                break;
            case State.Active when MyChartPlayer.CurrentPlayMode is PlayMode.Casual or PlayMode.UpDown:
                UpdateCasualActive(musicSecond);
                break;
            case State.Active:
                UpdateAutoPlay(musicSecond);
                break;
            case State.WaitAnim:
                UpdateWaitAnim();
                break;
        }
    }

    /// <summary>Shows the note as it is in this frame.</summary>
    public void UpdateAsset(MusicTimeInfo musicTime, bool inFever) => Asset?.UpdateAsset(musicTime, inFever);

    /// <summary>Queues the sounds of what is certain before its moment: the note plays itself, or was pressed early and waits.</summary>
    public virtual void SoundAhead()
    {
        var grade = _currentGrade != Grade.None ? _currentGrade : GradeByItself;
        if (CurrentState is State.Inactive or State.Active && grade >= Grade.Good)
        {
            SoundHeadAhead(grade);
        }
    }

    /// <summary>The live pauses.</summary>
    public virtual void StopSE()
    {
    }

    public void SetCurrentGrade(Grade grade) => _currentGrade = grade;

    protected virtual void InitializeAtType(float musicSecond) => ChangeState(State.Inactive);

    protected virtual void UpdateInactive(float musicSecond)
    {
        if (JudgeStartSecond <= musicSecond)
        {
            ChangeState(State.Active);
        }
    }

    protected virtual void UpdateCasualActive(float musicSecond)
    {
        if (_currentGrade == Grade.None)
        {
            if (musicSecond <= JudgeEndSecond)
            {
                return;
            }

            _currentGrade = Grade.Miss;
        }

        CallJudgement(musicSecond);
    }

    protected virtual void UpdateAutoPlay(float musicSecond)
    {
        if (MyNoteData.second <= musicSecond)
        {
            _currentGrade = MyChartPlayer.CurrentPlayMode == PlayMode.FCFAuto ? Grade.Great : Grade.Perfect;
            CallJudgement(musicSecond);
        }
    }

    protected virtual void UpdateWaitAnim()
    {
        if (Asset == null || Asset.CurrentState == State.Finish)
        {
            ChangeState(State.Finish);
        }
    }

    /// <summary>Ends the note's judging and tells its object.</summary>
    protected virtual void OnJudgemented()
    {
        ChangeState(State.WaitAnim);
        Asset?.OnJudgemented(_currentGrade == Grade.Miss);
        MyChartPlayer.ShouldFlickPressedGestured = false;
    }

    /// <summary>Reports the note's grade.</summary>
    protected virtual void Judgement()
    {
        if (MyNoteData.isAd_lib)
        {
            // An ad-lib is hit or not, and never by the auto button.
            _currentGrade = MyChartPlayer.CurrentPlayMode == PlayMode.Auto || _currentGrade == Grade.Miss ? Grade.Miss : Grade.Perfect;
        }

        MyChartPlayer.OnJudgemented(_currentGrade, GetNoteSEType(), MyNoteData.Position3D, MyChartPlayer.NoteScale, MyNoteData);
    }

    /// <summary>Reports the grade, unless an early hit is to be heard and seen at the note's own second.</summary>
    protected void CallJudgement(float musicSecond)
    {
        if (!MyChartPlayer.isFixJudgement || musicSecond >= MyNoteData.second)
        {
            Judgement();
        }
    }

    protected void SoundHeadAhead(Grade grade)
    {
        var sounds = MyChartPlayer.NoteSEController;
        if (sounds.BeginAhead(MyNoteData, NotePart.Head, MyNoteData.second))
        {
            sounds.PlayNoteAndJudgementByPitchSE(GetNoteSEType(), MyNoteData.InputType, grade, MyNoteData.pitch);
            sounds.EndAhead();
        }
    }

    protected void SoundPartAhead(NotePart part, NoteSEType type, Grade grade, TempoCodeAsset.Pitch pitch, float second)
    {
        var sounds = MyChartPlayer.NoteSEController;
        if (sounds.BeginAhead(MyNoteData, part, second))
        {
            sounds.PlayLongNoteAdditionalJudgementedSE(type, MyNoteData.InputType, grade, pitch);
            sounds.EndAhead();
        }
    }

    protected NoteSEType GetNoteSEType() =>
        MyNoteData.isSkillJudgement ? NoteSEType.Skill : MyNoteData.isAd_lib ? NoteSEType.Secret : NoteSEType;

    protected void ChangeState(State next) => CurrentState = next;

    /// <summary>A point of a long note, or its end.</summary>
    protected void OnAdditionalJudgement(bool isMiddle, Grade grade, NoteSEType noteSEType, TempoCodeAsset.Pitch pitch, System.Numerics.Vector3 position, float scale) =>
        MyChartPlayer.OnAdditionalJudgemented(grade, noteSEType, position, scale, MyNoteData, pitch, isMiddle);

    protected void OnQuadrupleBeatJudgement(Grade grade) => MyChartPlayer.OnQuadrupleBeatJudgemented(grade, MyNoteData, Asset);

    /// <summary>Plays the note's sound at its own second, whatever the player does.</summary>
    protected void AttemptPlayJustSE(float musicSecond)
    {
        if (_playedJustSE || MyChartPlayer.NoteSEPlayMethod != NoteSEPlayMethod.AutoJust || musicSecond < MyNoteData.second)
        {
            return;
        }

        _playedJustSE = true;
        var grade = MyChartPlayer.CurrentPlayMode == PlayMode.Auto && !MyNoteData.isAd_lib ? Grade.Good : Grade.Perfect;
        MyChartPlayer.NoteSEController.PlayNoteAndJudgementByPitchSE(GetNoteSEType(), MyNoteData.InputType, grade, MyNoteData.pitch);
    }
}
