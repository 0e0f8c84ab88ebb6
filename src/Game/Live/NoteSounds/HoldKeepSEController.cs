/*
 * Holds at most one looping sound per input side. PlayKeepSE fills the side's slot, StopKeepSE
 * stops and empties it, and StopAllKeepSE does so for all sides.
 */
using PlaybackContext = Vay.SoundManager.PlaybackContext;

namespace Vay.Ingame;

/// <summary>Owns the sounds that go on while a note is held, one a hand side.</summary>
public sealed class HoldKeepSEController
{
    private readonly PlaybackContext?[] _playingKeepSEList = new PlaybackContext?[Enum.GetValues<InputType>().Length];

    public NoteSEType NoteSEType { get; set; } = NoteSEType.HoldKeep;

    /// <summary>
    /// Starts a loop only while the slot is empty, so repeated calls don't stack sounds; a null
    /// result leaves it empty for another try.
    /// </summary>
    public void PlayKeepSE(InputType inputType, NoteSEController noteSEController) =>
        _playingKeepSEList[(int)inputType] ??= noteSEController.PlayNoteLoopSE(NoteSEType, inputType, NoteControllerBase.Grade.Perfect);

    public void StopKeepSE(InputType inputType)
    {
        _playingKeepSEList[(int)inputType]?.Stop();
        _playingKeepSEList[(int)inputType] = null;
    }

    public void StopAllKeepSE()
    {
        for (var side = 0; side < _playingKeepSEList.Length; side++)
        {
            StopKeepSE((InputType)side);
        }
    }
}
