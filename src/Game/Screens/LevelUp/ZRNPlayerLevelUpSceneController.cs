using System.Globalization;
using ExcelAsset;
using PBCommonObject;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Celebrates a new player level and shows its rewards. Offline no rewards are given, so none are shown.</summary>
public sealed class ZRNPlayerLevelUpSceneController : UIMenuControllerBase
{
    [FromScene] private Animator _animator;
    [FromScene] private Character3DModel _character3DModel;
    [FromScene] private UITextPro _levelValueText;
    [FromScene] private UIButton _closeButton;
    [FromScene] private RectTransform _closeButtonTransform;
    [FromScene] private UIButton _primeInviteButton;
    [FromScene] private RectTransform _primeInviteButtonTransform;
    [FromScene] private RectTransform _window;
    [FromScene] private SceneObject _rewards;
    [FromScene] private SceneObject _nextLevel;
    [FromScene] private RichText _nextLevelText;
    [FromScene] private BarGauge _nextLevelGauge;
    [FromScene] private ZRNPlayerLevelUpRewardView _normalRewardView;
    [FromScene] private ZRNPlayerLevelUpRewardView _primeRewardView;
    [FromScene] private VerticalLayout _levelupMessageLayoutGroup;
    [FromScene] private List<UITextPro> _messageTexts;
    [FromScene] private List<RectTransform> _primeButtonTransforms;
    [FromScene] private List<RectTransform> _closeButtonTransforms;
    [FromScene] private UIImage _primePlusImage;

    /// <summary>Offline there is one line to read at most levels.</summary>
    private const float SpareLines = 70;

    private SceneState _sceneState;

    private static bool HasRewards => !DebugSettingsAsset.IsOffline;

    public void OnOpened()
    {
        _sceneState = SceneState.Opened;
        GlobalCanvasManager.Instance!.InputGuard.Deactivate();
    }

    public void Close()
    {
        _sceneState = SceneState.Closing;
        _animator.Play("Close_L_Fade");
    }

    public void OnClosed()
    {
        _sceneState = SceneState.Closed;
        _character3DModel.Unload();
        _character3DModel.Object.SetActive(false);
        _character3DModel.ClearRenderTexture();
        BackToPreviousScene(dontpop: false, changeInputGuard: false);
    }

    public override void OnPressBackKey()
    {
        if (_sceneState == SceneState.Opened)
        {
            EventSystemUtility.ClickIfUsable(_closeButton);
        }
    }

    protected override void StartMe()
    {
        base.StartMe();
        CommonUIManager.Instance?.HideStageControls();
        StartAsync().Forget("Showing the new level");
    }

    private static List<string> MessageIds(bool isMaxLevel, bool isPrime, bool mergesRewards)
    {
        List<string> merged = mergesRewards ? ["TXT_UI@AccountLevelUP_Desc06"] : [];
        if (isMaxLevel)
        {
            return ["TXT_UI@AccountLevelUP_Desc04", "TXT_UI@AccountLevelUP_Desc05", .. merged];
        }

        return isPrime ? merged : [.. merged, "TXT_UI@AccountLevelUP_Desc03"];
    }

    private static void SetRectTransform(RectTransform target, RectTransform source) => (target.OffsetMin, target.OffsetMax) = (source.OffsetMin, source.OffsetMax);

    [Sample("ZRNPlayerLevelUp")]
    private static async Task Sample(Preview preview)
    {
        var level = preview.Get("level", 12);
        await preview.HomeAsync();
        PlayerInfoModel.Get().Exp = MasterManager.PlayerExpMaster.Records[level].PlayerExp + preview.Get("exp", 60);
        await preview.OverHomeAsync<ZRNPlayerLevelUpSceneController>(new ZRNPlayerLevelUpSceneEntryParam { PlayerLevel = level, AddLevel = preview.Get("gained", 1) });
    }

    private async Task StartAsync()
    {
        _sceneState = SceneState.Invalid;
        try
        {
            var levels = MasterManager.PlayerExpMaster.Records;
            if (EntryParam is not ZRNPlayerLevelUpSceneEntryParam entry || !levels.TryGetValue(entry.PlayerLevel, out var record))
            {
                return;
            }

            var (isPrime, isMaxLevel) = (PrimeOffer.IsPrime, entry.PlayerLevel >= levels.Count);
            await SetupViewAsync(entry, record, isPrime);
            _closeButton.OnAcceptedClickAsObservable(autoGuard: true).Subscribe(_ => Close()).AddTo(this);
            _primePlusImage.Object.SetActive(isPrime);
            _primeInviteButton.SetActive(HasRewards && !isPrime && !isMaxLevel);
            _primeInviteButton.OnAcceptedClickAsObservable(autoGuard: true).Subscribe(_ => PrimeStoreAsync().Forget("Opening the membership page")).AddTo(this);
            SetMessage(MessageIds(isMaxLevel, isPrime, HasRewards && entry.AddLevel > 1));
            Open();
        }
        finally
        {
            // Nothing to show, or a failure: give the home back.
            if (_sceneState == SceneState.Invalid && this.IsAlive())
            {
                After(0, OnClosed);
            }
        }
    }

    /// <summary>What the levels gained bring of one kind. Each level has its own present, and the last one's kind is shown.</summary>
    private static RewardModel SumOf(ZRNPlayerLevelUpSceneEntryParam entry, Func<PlayerExpMasterRecord, (ComIdType Type, int Id, int Count)> present)
    {
        var levels = MasterManager.PlayerExpMaster.Records;
        var (type, id, _) = present(levels[entry.PlayerLevel]);
        var gained = Enumerable.Range(0, Math.Max(1, entry.AddLevel)).Select(back => levels.GetValueOrDefault(entry.PlayerLevel - back)).OfType<PlayerExpMasterRecord>().Select(present);
        return RewardModel.Create(type, id, gained.Where(reward => (reward.Type, reward.Id) == (type, id)).Sum(reward => reward.Count));
    }

    private async Task SetupViewAsync(ZRNPlayerLevelUpSceneEntryParam entry, PlayerExpMasterRecord record, bool isPrime)
    {
        var level = entry.PlayerLevel;
        _levelValueText.RichText.SetText(level);
        _rewards.SetActive(HasRewards);
        ShowWayToNextLevel(level, record);
        _normalRewardView.Setup(SumOf(entry, of => (of.RewardComIdType, of.RewardComId, of.RewardComCount)), locked: false);
        _primeRewardView.Setup(SumOf(entry, of => (of.PrimeRewardComIdType, of.PrimeRewardComId, of.PrimeRewardComCount)), locked: !isPrime);
        _levelupMessageLayoutGroup.Enabled = false;
        await SetCharacter3DModelAsync();
        DestroyToken.ThrowIfCancellationRequested();
        _levelupMessageLayoutGroup.Enabled = true;
    }

    /// <summary>Offline it takes the place of the rewards.</summary>
    private void ShowWayToNextLevel(int level, PlayerExpMasterRecord record)
    {
        var hasNext = MasterManager.PlayerExpMaster.Records.TryGetValue(level + 1, out var next);
        _nextLevel.SetActive(!HasRewards && hasNext);
        if (hasNext)
        {
            var (gained, needed) = (Math.Max(0, PlayerInfoModel.Get().Exp - record.PlayerExp), next!.PlayerExp - record.PlayerExp);
            _nextLevelText.Text = string.Format(CultureInfo.InvariantCulture, MasterManager.GetText("TXT_UI@AccountLevelUP_Next"), level + 1);
            _nextLevelGauge.SetValue(gained, needed);
            _nextLevelGauge.SetRate((float)gained / needed);
        }

        _window.Height -= HasRewards ? 0 : hasNext ? SpareLines : _rewards.Rect.Height;
    }

    private async Task SetCharacter3DModelAsync() => _character3DModel.blinkAct = await _character3DModel.LoadRandomAsync(HeroVoicePattern.SceneType.AccountLevelUp);

    private void SetMessage(List<string> textIds)
    {
        foreach (var (index, line) in _messageTexts.Index())
        {
            line.Text = MasterManager.GetText(textIds.ElementAtOrDefault(index));
            line.Object.SetActive(index < textIds.Count);
        }

        SetButtonPosition(textIds.Count);
    }

    private void SetButtonPosition(int lineCount)
    {
        var place = _primeInviteButton.Object.ActiveSelf && lineCount > 1 ? 1 : 0;
        SetRectTransform(_primeInviteButtonTransform, _primeButtonTransforms[place]);
        SetRectTransform(_closeButtonTransform, _closeButtonTransforms[place]);
    }

    private void Open()
    {
        _sceneState = SceneState.Opening;
        _animator.Play("Open_L_Fade");
        if (_character3DModel.IsLoaded)
        {
            _character3DModel.PlayReaction(HeroVoicePattern.SceneType.AccountLevelUp);
        }

        SoundManager.Instance?.Play("SE_System_AccountLVUP", "SE_SYS");
    }

    private Task PrimeStoreAsync() => PrimeOffer.VisitStoreAsync(DestroyToken);
}
