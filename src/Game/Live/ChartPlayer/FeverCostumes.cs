using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>At the fever of a live that is played together the heroes change into the costumes of the best player.</summary>
/// <param name="changeFeverCharacter">Lets them change.</param>
internal sealed class FeverCostumes(FeverCourse fever, Action changeFeverCharacter)
{
    private bool _costumeChanged;
    private bool _costumeChangeFinish;
    private bool _feverChanged;

    /// <param name="ui">Hears from the room who plays best.</param>
    public void UpdateChangeCostume(float second, IngameUIControllerBase? ui, int score)
    {
        if (!fever.IsOn || DebugSettingsAsset.IsOffline || fever.Start < 0)
        {
            return;
        }

        var context = VolatileContext.Instance;
        var isDue = second >= fever.Start;
        if (!context.IsReplayMode && (context.isSoloMode || context.IsScoreRankingMode))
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

        var knowsBestPlayer = ui is { IsShowMvp: true };
        if (!context.IsReplayMode && isDue && !knowsBestPlayer && !_costumeChanged)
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
                ui!.SetAvatarFeverState(context.CostumeChangePlayerIndex, true);
            }

            _costumeChanged = false;
            _costumeChangeFinish = true;
        }
    }

    /// <summary>Tells the others the score with which this player comes to the fever.</summary>
    public void UpdateFever(float second, IngameUIControllerBase? ui, int score)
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
        if (fever.Start < ahead)
        {
            return;
        }

        var someoneHasTold = ui is { IsFerverScore: true };
        if (second >= fever.Start - ahead && !someoneHasTold && !_feverChanged)
        {
            var context = VolatileContext.Instance;
            if (!context.isSoloMode && !context.IsScoreRankingMode)
            {
                IngameControllerBase.SendLiveIGFeverScore(score);
            }

            _feverChanged = true;
        }
        else if (someoneHasTold && _feverChanged)
        {
            _feverChanged = false;
        }
    }
}
