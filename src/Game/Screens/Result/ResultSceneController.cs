using R3;
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay;

/// <summary>
/// The end of every live, over its stage: the combo banner, then the score, then home or once more. What a live with others
/// brings is told by the server and shown by further views.
/// </summary>
public sealed partial class ResultSceneController : VaySceneBase, PlatformEvent.IBackKeyHandler
{
    private const string Music = "BGM_Matching";
    private const string MusicCue = "BGM_Matching_Tornvale";
    private const string Sounds = "SE_RESULT";

    [FromScene] private InputGuard _inputGuard;
    [FromScene] private ResultComboStatusView _comboStatusView;
    [FromScene] private ResultScoreView _scoreView;
    [FromScene] private ResultReceiveFavo _receiveFavoView;
    [FromScene] private UIButton _toNext;
    [FromScene] private UIButton _toRetry;
    [FromScene] private UIButton _toRetrySolo;

    private Action? _onTapNext;
    private ResultScoreData? _scoreData;
    private bool _isReady;

    public override string SceneKey => SceneKeyDef.Result;

    /// <summary>The live was begun from a room with a number, to which the result leads back.</summary>
    public bool isStartInIdRoom { get; set; }

    public void SetupStartFlag(bool isStartInIdRoom) => this.isStartInIdRoom = isStartInIdRoom;

    /// <summary>Takes over how the live went. It is shown when the way here has been uncovered.</summary>
    public void SetResultScore(ResultScoreData resultScoreData)
    {
        _scoreData = resultScoreData;
        _scoreView.ShowHero();
        if (_isReady)
        {
            OpenComboStatus();
        }
    }

    /// <summary>Not while a retry is being matched: its boost points are spent by then.</summary>
    public void OnPressBackKey()
    {
        if (!_inputGuard.IsActive)
        {
            _onTapNext?.Invoke();
        }
    }

    protected override void StartMe()
    {
        base.StartMe();
        _inputGuard.Deactivate();
        InitViews();
        JoinRoomTraffic();
        GameInstance.Instance?.MakeEventRewardDict(EventModel.GetCurrent().Id);
        SoundManager.Instance.Alive()?.LoadBank(Sounds);
        Uncover(IngameSettingsAsset.UseAsset?.ResultFadeDuration ?? 1, OnUncovered);
        _toNext.OnAcceptedClickAsObservable().Subscribe(_ => _onTapNext?.Invoke()).AddTo(this);
        _toRetry.OnAcceptedClickAsObservable().Subscribe(_ => RetryGameAsync().Forget("Playing again")).AddTo(this);
        _toRetrySolo.OnAcceptedClickAsObservable().Subscribe(_ => ReturnToGame()).AddTo(this);
    }

    protected override void OnDestroy()
    {
        PlatformEvent.RemoveBackKeyHandler(this);
        LeaveRoomTraffic();
        SoundManager.Instance.Alive()?.UnloadBank(Sounds);
    }

    private void InitViews()
    {
        _comboStatusView.Object.SetActive(false);
        _scoreView.Object.SetActive(false);
        _toNext.SetActive(false);
        _toRetrySolo.SetActive(false);
        BgmManager.Instance.Alive()?.LoadBankAndPlayBgm(Music, MusicCue, isStream: true, unloadBanks: true);
        if (SceneSystem.Instance.Alive()?.CurrentMainScene is IngameNormalStageController live)
        {
            live.UIController.SetAvatarVisible(false);
            foreach (var avatar in live.Avatars)
            {
                avatar.Object.SetActive(false);
            }
        }
    }

    /// <summary>The views are chained before the first one opens, which may close at once.</summary>
    private void OnUncovered()
    {
        ChainViews();
        if (IsTutorial)
        {
            // Whoever closes the game here has played the song, and is not asked to play it again.
            TutorialModel.Get(VolatileContext.Instance.IsFirstRMK ? TutorialID.Live : TutorialID.Ingame).Pass().Forget("The passed introduction");
        }

        _isReady = true;
        if (_scoreData != null)
        {
            OpenComboStatus();
        }
    }

    private void OpenComboStatus() => _comboStatusView.Open(_scoreData switch
    {
        { IsAllPerfect: true } => ResultComboStatusView.ComboStatus.AllPerfect,
        { IsFullCombo: true } => ResultComboStatusView.ComboStatus.FullCombo,
        _ => ResultComboStatusView.ComboStatus.None,
    });
}
