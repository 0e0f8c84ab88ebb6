using R3;
using Tempolane.Engine;
using Vay.Ingame;
using Vay.Network;

namespace Vay;

/// <summary>
/// The end of every live, over its stage: the combo banner, then the score, then home or once more. What a live with others
/// brings is told by the server and shown by further views.
/// </summary>
public sealed partial class ResultSceneController : VaySceneBase, PlatformEvent.IBackKeyHandler
{
    private const double _autoLiveWait = 3.0;
    private const string Music = "BGM_Matching";
    private const string MusicCue = "BGM_Matching_Tornvale";
    private const string Sounds = "SE_RESULT";

    [FromScene] private SceneObject _inputGuard;
    [FromScene] private ResultComboStatusView _comboStatusView;
    [FromScene] private ResultScoreView _scoreView;
    [FromScene] private ResultReceiveFavo _receiveFavoView;
    [FromScene] private UIButton _toNext;
    [FromScene] private UIButton _toRetrySolo;
    [FromScene(Optional = true)] private string _toHomeButtonTextId = "TXT_GEN@UI_Result_ButtonText4";

    private Action? _onTapNext;
    private ResultScoreData? _scoreData;
    private bool _isReady;
    private bool _next3Called;

    public override string SceneKey => SceneKeyDef.Result;

    /// <summary>The live was begun from a room with a number, to which the result leads back.</summary>
    public bool isStartInIdRoom { get; set; }

    public void SetupStartFlag(bool isStartInIdRoom) => this.isStartInIdRoom = isStartInIdRoom;

    /// <summary>Takes over how the live went. It is shown when the way here has been uncovered.</summary>
    public void SetResultScore(ResultScoreData resultScoreData)
    {
        _scoreData = resultScoreData;
        if (_isReady)
        {
            OpenComboStatus();
        }
    }

    public void OnPressBackKey() => _onTapNext?.Invoke();

    protected override void StartMe()
    {
        base.StartMe();
        _inputGuard.SetActive(false);
        InitViews();
        GameInstance.Instance?.MakeEventRewardDict(EventModel.GetCurrent().Id);
        SoundManager.Instance.Alive()?.LoadBank(Sounds);
        Uncover(IngameSettingsAsset.UseAsset?.ResultFadeDuration ?? 1, OnUncovered);
        _toNext.OnAcceptedClickAsObservable().Subscribe(_ => _onTapNext?.Invoke()).AddTo(this);
        _toRetrySolo.OnAcceptedClickAsObservable().Subscribe(_ => ReturnToGame()).AddTo(this);
    }

    protected override void OnDestroy()
    {
        PlatformEvent.RemoveBackKeyHandler(this);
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
        _comboStatusView.OnClosed = StartScoreView;
        _scoreView.OnClosed = () => ReturnToHomeAsync().Forget("The way home from the result");
        if (VolatileContext.Instance is { IsIngameTutorial: true } or { IsIngameTutorialRetry: true } && TutorialModel.Get(TutorialID.Ingame) is { Passed: false } tutorial)
        {
            tutorial.Pass().Forget("The passed introduction");
        }

        _isReady = true;
        if (_scoreData != null)
        {
            OpenComboStatus();
        }
    }

    private void OpenComboStatus() => _comboStatusView.Open(_scoreData switch
    {
        { judgedAllPerfect: true } => ResultComboStatusView.ComboStatus.AllPerfect,
        { judgedFullCombo: true } => ResultComboStatusView.ComboStatus.FullCombo,
        _ => ResultComboStatusView.ComboStatus.None,
    });

    private void StartScoreView()
    {
        if (IsLeaving)
        {
            return;
        }

        var context = VolatileContext.Instance;
        _scoreView.Object.SetActive(true);
        Get<ZRNTutorialIngameResultController>()?.RunIfDueAsync().Forget("The result's tutorial");
        PlatformEvent.PushBackKeyHandler(this);
        _toNext.SetActive(!AutoLiveManager.IsAutoLivePlaying);
        _toNext.SetButtonTextById(_toHomeButtonTextId);
        _toRetrySolo.SetActive((context.isSoloMode || DebugSettingsAsset.IsOffline) && context is { IsFirstDRD: false, IsFirstRMK: false } && !isStartInIdRoom);
        _onTapNext = _scoreView.CloseView;
        _scoreView.SetScoreData(_scoreData!.Value, _receiveFavoView);
        if (AutoLiveManager.IsAutoLivePlaying)
        {
            After(_autoLiveWait, AutoLiveNext3);
        }
    }

    private void AutoLiveNext3()
    {
        if (!_next3Called)
        {
            _next3Called = true;
            _onTapNext?.Invoke();
        }
    }
}
