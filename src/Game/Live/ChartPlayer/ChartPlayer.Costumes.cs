/*
 * Decides when the heroes change for the fever and when the score goes out to the other players.
 * UpdateChangeCostume acts once the fever has started and keeps its place in _costumeChanged and
 * _costumeChangeFinish. UpdateFever acts one second ahead in a networked live, or at the start
 * without a network, and keeps its place in _feverChanged. Both do nothing offline, and the flags
 * keep a step from being repeated on every update.
 */
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>At the fever of a live that is played together the heroes change into the costumes of the best player.</summary>
public sealed partial class ChartPlayer
{
    /// <summary>
    /// In a shared live this is true only between the change and the news of the best player; the
    /// last step sets it back, and _costumeChangeFinish then bars another change.
    /// </summary>
    private bool _costumeChanged;
    private bool _costumeChangeFinish;
    private bool _feverChanged;

    private void UpdateChangeCostume(float second)
    {
        if (!IsFeverModeNow || DebugSettingsAsset.IsOffline || FeverStartTime < 0)
        {
            return;
        }

        var context = VolatileContext.Instance;
        var isDue = second >= FeverStartTime;
        // Alone or in a score ranking no best player is awaited, so one change settles both flags.
        // A replay takes the longer way below.
        if (!context.IsReplayMode && (context.isSoloMode || context.IsScoreRankingMode))
        {
            if (!_costumeChanged && isDue)
            {
                ChangeFeverCharacter();
                _costumeChanged = _costumeChangeFinish = true;
            }

            return;
        }

        if (_costumeChangeFinish)
        {
            return;
        }

        var knowsBestPlayer = _uiController is { IsShowMvp: true };
        // While the best player is unknown, the score is sent and the change made at once; a later
        // call with IsShowMvp true reaches the last branch. A replay skips this and waits for
        // IsShowMvp.
        if (!context.IsReplayMode && isDue && !knowsBestPlayer && !_costumeChanged)
        {
            IngameControllerBase.SendLiveIGBestPlayer(ScoreManager.Score);
            ChangeFeverCharacter();
            _costumeChanged = true;
        }
        else if (isDue && knowsBestPlayer && !_costumeChanged)
        {
            ChangeFeverCharacter();
            _costumeChanged = true;
        }
        else if (knowsBestPlayer && _costumeChanged)
        {
            if (ClearsFeverCondition || EnableDebugFever)
            {
                _uiController!.SetAvatarFeverState(context.CostumeChangePlayerIndex, true);
            }

            _costumeChanged = false;
            _costumeChangeFinish = true;
        }
    }

    /// <summary>Tells the others the score with which this player comes to the fever.</summary>
    private void UpdateFever(float second)
    {
        if (DebugSettingsAsset.IsOffline)
        {
            return;
        }

        if (!ZrnNetworkManager.Instance.IsNetwork)
        {
            if (FeverStartTime >= 0 && !_feverChanged && second >= FeverStartTime)
            {
                ChangeFeverCharacter();
                _feverChanged = true;
            }

            return;
        }

        // With a fever at 40 the score goes out from second 39 on; a fever before second 1 leaves
        // no room for that.
        const float ahead = 1;
        if (FeverStartTime < ahead)
        {
            return;
        }

        var someoneHasTold = _uiController is { IsFerverScore: true };
        if (second >= FeverStartTime - ahead && !someoneHasTold && !_feverChanged)
        {
            var context = VolatileContext.Instance;
            if (!context.isSoloMode && !context.IsScoreRankingMode)
            {
                IngameControllerBase.SendLiveIGFeverScore(ScoreManager.Score);
            }

            _feverChanged = true;
        }
        else if (someoneHasTold && _feverChanged)
        {
            _feverChanged = false;
        }
    }

    private void ChangeFeverCharacter() => BgPlayer.Alive()?.ChangeFeverCharacter(isNormal: true).Forget("The heroes' change at the fever");
}
