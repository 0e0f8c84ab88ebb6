/*
 * Moves notes from the chart's list into play when their time comes and gives their assets back
 * when they are finished. UpdateTrack is the way through: it first spawns what is due and then
 * updates ordinary notes and ad-libs, which are kept in two lists. _isHandled marks by index the
 * notes that were spawned or passed by, so that none comes twice, and _currentNoteIndex points at
 * the first one still open.
 */
namespace Vay.Ingame;

/// <summary>Brings notes into play and takes them out again.</summary>
public sealed partial class ChartPlayer
{
    /// <summary>
    /// Matches no controller in GetNormalNote as long as no note has the id -1.
    /// </summary>
    private const int NoNote = -1;

    private readonly List<NoteControllerBase> _currentNoteList = new(128);
    private readonly List<NoteControllerBase> _currentSecretNoteList = new(32);
    private bool[] _isHandled = [];
    private int _currentNoteIndex;

    /// <summary>Every note has been played or has passed.</summary>
    public bool IsChartEnded =>
        _currentNoteIndex >= _judgementNoteList.Count && _currentNoteList.Count == 0 && _currentSecretNoteList.Count == 0;

    /// <summary>Takes all notes out of play.</summary>
    public void ClearNotes()
    {
        // Leaves _isHandled and _currentNoteIndex as they are, so cleared notes do not come back.
        Clear(_currentNoteList);
        Clear(_currentSecretNoteList);

        void Clear(List<NoteControllerBase> controllers)
        {
            foreach (var controller in controllers)
            {
                ReturnObject(controller.Asset);
            }

            controllers.Clear();
        }
    }

    private void UpdateTrack(float second)
    {
        // Spawning comes first, so a new note already gets its first update in this call.
        CreateJudgementNotes(second);
        UpdateNoteTrack(_currentNoteList, second);
        UpdateNoteTrack(_currentSecretNoteList, second);
    }

    private void CreateJudgementNotes(float second)
    {
        // Starts anew with each call, so an ad-lib only knows of ordinary notes spawned before it
        // in the same pass.
        var lastOrdinaryId = NoNote;
        for (var i = _currentNoteIndex; i < _judgementNoteList.Count; i++)
        {
            var note = _judgementNoteList[i];
            if (_isHandled[i])
            {
                continue;
            }

            // Relies on the list being in order of PreSpawnTimeSecond: nothing behind the first
            // note that is not due is looked at.
            if (second < note.PreSpawnTimeSecond)
            {
                break;
            }

            if (note.IsInTimeWindow(second))
            {
                _isHandled[i] = true;
                Spawn(note, _controllers[i], ref lastOrdinaryId);
            }
            else if (second > note.EndSecond + CurrentNoteBorder.GetMiss(note.isAd_lib))
            {
                // The song began behind it.
                _isHandled[i] = true;
            }
        }

        // Stops at the first gap: with handled, handled, open, handled it halts at index 2, and
        // the check in the loop above skips the fourth.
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

        controller.Setup(NotePooler?.GetNoteObject(note.type, note.AssetIndex), note, this);
        if (!note.isAd_lib)
        {
            lastOrdinaryId = note.id;
            AddInOrder(_currentNoteList, controller);
            return;
        }

        controller.AdlibPreNoteId = lastOrdinaryId;
        // An ad-lib comes into play only if that ordinary note is gone or finished. Otherwise the
        // asset that Setup took goes straight back, and the note is not tried again.
        if (GetNormalNote(lastOrdinaryId) is null or { isFinished: true })
        {
            AddInOrder(_currentSecretNoteList, controller);
        }
        else
        {
            ReturnObject(controller.Asset);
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

    /// <summary>The earliest note hears the hands first.</summary>
    private static void AddInOrder(List<NoteControllerBase> controllers, NoteControllerBase controller)
    {
        var place = controllers.Count;
        // Searches from the back and stops at equal beats, so these keep their order of arrival:
        // beat 2 put into 1, 2, 4 lands at index 2.
        while (place > 0 && controllers[place - 1].MyNoteData.beat > controller.MyNoteData.beat)
        {
            place--;
        }

        controllers.Insert(place, controller);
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

            // Checked again after the update, so a note that finishes in it leaves at once.
            // Removal moves the next note to i, which therefore stays.
            if (controller.isFinished)
            {
                ReturnObject(controller.Asset);
                controllers.RemoveAt(i);
            }
            else
            {
                i++;
            }
        }
    }

    private void ReturnObject(NoteAssetBase? asset)
    {
        if (asset != null)
        {
            NotePooler!.ReturnNoteObject(asset);
        }
    }
}
