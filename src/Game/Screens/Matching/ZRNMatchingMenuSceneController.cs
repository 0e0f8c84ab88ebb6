/*
 * Leads from the opening of the overlay to the decided difficulty. StartMe connects the difficulty
 * selection to DifficultySelected and hands ForceDecide to the count-down, so the button and the
 * expired time end in the same method. That method clears the view, turns to the other players if
 * the live is matched, and then calls OnDifficultySelected. Meanwhile the owner of the screen uses
 * the public methods to set the status line, the input guard and whether the decide button works.
 * IsMatched separates the two ways of playing throughout.
 */
using R3;
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay;

/// <summary>
/// Lies over the waiting stage until the song begins: shows song and deck, and lets the player choose the difficulty.
/// Played together it counts down and tells how far the gathering of players is.
/// </summary>
public sealed partial class ZRNMatchingMenuSceneController : VaySceneBase, PlatformEvent.IBackKeyHandler
{
    [FromScene] private SceneObject _timerBase;
    [FromScene] private UIText _timerText;
    [FromScene] private ZRNMatchingMenuDifficultySelect _difficultySelect;
    [FromScene] private ZRNMatchingMenuSongInfo _songInfo;
    [FromScene] private UIImage _songAttributeIconImage;
    [FromScene] private SceneObject _inputGuard;
    [FromScene] private UIText _statusText;
    [FromScene] private Animator _inGameNoteArea;
    [FromScene(Optional = true)] private Camera? _camera;
    [FromScene] private Animator _matchingUIAnim;
    [FromScene] private UIImage _UpAreaIconImage;
    [FromScene] private UIImage _DownAreaIconImgae;
    [FromScene] private SceneObject _is2D;
    [FromScene] private SceneObject _is3D;
    [FromScene(Optional = true)] private SceneObject? _scoreRankingJoinObject;
    [FromScene] private SceneObject _deckDataObject;

    [FromScene(Optional = true)] private UIButton? _backButton;

    /// <summary>Darkens the stage while there is something to read.</summary>
    [FromScene(Optional = true)] private SceneObject? _shade;

    public override string SceneKey => SceneKeyDef.Matching;

    /// <summary>The live goes on when the difficulty is decided.</summary>
    public Action? OnDifficultySelected { get; set; }

    /// <summary>The hint about upper and lower notes takes the place of the display's own line.</summary>
    public Action? OnDisplayUpDownTapArea { get; set; }

    /// <summary>Moves the players off with its trigger "Out".</summary>
    public Animator MatchingUIAnim => _matchingUIAnim;

    /// <summary>Played with others, who are not kept waiting.</summary>
    private static bool IsMatched => VolatileContext.Instance is { isSoloMode: false, IsScoreRankingMode: false } && !DebugSettingsAsset.IsOffline;

    /// <summary>
    /// Keeps the decide button off until SetSoloMode is called, so that nobody can decide before
    /// then.
    /// </summary>
    public void SetSoloModeBeforeStageLoad()
    {
        _timerBase.SetActive(false);
        _statusText.Text = "";
        _difficultySelect.SetButtonEnable(false);
    }

    public void SetSoloMode() => _difficultySelect.SetButtonEnable(true);

    /// <summary>
    /// The button stays disabled for either value of the argument; only ApplyMatchingViewStatus and
    /// SetSoloMode enable it.
    /// </summary>
    public void ApplyWaitingViewStatus(bool on) => ShowStatus(on, "TXT_UI@Matching_Waiting", canDecide: false);

    public void ApplyMatchingViewStatus() => ShowStatus(isGuarded: false, "TXT_UI@Matching_MatchingNow", canDecide: true);

    public void ActivateInputGuard(bool on) => _inputGuard.SetActive(on);

    /// <summary>
    /// Has no effect once the difficulty is decided, since Decide returns early then.
    /// </summary>
    public void ForceDecide() => _difficultySelect.Decide();

    /// <summary>Somebody who plays alone may still choose another song.</summary>
    public void OnPressBackKey()
    {
        if (!IsMatched && !_difficultySelect.IsDifficultySelected && GameInstance.Instance is { } game)
        {
            // Removed before leaving, so that a second press of the back key does not start the
            // way home again.
            PlatformEvent.RemoveBackKeyHandler(this);
            game.ReturnSongSelect = true;
            game.GotoHomeMenuScene(NeedCheckDownload: false, isTutorialEnd: false);
        }
    }

    public void CloseScene()
    {
        // Looks the overlay up by its key and does nothing if the scene system or the scene is
        // already gone. The unloading is not waited for.
        if (SceneSystem.Instance.Alive() is { } system && system.GetExistingScene(SceneKey) is { } overlay)
        {
            system.UnloadSubScene(overlay).Subscribe();
        }
    }

    protected override void StartMe()
    {
        base.StartMe();
        ReadWaitTimes();
        var context = VolatileContext.Instance;
        _difficultySelect.OnDecided = DifficultySelected;
        _timerBase.SetActive(IsMatched);
        _statusText.Text = "";
        // Marks the choice as open for OnUpdate, which calls this action when the count-down
        // reaches zero.
        _onTimerEnd = ForceDecide;
        _inputGuard.SetActive(false);
        ShowAttribute(context.SelectedSongInfoId);
        if (AutoLiveManager.IsAutoLivePlaying)
        {
            AutoLiveManager.Instance!.SendCommentAtMatching();
        }

        _inGameNoteArea.Object.SetActive(false);
        _is2D.SetActive(context.Is2DMode);
        _is3D.SetActive(!context.Is2DMode);
        PlatformEvent.PushBackKeyHandler(this);
        // In matched play the button is hidden, in line with OnPressBackKey, which refuses to
        // leave there.
        _backButton?.SetActive(!IsMatched);
        _backButton?.OnAcceptedClickAsObservable().Subscribe(_ => OnPressBackKey()).AddTo(this);
        _scoreRankingJoinObject?.SetActive(context.IsScoreRankingMode);
        _deckDataObject.SetActive(!context.IsScoreRankingMode);
        // The difficulty selection closes itself in these modes without reporting a decision, so
        // DifficultySelected does not come by that way and the view is cleared here.
        if (AutoLiveManager.IsAutoLivePlaying || context.IsWatchMode)
        {
            ClearView();
        }
    }

    protected override void OnDestroy()
    {
        // Needed for a screen that goes away before a decision, as ClearView has not removed the
        // handler then.
        PlatformEvent.RemoveBackKeyHandler(this);
        ZRNAvatarManager.Existing?.ClearAvatarObjectsForUI();
    }

    private void ShowAttribute(int songId)
    {
        var icon = _songAttributeIconImage;
        // Hidden until the new image has loaded, so that the icon's previous content is not seen.
        icon.Object.SetActive(false);
        icon.LoadImage(AttributeColorModel.Get(SongModel.Get(songId).AttributeColorId).IconImageAsset, () => icon.Object.SetActive(true));
    }

    private void ShowStatus(bool isGuarded, string textId, bool canDecide)
    {
        _inputGuard.SetActive(isGuarded);
        _statusText.TextId = textId;
        _difficultySelect.SetButtonEnable(canDecide);
    }

    /// <summary>Without a choice to make, nothing covers the stage or takes the back key.</summary>
    private void ClearView()
    {
        PlatformEvent.RemoveBackKeyHandler(this);
        _songInfo.Object.SetActive(false);
        _deckDataObject.SetActive(false);
        _scoreRankingJoinObject?.SetActive(false);
        _shade?.SetActive(false);
    }

    private void DifficultySelected()
    {
        ClearView();
        // Under any other main scene the work ends with the cleared view, and OnDifficultySelected
        // is not called.
        if (SceneSystem.Instance.Alive()?.CurrentMainScene is not IngameNormalStageController live)
        {
            return;
        }

        // False in matched play, and also for a lone player whose settings hide the avatars in the
        // live; the latter gets no hint about the tap areas either.
        var isAlone = !IsMatched && PlayerController.Player.DebugGameConfigUseCase.Model is { ShowIngameAvatars: true };
        if (isAlone)
        {
            DisplayUpDownTapArea();
            live.UIController.HideMatchingUI();
        }

        live.UIController.SetAvatarVisible(isAlone);
        // Tells OnUpdate that the decision is made. Without this, a press of the button before
        // time ran out would leave the forced decision pending and the waiting phase would not
        // begin.
        _onTimerEnd = null;
        if (IsMatched)
        {
            ShowPlayers();
        }

        if (_camera != null)
        {
            _camera.Depth = 0;
        }

        // Comes last, when the view, avatars and player panels are already in their new state.
        OnDifficultySelected?.Invoke();
    }

    /// <summary>Reminds the player that notes now have an upper and a lower side.</summary>
    private void DisplayUpDownTapArea()
    {
        // A chart without sides needs no reminder, and the note area stays hidden as StartMe left
        // it.
        if (!VolatileContext.Instance.Terms.HasSides)
        {
            return;
        }

        var notes = _difficultySelect.NoteSprites;
        _UpAreaIconImage.Sprite = notes.UpTapNoteSprite;
        _DownAreaIconImgae.Sprite = notes.DownTapNoteSprite;
        _inGameNoteArea.Object.SetActive(true);
        OnDisplayUpDownTapArea?.Invoke();
    }
}
