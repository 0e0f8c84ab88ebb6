/*
 * Runs the screen of one episode. StartMe reads the entry parameter and starts UpdateAsync, which
 * loads the story, waits for the transition, applies the saved settings, plays the story and
 * records the result. Leave then frees the player, saves the local data and goes home, also after
 * an error. LeaveToken ends the waits and aborts the player when the scene is left early.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The screen that plays one episode and then returns home.</summary>
public sealed partial class ZRNStoryPlaySceneController : UIMenuControllerBase
{
    [FromScene] private ZRNStoryPlayer _storyPlayer;
    [FromScene] private ZRNStoryMenu _storyMenu;
    [FromScene] private ZRNStoryConfigAsset _storyConfigAsset;
    [FromScene] private SceneObject _menuButton;

    public override void OnPressBackKey()
    {
        if (_storyPlayer.IsAlive() && _storyMenu.IsAlive() && _storyPlayer.IsPlaying && !_storyPlayer.IsPaused)
        {
            _storyMenu.OpenSkipConfirmDialog();
        }
    }

    /// <summary>Loads and plays the episode. After an error it goes home too, and the episode stays unread.</summary>
    public async Task UpdateAsync(int storyInfoId, string? fromLabel = null)
    {
        // Also the value after an error, so Leave then treats the episode like one with a normal
        // end and hands over ReturnParam.
        var endCode = 0;
        try
        {
            await _storyPlayer.LoadAsync(storyInfoId);
            if (TransitionManager.InAsync() is { } uncovering)
            {
                await uncovering.FirstAsync(LeaveToken);
            }

            GlobalCanvasManager.Instance.Alive()?.InputGuard.Deactivate();
            var config = ConfigDataModel.Get();
            _storyPlayer.SetAutoPlay(config.StoryAutoMode);
            _storyPlayer.SetTextSpeed(_storyConfigAsset.DurationAt(config.StoryTextSpeed));
            _storyMenu.SetConfig(config.StoryAutoMode, config.StoryTextSpeed);

            await _storyPlayer.Play(fromLabel);
            // Play can also return because leaving the scene aborted the player. Throwing here
            // keeps such an episode from being marked as read.
            LeaveToken.ThrowIfCancellationRequested();
            await TransitionManager.FadeOut(0, Color.White).FirstAsync(LeaveToken);
            endCode = _storyPlayer._storyEndCommand;
            // Only end code 0 marks the episode as read. With another code the tutorial story
            // passes its tutorial step, if that is still open, without waiting for the result.
            if (endCode == 0)
            {
                await StoryModel.Get(storyInfoId).Read();
            }
            else if (storyInfoId == GameInstance.TutorialStoryId && TutorialModel.Get(TutorialID.Registlation) is { Passed: false } opening)
            {
                opening.Pass().Forget("Recording the opening story");
            }
        }
        finally
        {
            // When the token is cancelled the scene is already being left, and going home here
            // would start a second change of scene.
            if (!LeaveToken.IsCancellationRequested)
            {
                Leave(endCode);
            }
        }
    }

    protected override void StartMe()
    {
        base.StartMe();

        // While the scene is taken apart, the script's next command would meet missing parts.
        LeaveToken.Register(_storyPlayer.Abort);
        var entry = EntryParam as ZRNStoryPlaySceneEntryParam ?? new();
        _menuButton.SetActive(entry.StoryInfoId != GameInstance.TutorialStoryId);
        UpdateAsync(entry.StoryInfoId, entry.FromLabel).Forget($"The story {entry.StoryInfoId} could not be played");
    }

    private void Leave(int endCode)
    {
        _storyPlayer.Release();
        ConfigDataModel.SaveLocalData();
        // EndCodePlainHome sends null and isTutorialEnd false. With other codes ReturnParam goes
        // along, and the flag is true whenever it is not null.
        var back = endCode == ZRNStoryPlayer.EndCodePlainHome ? null : (EntryParam as ZRNStoryPlaySceneEntryParam)?.ReturnParam;
        GameInstance.Instance!.GotoHomeMenuScene(NeedCheckDownload: false, isTutorialEnd: back != null, back);
    }
}
