/*
 * Picks the view for a login bonus, shows a greeting hero on request and steers opening and
 * closing. The state runs from Opening in StartMe through Opened and Closing to Closed; OnOpened
 * and OnClosed have to be called for it to get past the two animations. A view calls StartClose
 * when its button is pressed. The back key is passed on only while the state is Opened.
 */
using ExcelAsset;
using PBCommonLogbo;
using Tempolane.Engine;
using LoginBonusType = Vay.LoginBonusModel.LoginBonusType;

namespace Vay;

/// <summary>Shows one login bonus in the view of its kind.</summary>
public sealed partial class ZRNLoginBonusSceneController : UIMenuControllerBase
{
    private const string CloseState = "Close_L_Fade";
    private const HeroVoicePattern.SceneType Greeting = HeroVoicePattern.SceneType.DairyLogin;

    [FromScene] private ZRNLoginBonusNormalView _normalView;
    [FromScene] private ZRNLoginBonusPeriodView _periodView;
    [FromScene] private ZRNLoginBonusSingleView _singleView;
    [FromScene] private ZRNLoginBonusPeriodView _comebackPeriodView;
    [FromScene] private Character3DModel _character3DModel;
    [FromScene] private Animator _animator;
    [FromScene(Optional = true)] private List<CharacterMotionPattern> _characterMotions = [];

    private SceneState _sceneState;

    public Character3DModel Character3DModel => _character3DModel;

    private ILoginBonusView[] Views => [_normalView, _periodView, _singleView, _comebackPeriodView];

    public void Setup(LoginBonusModel model)
    {
        // Hiding all views first leaves just the chosen one active, which OnPressBackKey relies on
        // to find it.
        Array.ForEach(Views, view => view.Object.SetActive(false));
        // The comeback case must stand before the general period case, which would otherwise send
        // it to _periodView. Single, prime and support bonuses fall through to _singleView.
        ILoginBonusView chosen = model switch
        {
            { Type: LoginBonusType.Normal } => _normalView,
            PeriodLoginBonusModel { PeriodType: LogboSerialType.Comeback } => _comebackPeriodView,
            { Type: LoginBonusType.Period } => _periodView,
            _ => _singleView,
        };
        chosen.Object.SetActive(true);
        chosen.Setup(model);
    }

    public void OnOpened()
    {
        _sceneState = SceneState.Opened;
        GlobalCanvasManager.Instance!.InputGuard.Deactivate();
    }

    public void StartClose()
    {
        _sceneState = SceneState.Closing;
        // A close animation already running is not started from the beginning again.
        if (!_animator.State().Is(CloseState))
        {
            _animator.Play(CloseState);
        }
    }

    public void OnClosed()
    {
        _sceneState = SceneState.Closed;
        BackToPreviousScene(dontpop: false, changeInputGuard: false);
    }

    public override void OnPressBackKey()
    {
        if (_sceneState == SceneState.Opened)
        {
            Array.Find(Views, view => view.Object.ActiveSelf)?.OnPressBackKeyMethod();
        }
    }

    public async Task SetCharacter3DModelAsync()
    {
        var hero = _character3DModel;
        // If no hero could be loaded, the screen goes on without motion or voice.
        if (!await hero.LoadRandomAsync(Greeting))
        {
            return;
        }

        hero.blinkAct = true;
        // An entry for this very hero wins over the shared entry 0; with neither, the hero is
        // shown but does not react, even if it has a greeting chain.
        var motions = _characterMotions.Find(entry => entry.HeroInfoId == hero.HeroModel!.Id) ?? _characterMotions.Find(entry => entry.HeroInfoId == 0);
        if (motions == null)
        {
            return;
        }

        // Without a facial component the comparison with null is false, which leads to the random
        // motion.
        if (hero.CharacterFacial?.GetNumReactions(Greeting) > 0)
        {
            hero.PlayReaction(Greeting, 0);
        }
        else
        {
            // Pattern needs at least one entry, since one is picked from it. The voice is started
            // separately here.
            hero.PlayReaction(motions.Pattern[Chance.Shared.Next(motions.Pattern.Count)]);
            hero.PlayVoice(Greeting);
        }
    }

    protected override void StartMe()
    {
        base.StartMe();
        _animator.Play("Open_L_Fade");
        _sceneState = SceneState.Opening;
    }

    /// <summary>The motions that a hero without a greeting chain chooses from. Hero 0 stands for all others.</summary>
    [SceneData]
    public sealed class CharacterMotionPattern
    {
        public int HeroInfoId { get; set; }

        public List<int> Pattern { get; set; } = [];
    }
}
