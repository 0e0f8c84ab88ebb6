/*
 * Holds what the login bonus views share: taking the model, showing its reward, skipping the
 * entrance and closing. The screen calls Setup, which stores the model and runs UpdateViewState,
 * where derived views add their own parts. OnEnable connects the button once; its press leads to
 * OnClick, which marks the bonus as shown and has the screen close.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>What the screen needs of a view, whatever its kind of bonus.</summary>
internal interface ILoginBonusView
{
    SceneObject Object { get; }

    void Setup(LoginBonusModel model);

    void OnPressBackKeyMethod();
}

/// <summary>A view of a login bonus: its reward, an OK button and an entrance animation that any press skips.</summary>
public abstract class ZRNLoginBonusViewBase<T> : Component, ILoginBonusView where T : LoginBonusModel
{
    /// <summary>
    /// 30 frames at 60 per second, 0.5 seconds. The 60.0 matters: in whole numbers the division
    /// would give 0.
    /// </summary>
    private const double StampDelaySeconds = 30 / 60.0;

    [FromScene] protected ZRNLoginBonusSceneController _mainScene;
    [FromScene] private RewardItem _getItem;
    [FromScene] private UIButton _button;

    protected LoginBonusModel _model = null!;
    /// <summary>
    /// The same model as _model in the view's own type, or null if it is of another type.
    /// </summary>
    protected T? _loginBonus;

    private Animator? _animator;
    private bool _initialized;

    public virtual void Setup(LoginBonusModel model)
    {
        (_model, _loginBonus) = (model, model as T);
        UpdateViewState();
    }

    public virtual void OnPressBackKeyMethod()
    {
        // The comparison is negated so that a missing animator also lets the click through. At 0.4
        // the entrance still runs and the key does nothing; from 1 on it presses the button.
        if (_initialized && !(_animator?.State().NormalizedTime < 1))
        {
            EventSystemUtility.ClickIfUsable(_button);
        }
    }

    protected virtual void UpdateViewState()
    {
        var reward = _model.Reward ?? RewardModel.Empty;
        _getItem.Setup(reward, isNewLine: true);
        _getItem.Amount!.Text = RewardTexts.NameAndAmount(reward);
    }

    protected virtual void OnClick()
    {
        _model.Showed();
        _mainScene.Character3DModel.Object.SetActive(false);
        _mainScene.StartClose();
    }

    protected void ShowHero() => _mainScene.SetCharacter3DModelAsync().Forget("Showing the greeting hero");

    protected void PlayLoginBonusSe() => After(StampDelaySeconds, ZRNLoginBonusDailyItem.PlayStampSound);

    protected void ShowBackground(UIImage image, ImageAspectRatioFitter fitter, string assetName)
    {
        // Hidden until the image has arrived, so no empty frame shows; the ratio is fitted only
        // then. An empty name leaves it hidden.
        image.Object.SetActive(false);
        if (assetName != "")
        {
            image.LoadImage(assetName, () =>
            {
                image.Object.SetActive(true);
                fitter.UpdateRatio();
            });
        }
    }

    protected override void OnEnable()
    {
        // Enabling can happen repeatedly; a second subscription would run OnClick twice for one
        // press.
        if (_initialized)
        {
            return;
        }

        _initialized = true;
        _animator = Get<Animator>();
        _button.OnAcceptedClickAsObservable().Subscribe(_ => OnClick()).AddTo(this);
        _mainScene.Character3DModel.ClearRenderTexture();
    }

    protected override void OnUpdate()
    {
        if (_animator?.State() is { NormalizedTime: < 1 } state && (Input.Touches.Count > 0 || Input.Events.Any(input => input.Kind == InputKind.PointerDown)))
        {
            // Jumps to the end of the current state, after which the test above no longer holds.
            _animator.Play(state.Hash, 0, normalizedTime: 1);
        }
    }
}
