/*
 * Leads the gacha screen from entry to leaving. StartMe loads the sound banks, takes over the
 * Param, wires the buttons and cards, and starts Process, which loads the staging, fills the
 * result, plays the run and then shows the result. The result's buttons close the screen or draw
 * again, which refills the same _entryParam and runs Process once more. While _processing is true,
 * the result's buttons and cards do not answer.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Plays a draw: the staging in 3D, the cards one by one, then the result, from which the player may draw again.</summary>
public sealed partial class ZRNGachaPerformanceSceneController : UIMenuControllerBase
{
    private static readonly string[] ScreenBanks = ["SE_Gacha", "V_CV_Sample"];

    [FromScene(Optional = true)] private int _rareStarNum = 5;
    [FromScene] private UIButton _tapScreen;
    [FromScene] private ZRNGachaPerformanceCard _cardPerformance;
    [FromScene] private SceneObject _resultRoot;
    [FromScene] private UIButton _resultClose;
    [FromScene] private UIButton _resultRelot;
    [FromScene] private UITextPro _resultCloseText;
    [FromScene] private UITextPro _resultRelotText;

    private readonly Subject<Unit> _onTappedScreen = new();
    private bool _processing;
    private Param _entryParam = new();

    /// <summary>Whether a performance is between its start and its result.</summary>
    public static bool IsStaging => SceneSystem.Instance?.GetExistingScene<ZRNGachaPerformanceSceneController>() is { _resultRoot.ActiveSelf: false };

    private static InputGuard Guard => GlobalCanvasManager.Instance!.InputGuard;

    private static TutorialModel Tutorial => TutorialModel.Get(TutorialID.Gacha);

    private GachaModel Gacha => GachaModel.Get(_entryParam.GachaId);

    public void CloseScene()
    {
        ConfirmNewCards();
        BackToPreviousScene(dontpop: false, changeInputGuard: true);
    }

    /// <summary>The tutorial's redraw is decided by its button only.</summary>
    public override void OnPressBackKey()
    {
        if (_resultRoot.ActiveSelf && (Tutorial.Passed || !Gacha.CheckRelottable()))
        {
            // Pressing the button rather than closing directly keeps the _processing filter and
            // the question about keeping the cards in force.
            EventSystemUtility.ClickIfUsable(_resultClose);
        }
    }

    public override void OnBeforeUnload()
    {
        base.OnBeforeUnload();
        // Needed when the screen goes in the middle of a run, while voices are loaded and sounds
        // are playing.
        StopSounds();
        Array.ForEach(ScreenBanks, bank => SoundManager.Instance.Alive()?.UnloadBank(bank));
    }

    protected override void StartMe()
    {
        base.StartMe();
        // Loaded before the entry is checked, so that the unloading in OnBeforeUnload has its
        // counterpart even when the screen closes at once.
        Array.ForEach(ScreenBanks, bank => SoundManager.Instance!.LoadBank(bank));
        if (EntryParam is not Param entry)
        {
            CloseScene();
            return;
        }

        _entryParam = entry;
        _tapScreen.OnAcceptedClickAsObservable().Subscribe(_onTappedScreen.OnNext).AddTo(this);
        _resultClose.OnAcceptedClickAsObservable().Where(_ => !_processing).Subscribe(_ => OnClickClose()).AddTo(this);
        // Which kind of draw applies is asked at each click, not when the button is wired.
        _resultRelot.OnAcceptedClickAsObservable().Where(_ => !_processing)
            .Subscribe(_ => (Gacha.CheckRelottable() ? RelotteryRelottableGacha() : Relottery()).Forget("Drawing again")).AddTo(this);
        foreach (var (index, card) in _resultCards.Index())
        {
            card.Setup(index, OnTapResultCard);
        }

        _resultCardSingle.Setup(0, OnTapResultCard);
        Messages.Receive<Gpf.SceneUnloadedMessage>()
            .Where(message => message.UnloadedSceneKey == SceneKeyDef.CardDetail && !_processing)
            .Subscribe(_ => CommonUIManager.Instance?.OutgameHeader?.SetActive(false, false, false, false, false)).AddTo(this);
        _cardPerformance.Initialize();
        // For a redrawable gacha the close button keeps the cards and the other one redraws them,
        // so both get other texts.
        if (Gacha.CheckRelottable())
        {
            _resultCloseText.TextId = "TXT_UI@GachaResult_OnceAgain3";
            _resultRelotText.TextId = "TXT_UI@GachaResult_OnceAgain2";
        }

        SetupScaler();
        Process().Forget("The gacha performance");
    }

    protected override void OnDestroy()
    {
        // Catches a run that was cut short; after a finished one the handles are already gone.
        ReleaseHero();
        base.OnDestroy();
    }

    private void OnClickClose()
    {
        // Set before anything is awaited, so a second click is dropped. DecideRelotCardAsync
        // clears it again when the player stays.
        _processing = true;
        if (Gacha.CheckRelottable())
        {
            DecideRelotCardAsync().Forget("Keeping the cards");
        }
        else
        {
            CloseScene();
        }
    }

    private async Task Process()
    {
        _processing = true;
        ShowStaging(true);
        _resultRoot.SetActive(false);
        _directionalController.SetColorIndexController(true);
        Messages.Publish(new SceneHomeMenuVisibleHomeModelMessage(Visible: false));

        var isStaged = await InitializePerformance();
        // Done while the result is still hidden and before the staging plays, so the reward items
        // are received even if the player leaves during the run.
        InitialzieResultCard();
        await ProcessPerformance(isStaged);

        Messages.Publish(new SceneHomeMenuVisibleHomeModelMessage(Visible: true));
        _directionalController.SetColorIndexController(false);
        _resultRoot.SetActive(true);
        // Not awaited, so the run counts as finished while the dialog is still open.
        AnnounceItems();
        _processing = false;
    }
}
