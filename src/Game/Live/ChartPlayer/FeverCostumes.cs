/*
 * Decides when the heroes change at the fever and when this player's score is sent to the others.
 * UpdateChangeCostume changes the costumes and then marks the best player's avatar, while
 * UpdateFever sends the score ahead of the fever, or changes the heroes itself without a network.
 * Both are meant to be called again and again with the current second; the flags make each step
 * happen once.
 */
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>At the fever of a live that is played together the heroes change into the costumes of the best player.</summary>
/// <param name="changeFeverCharacter">Lets them change.</param>
internal sealed class FeverCostumes(FeverCourse fever, Action changeFeverCharacter)
{
    /// <summary>
    /// Set between the change and the marking of the best player; _costumeChangeFinish then closes
    /// the whole course.
    /// </summary>
    private bool _costumeChanged;
    private bool _costumeChangeFinish;
    private bool _feverChanged;

    /// <param name="room">Knows who plays best.</param>
    /// <param name="ui">Lets the best player shine.</param>
    public void UpdateChangeCostume(float second, LiveTerms terms, LiveRoom room, IngameUIControllerBase? ui, int score)
    {
        if (!fever.IsOn || DebugSettingsAsset.IsOffline || fever.Start < 0)
        {
            return;
        }

        var isDue = second >= fever.Start;
        // A live for one has no best player to wait for, so the change alone finishes it.
        if (terms is { IsForOne: true, IsReplay: false })
        {
            if (!_costumeChanged && isDue)
            {
                changeFeverCharacter();
                _costumeChanged = _costumeChangeFinish = true;
            }

            return;
        }

        if (_costumeChangeFinish)
        {
            return;
        }

        var knowsBestPlayer = room.BestPlace != null;
        // Nobody is known as best yet, so the score is sent and the heroes change without waiting
        // for an answer. A replay sends nothing and waits for BestPlace.
        if (!terms.IsReplay && isDue && !knowsBestPlayer && !_costumeChanged)
        {
            IngameControllerBase.SendLiveIGBestPlayer(score);
            changeFeverCharacter();
            _costumeChanged = true;
        }
        else if (isDue && knowsBestPlayer && !_costumeChanged)
        {
            changeFeverCharacter();
            _costumeChanged = true;
        }
        else if (knowsBestPlayer && _costumeChanged)
        {
            if (fever.IsEarned || fever.IsForcedByDebug)
            {
                ui?.SetAvatarFeverState(room.CostumePlayerIndex, true);
            }

            _costumeChanged = false;
            _costumeChangeFinish = true;
        }
    }

    /// <summary>Tells the others the score with which this player comes to the fever.</summary>
    public void UpdateFever(float second, LiveTerms terms, LiveRoom room, int score)
    {
        if (DebugSettingsAsset.IsOffline)
        {
            return;
        }

        if (!ZrnNetworkManager.Instance.IsNetwork)
        {
            if (fever.Start >= 0 && !_feverChanged && second >= fever.Start)
            {
                changeFeverCharacter();
                _feverChanged = true;
            }

            return;
        }

        const float ahead = 1;
        // A fever that starts within the first second leaves no time to send ahead, and a negative
        // start ends here too.
        if (fever.Start < ahead)
        {
            return;
        }

        // With a start at 60 this comes due at 59. A live for one sends nothing but still sets the
        // flag.
        if (second >= fever.Start - ahead && !room.IsFeverReached && !_feverChanged)
        {
            if (!terms.IsForOne)
            {
                IngameControllerBase.SendLiveIGFeverScore(score);
            }

            _feverChanged = true;
        }
        else if (room.IsFeverReached && _feverChanged)
        {
            _feverChanged = false;
        }
    }
}
