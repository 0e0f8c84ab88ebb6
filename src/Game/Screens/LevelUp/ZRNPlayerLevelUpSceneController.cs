/*
 * Shows the new level with a hero model, messages and either the rewards or, offline, a gauge
 * towards the next level. StartMe launches StartAsync, which checks the entry parameter against
 * the experience table, builds the view, connects the buttons and plays the opening animation. The
 * phases are kept in _sceneState: OnOpened and OnClosed mark the end of the opening and the
 * closing, and the back key works only between them. If the setup ends before Open is reached,
 * StartAsync goes to OnClosed itself, so that the player is not left on an empty screen.
 */
using System.Numerics;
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
    /// <summary>
    /// Switched off while the hero loads and on again afterwards, just before the messages are set.
    /// </summary>
    [FromScene] private VerticalLayout _levelupMessageLayoutGroup;
    [FromScene] private List<UITextPro> _messageTexts;
    /// <summary>
    /// Holds two places for the button, chosen by SetButtonPosition: index 0 is the normal one,
    /// index 1 is for two or more message lines above a visible invite button. The list for the
    /// close button uses the same indexes.
    /// </summary>
    [FromScene] private List<RectTransform> _primeButtonTransforms;
    [FromScene] private List<RectTransform> _closeButtonTransforms;
    [FromScene] private UIImage _primePlusImage;

    /// <summary>Offline there is one line to read at most levels.</summary>
    private const float SpareLines = 110;

    /// <summary>
    /// Stays Invalid until Open runs, which is how StartAsync notices at its end that nothing was
    /// shown.
    /// </summary>
    private SceneState _sceneState;

    private static bool HasRewards => !DebugSettingsAsset.IsOffline;

    /// <summary>
    /// Gives the input back. From here on OnPressBackKey reacts too, since it asks for the Opened
    /// state.
    /// </summary>
    public void OnOpened()
    {
        _sceneState = SceneState.Opened;
        GlobalCanvasManager.Instance!.InputGuard.Deactivate();
    }

    /// <summary>
    /// Only starts the animation. Unloading the hero and going back are left to OnClosed.
    /// </summary>
    public void Close()
    {
        _sceneState = SceneState.Closing;
        _animator.Play("Close_L_Fade");
    }

    /// <summary>
    /// Also reached from StartAsync without any opening, possibly before a hero was loaded. The
    /// model and its texture are released before the scene is left.
    /// </summary>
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
            // Goes through the button, so that the key closes the screen only when a click could.
            EventSystemUtility.ClickIfUsable(_closeButton);
        }
    }

    protected override void StartMe()
    {
        base.StartMe();
        StartAsync().Forget("Showing the new level");
    }

    /// <summary>
    /// Two levels gained without prime, below the highest level, give Desc06 and Desc03. One level
    /// with prime gives an empty list and so no line at all, and the highest level gives Desc04 and
    /// Desc05, plus Desc06 if rewards were merged.
    /// </summary>
    private static List<string> MessageIds(bool isMaxLevel, bool isPrime, bool mergesRewards)
    {
        List<string> merged = mergesRewards ? ["TXT_UI@AccountLevelUP_Desc06"] : [];
        if (isMaxLevel)
        {
            return ["TXT_UI@AccountLevelUP_Desc04", "TXT_UI@AccountLevelUP_Desc05", .. merged];
        }

        return isPrime ? merged : [.. merged, "TXT_UI@AccountLevelUP_Desc03"];
    }

    /// <summary>
    /// Copies the offsets only. Anchors and pivot of the target stay as they are, so source and
    /// target need the same ones to end up in the same place.
    /// </summary>
    private static void SetRectTransform(RectTransform target, RectTransform source) => (target.OffsetMin, target.OffsetMax) = (source.OffsetMin, source.OffsetMax);

    [Sample("ZRNPlayerLevelUp")]
    private static async Task Sample(Preview preview)
    {
        var level = preview.Get("level", 12);
        await preview.HomeAsync();
        // The experience is set a little past the threshold of the level, so that the gauge shows
        // some progress.
        PlayerInfoModel.Get().Exp = MasterManager.PlayerExpMaster.Records[level].PlayerExp + preview.Get("exp", 60);
        await preview.OverHomeAsync<ZRNPlayerLevelUpSceneController>(new ZRNPlayerLevelUpSceneEntryParam { PlayerLevel = level, AddLevel = preview.Get("gained", 1) });
    }

    private async Task StartAsync()
    {
        _sceneState = SceneState.Invalid;
        try
        {
            var levels = MasterManager.PlayerExpMaster.Records;
            // A different parameter or a level that the table lacks ends here with the state still
            // Invalid, and the finally block then leads back.
            if (EntryParam is not ZRNPlayerLevelUpSceneEntryParam entry || !levels.TryGetValue(entry.PlayerLevel, out var record))
            {
                return;
            }

            // The number of records serves as the highest level: with 100 records, level 100
            // counts as the highest and 99 does not.
            var (isPrime, isMaxLevel) = (PrimeOffer.IsPrime, entry.PlayerLevel >= levels.Count);
            await SetupViewAsync(entry, record, isPrime);
            _closeButton.OnAcceptedClickAsObservable(autoGuard: true).Subscribe(_ => Close()).AddTo(this);
            _primePlusImage.Object.SetActive(isPrime);
            // Has to come before SetMessage, because SetButtonPosition looks at whether this
            // button is active.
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

    /// <summary>What the levels gained bring together, one reward of each kind. Each level has its own present; the last one's comes first.</summary>
    private static IEnumerable<RewardModel> Presents(ZRNPlayerLevelUpSceneEntryParam entry, Func<PlayerExpMasterRecord, (ComIdType Type, int Id, int Count)> present) =>
        Enumerable.Range(0, Math.Max(1, entry.AddLevel))
            .Select(back => MasterManager.PlayerExpMaster.Records.GetValueOrDefault(entry.PlayerLevel - back))
            .OfType<PlayerExpMasterRecord>().Select(present)
            .GroupBy(reward => (reward.Type, reward.Id), (kind, rewards) => RewardModel.Create(kind.Type, kind.Id, rewards.Sum(reward => reward.Count)));

    /// <summary>Shows the first reward in the view that the scene has, and each further one in a copy beside it.</summary>
    private static void ShowPresents(ZRNPlayerLevelUpRewardView view, IEnumerable<RewardModel> rewards, bool locked)
    {
        // Never empty: the first record that Presents looks up is the one of the entry's own
        // level, which StartAsync has found in the table already.
        var all = rewards.ToList();
        // Each copy is put directly behind the first view, so they are made from last to first.
        // For rewards A, B and C, C is placed first and B then goes before it, which gives A, B,
        // C.
        foreach (var further in all.Skip(1).Reverse())
        {
            var copy = view.Object.Copy(view.Transform.Parent).Get<ZRNPlayerLevelUpRewardView>()!;
            copy.Transform.SiblingIndex = view.Transform.SiblingIndex + 1;
            copy.Setup(further, locked);
        }

        view.Setup(all[0], locked);
    }

    /// <summary>More than two presents share the row's width, and more than four need smaller pictures, as after a long run of automatic lives.</summary>
    private void FitPresents()
    {
        // Counts the normal and the prime presents together, copies included, so it must run after
        // both calls of ShowPresents. Three presents stretch at full size, while eight are scaled
        // to 4 / 8 = 0.5.
        var sizes = _rewards.GetAllInChildren<LayoutElement>();
        sizes.ForEach(size => size.StretchWidth = sizes.Count > 2 ? 1 : 0);
        _rewards.GetAllInChildren<RewardIcon>().ForEach(icon => icon.Transform.LocalScale = new Vector3(Math.Min(1, 4f / sizes.Count)));
    }

    private async Task SetupViewAsync(ZRNPlayerLevelUpSceneEntryParam entry, PlayerExpMasterRecord record, bool isPrime)
    {
        var level = entry.PlayerLevel;
        _levelValueText.RichText.SetText(level);
        _rewards.SetActive(HasRewards);
        ShowWayToNextLevel(level, record);
        // For level 12 with three levels gained, the records of 12, 11 and 10 are read, and counts
        // of the same type and id are added up. The prime row covers the same levels.
        ShowPresents(_normalRewardView, Presents(entry, of => (of.RewardComIdType, of.RewardComId, of.RewardComCount)), locked: false);
        ShowPresents(_primeRewardView, Presents(entry, of => (of.PrimeRewardComIdType, of.PrimeRewardComId, of.PrimeRewardComCount)), locked: !isPrime);
        FitPresents();
        _levelupMessageLayoutGroup.Enabled = false;
        await SetCharacter3DModelAsync();
        // The screen may be gone after the loading. Throwing here keeps the rest of the setup from
        // touching it, and the finally block then does nothing because the screen is no longer
        // alive.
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
            // With thresholds of 1000 and 1500 and 1060 points, 60 of 500 are gained and the rate
            // is 0.12. Experience below the level's threshold counts as 0, and the cast below
            // keeps the division from dropping the fraction.
            var (gained, needed) = (Math.Max(0, PlayerInfoModel.Get().Exp - record.PlayerExp), next!.PlayerExp - record.PlayerExp);
            _nextLevelText.Text = TextFormat.Of("TXT_UI@AccountLevelUP_Next", level + 1);
            _nextLevelGauge.SetValue(gained, needed);
            _nextLevelGauge.SetRate((float)gained / needed);
        }

        // With rewards the height stays. Offline the window loses SpareLines while there is a next
        // level; at the highest level neither block is shown, so it loses the whole height of the
        // rewards.
        _window.Height -= HasRewards ? 0 : hasNext ? SpareLines : _rewards.Rect.Height;
    }

    private async Task SetCharacter3DModelAsync() => _character3DModel.blinkAct = await _character3DModel.LoadRandomAsync(HeroVoicePattern.SceneType.AccountLevelUp);

    private void SetMessage(List<string> textIds)
    {
        // Goes through the lines of the scene, not the ids: a line without an id is hidden, and
        // ids beyond the last line are not shown.
        foreach (var (index, line) in _messageTexts.Index())
        {
            line.Text = MasterManager.GetText(textIds.ElementAtOrDefault(index));
            line.Object.SetActive(index < textIds.Count);
        }

        SetButtonPosition(textIds.Count);
    }

    private void SetButtonPosition(int lineCount)
    {
        // Two lines with the invite button visible give 1. At the highest level the button is
        // hidden, so the place is 0 even with two or three lines.
        var place = _primeInviteButton.Object.ActiveSelf && lineCount > 1 ? 1 : 0;
        SetRectTransform(_primeInviteButtonTransform, _primeButtonTransforms[place]);
        SetRectTransform(_closeButtonTransform, _closeButtonTransforms[place]);
    }

    /// <summary>
    /// Leaving the Invalid state tells StartAsync that the screen is shown. The hero reacts only if
    /// a model was loaded; the screen opens without one as well.
    /// </summary>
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

    private async Task PrimeStoreAsync()
    {
        await PrimeOffer.VisitStoreAsync(DestroyToken);
        // The player may have joined during the visit, so the membership is asked again here and
        // not taken from the value read at the start.
        _primeInviteButton.SetActive(!PrimeOffer.IsPrime);
    }
}
