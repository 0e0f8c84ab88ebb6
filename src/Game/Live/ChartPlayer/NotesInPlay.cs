using Vay.BeatSync;
using IInputInfo = Vay.Ingame.IngameInputManager.IInputInfo;

namespace Vay.Ingame;

/// <summary>The notes that the song has reached and not yet left: lets them come, hear the hands, and go.</summary>
/// <param name="setUp">Gives a note's judge its object and whom it reports to.</param>
/// <param name="giveBack">Takes the object of a note that goes.</param>
internal sealed class NotesInPlay(Action<NoteControllerBase, NoteData> setUp, Action<NoteAssetBase> giveBack)
{
    private const int NoNote = -1;

    /// <summary>Seconds without a press after which an input may also reach the notes behind the first one.</summary>
    private const float Rest = 1;

    // The earliest note comes first, and hears the hands first.
    private readonly List<NoteControllerBase> _currentNoteList = new(128);
    private readonly List<NoteControllerBase> _currentSecretNoteList = new(32);

    private List<NoteData> _judgementNoteList = [];

    /// <summary>The judge of each note of the list; none for notes that are only marks.</summary>
    private NoteControllerBase?[] _controllers = [];
    private bool[] _isHandled = [];
    private int _currentNoteIndex;
    private bool _isVeryHard;

    /// <summary>Every note has been played or has passed.</summary>
    public bool HasEnded => _currentNoteIndex >= _judgementNoteList.Count && _currentNoteList.Count == 0 && _currentSecretNoteList.Count == 0;

    /// <summary>The note whose turn it is.</summary>
    public NoteData? Next => _currentNoteList.Count > 0 ? _currentNoteList[0].MyNoteData : null;

    /// <param name="notes">In the order in which they are played.</param>
    public void Begin(List<NoteData> notes, NoteControllerBase?[] controllers, ChartPlayer.Difficulty difficulty)
    {
        (_judgementNoteList, _controllers) = (notes, controllers);
        _isVeryHard = difficulty is ChartPlayer.Difficulty.VeryHard or ChartPlayer.Difficulty.VeryHardPlus;
        _isHandled = new bool[notes.Count];
    }

    /// <summary>The song begins again.</summary>
    public void Rewind() => _currentNoteIndex = 0;

    /// <summary>Takes all notes out of play.</summary>
    public void Clear()
    {
        Clear(_currentNoteList);
        Clear(_currentSecretNoteList);

        void Clear(List<NoteControllerBase> controllers)
        {
            foreach (var controller in controllers)
            {
                ReturnObject(controller);
            }

            controllers.Clear();
        }
    }

    public void StopSounds()
    {
        _currentNoteList.ForEach(static note => note.StopSE());
        _currentSecretNoteList.ForEach(static note => note.StopSE());
    }

    /// <summary>Queues the sounds of hits that are certain before their moment.</summary>
    public void SoundAhead()
    {
        _currentNoteList.ForEach(static note => note.SoundAhead());
        _currentSecretNoteList.ForEach(static note => note.SoundAhead());
    }

    public void Show(MusicTimeInfo clock, bool isFever)
    {
        foreach (var controller in _currentNoteList)
        {
            controller.UpdateAsset(clock, isFever);
        }

        foreach (var controller in _currentSecretNoteList)
        {
            controller.UpdateAsset(clock, isFever);
        }
    }

    /// <summary>Sorts out those that last: whose length is drawn on the lane, and who want many taps.</summary>
    public void CollectLong(List<NoteData> holds, List<NoteData> mashes)
    {
        holds.Clear();
        mashes.Clear();
        Collect(_currentNoteList);
        Collect(_currentSecretNoteList);

        void Collect(List<NoteControllerBase> controllers)
        {
            foreach (var controller in controllers)
            {
                var note = controller.MyNoteData;
                if (note.Played == NoteData.Play.Mashed)
                {
                    mashes.Add(note);
                }
                else if (note.IsLongNote)
                {
                    holds.Add(note);
                }
            }
        }
    }

    /// <summary>Judges all that happens at this music second.</summary>
    public void UpdateTrack(float second, NoteBorderMasterRecord border)
    {
        CreateJudgementNotes(second, border);
        UpdateNoteTrack(_currentNoteList, second);
        UpdateNoteTrack(_currentSecretNoteList, second);
    }

    /// <summary>The earliest note takes it. On the two very hard charts, after a rest, near ones behind it do so as well.</summary>
    /// <returns>Whether any note in play has its grade.</returns>
    public bool GiveToNotes(IInputInfo inputInfo, float second, float lastTapSecond, NoteBorderMasterRecord border)
    {
        var reachesFurther = _isVeryHard && second >= lastTapSecond + Rest;
        var (isGiven, isGraded) = (false, false);
        for (var i = 0; i < _currentNoteList.Count; i++)
        {
            var controller = _currentNoteList[i];
            if (controller.CurrentState == NoteControllerBase.State.Active
                && (!isGiven || (reachesFurther && Math.Abs(second - controller.MyNoteData.second) <= border.ExtensionSecond)))
            {
                isGiven = true;
                controller.OnGesture(second, inputInfo);
            }

            isGraded |= controller.CurrentGrade != NoteControllerBase.Grade.None;
        }

        return isGraded;
    }

    public void GiveToAdLibs(IInputInfo inputInfo, float second, bool goesOnUntilHit)
    {
        for (var i = 0; i < _currentSecretNoteList.Count; i++)
        {
            var controller = _currentSecretNoteList[i];
            if (controller.CurrentState == NoteControllerBase.State.Active)
            {
                controller.OnGesture(second, inputInfo);
                if (!goesOnUntilHit || controller.CurrentGrade == NoteControllerBase.Grade.Perfect)
                {
                    return;
                }
            }
        }
    }

    private void CreateJudgementNotes(float second, NoteBorderMasterRecord border)
    {
        var lastOrdinaryId = NoNote;
        for (var i = _currentNoteIndex; i < _judgementNoteList.Count; i++)
        {
            var note = _judgementNoteList[i];
            if (_isHandled[i])
            {
                continue;
            }

            if (second < note.PreSpawnTimeSecond)
            {
                break;
            }

            if (note.IsInTimeWindow(second))
            {
                _isHandled[i] = true;
                Spawn(note, _controllers[i], ref lastOrdinaryId);
            }
            else if (second > note.EndSecond + border.GetMiss(note.isAd_lib))
            {
                // The song began behind it.
                _isHandled[i] = true;
            }
        }

        while (_currentNoteIndex < _isHandled.Length && _isHandled[_currentNoteIndex])
        {
            _currentNoteIndex++;
        }
    }

    private void Spawn(NoteData note, NoteControllerBase? controller, ref int lastOrdinaryId)
    {
        if (controller == null)
        {
            return;
        }

        setUp(controller, note);
        if (!note.isAd_lib)
        {
            lastOrdinaryId = note.id;
            _currentNoteList.Add(controller);
            return;
        }

        controller.AdlibPreNoteId = lastOrdinaryId;
        if (GetNormalNote(lastOrdinaryId) is null or { isFinished: true })
        {
            _currentSecretNoteList.Add(controller);
        }
        else
        {
            ReturnObject(controller);
        }
    }

    private NoteControllerBase? GetNormalNote(int noteId)
    {
        foreach (var controller in _currentNoteList)
        {
            if (controller.MyNoteData.id == noteId)
            {
                return controller;
            }
        }

        return null;
    }

    private void UpdateNoteTrack(List<NoteControllerBase> controllers, float second)
    {
        for (var i = 0; i < controllers.Count;)
        {
            var controller = controllers[i];
            if (!controller.isFinished)
            {
                controller.UpdateController(second);
            }

            if (controller.isFinished)
            {
                ReturnObject(controller);
                controllers.RemoveAt(i);
            }
            else
            {
                i++;
            }
        }
    }

    private void ReturnObject(NoteControllerBase controller)
    {
        if (controller.Asset is { } asset)
        {
            giveBack(asset);
        }
    }
}
