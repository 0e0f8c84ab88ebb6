/*
 * Leads through song choice and live preparation as a small state machine whose state is the
 * player's LiveTutorialProgress, not a field here. SetupAsync subscribes to the clicks that move
 * SongSellect on to LivePrepareFirstHalf. That click only changes the state, so UpdateAsync has to
 * be called again to run the preparation step. ChooseAgain steps back to the choice, and
 * FinishTutorial closes the progress and signals completion.
 */
using R3;
using Tempolane.Engine;
using static Vay.SongSelect.Utils;

namespace Vay;

/// <summary>Leads a new player through the song select to the first real live.</summary>
public sealed partial class ZRNTutorialSongSelectController : TutorialScript
{
    private readonly SerialDisposable _clicks = new();
    [FromScene] private UIButton _selectedSongFrameButton;
    [FromScene] private UIButton _selectedSongDecideButton;
    [FromScene] private Transform _selectedSongArrow;

    /// <summary>The buttons for favourites, song information and vocals.</summary>
    [FromScene] private List<SceneObject> _hiddenButtons = [];
    [FromScene] private UIButton _letsPlayButton;

    public Action? OnTutorialStart { get; set; }

    private static LiveTutorialProgress Progress
    {
        get => PlayerController.Player.LiveTutorialProgress;
        set => PlayerController.Player.LiveTutorialProgress = value;
    }

    /// <summary>Due until the first real live was played; without the home's navigator there is nobody to lead the way.</summary>
    public bool CheckTutorial() => !TutorialModel.Get(TutorialID.Live).Passed && Navigator.IsAlive();

    public Task SetupAsync()
    {
        Own(_clicks);
        // Either button counts as choosing the song. Assigning to the SerialDisposable disposes
        // the former subscription, so a repeated call does not handle one click twice.
        _clicks.Disposable = _selectedSongFrameButton.Clicked.AsObservable().Merge(_selectedSongDecideButton.Clicked.AsObservable()).Subscribe(_ => OnSongChosen());
        return Task.CompletedTask;
    }

    public Task UpdateAsync() => Progress switch
    {
        LiveTutorialProgress.SongSellect => SongAsync(),
        LiveTutorialProgress.LivePrepareFirstHalf => LivePreparationAsync(),
        _ => Task.CompletedTask,
    };

    /// <summary>The chosen song's preparation did not open.</summary>
    public void ChooseAgain()
    {
        Progress = LiveTutorialProgress.SongSellect;
        HighlightSong();
    }

    /// <summary>
    /// Completion is signalled only while the tutorial is due, so nothing happens once the live
    /// tutorial has passed or the navigator is gone.
    /// </summary>
    public void FinishTutorial()
    {
        if (CheckTutorial())
        {
            Progress = LiveTutorialProgress.Finished;
            Complete();
        }
    }

    private void OnSongChosen()
    {
        // The subscription outlives the song step, so a click in another state must leave the
        // progress and the mask alone.
        if (Progress != LiveTutorialProgress.SongSellect)
        {
            return;
        }

        Progress = LiveTutorialProgress.LivePrepareFirstHalf;
        CatchTouches(true);
        ClearHighlight();
    }

    private async Task SongAsync()
    {
        Guard.Activate();
        OnTutorialStart?.Invoke();
        CatchTouches(true);
        _hiddenButtons.ForEach(button => button.SetActive(false));
        await Pause(1000);
        Guard.Deactivate();
        ClearHighlight();
        await SayAsync(TutorialMessageWindowPosition.Bottom, "TXT_UI@TutorialText_13");
        HighlightSong();
    }

    private void HighlightSong() => Highlight(_selectedSongDecideButton.Rect, _selectedSongArrow, whole: _selectedSongFrameButton.Rect);

    private async Task LivePreparationAsync()
    {
        // Set before the first await, so another UpdateAsync during this step takes the default
        // arm and does not start it twice.
        Progress = LiveTutorialProgress.Finished;
        var context = VolatileContext.Instance;
        // These flags are set before the button is lit, so they already stand when its press
        // arrives.
        context.IsFirstRMK = context.IsIngameTutorial = context.isSoloMode = true;
        context.IsScoreRankingMode = false;
        Highlight(_letsPlayButton.Rect);
        await PressedAsync(_letsPlayButton, orHeld: true);

        // Touches stay free: the start may still ask something, and guards itself.
        ClearHighlight();
    }
}
