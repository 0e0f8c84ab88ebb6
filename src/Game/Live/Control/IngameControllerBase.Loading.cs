using R3;
using Tempolane.Engine;

namespace Vay.Ingame;

// Loads the stage, the sounds and the choice of the difficulty, and says so when the live cannot be played.
public abstract partial class IngameControllerBase
{
    private protected async Task SetupOrGiveUpAsync()
    {
        try
        {
            await SetupSequence();
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            if (failure is LiveSetupException)
            {
                Log.Error("This live cannot be played: " + failure.Message);
            }
            else
            {
                Log.Error("The set-up of the live failed", failure);
            }

            SetState(PlayState.Close);
            CannotPlayNotice.Show(this);
        }
    }

    private protected LiveSounds Sounds => field ??= new LiveSounds(_songSoundMaster!, _songStageMaster);

    private protected EntranceSounds Entrance { get; } = new();

    internal void StopSounds() => Sounds.Stop();

    private async Task SetupCoroutine()
    {
        GlobalCanvasManager.Instance.Alive()?.InputGuard.Activate();
        if (!Terms.IsTutorial)
        {
            FirstBlackOut();
        }

        // Siblings on this object take each other on their first frame, which comes after this wait.
        await Wait.Until(() => BeatSyncManager.Instance.IsAlive(), DestroyToken);
        Clock.Latency = PlayerController.Player.ConfigDataUseCase.CalcBeatSyncLatency();
        EnterRoom();
        Song.Take(Terms);

        await WaitUntil(() => _currentState == PlayState.WaitingObjects);
        if (PlayableChart)
        {
            _chartPlayer = Get<ChartPlayer>();
        }

        await Sounds.LoadAsync(DestroyToken);
        _backGroundPlayer = _backGroundPlayer.Alive() ?? await StageLoader.LoadAsync(_songStageMaster?.StageAsset ?? "", _BgContainer, this);
        TakeTerms();
        await WaitUntil(() => IngameDebugManager.Instance.IsAlive());
        IngameDebugManager.Instance!.ShowDebugButton(false);
        if (Terms is { IsChosen: false, IsTutorial: false })
        {
            await LiveMatchingMenu.OpenAsync(this, Terms, () => _isDifficultySelected = true);
        }

        Input.MultiTouch = true;
    }

    /// <summary>Takes over the cover of the screen before. Any time above zero would show the bare stage for a frame.</summary>
    private static void FirstBlackOut() => TransitionManager.FadeOut(0, Color.Black).Subscribe();
}
