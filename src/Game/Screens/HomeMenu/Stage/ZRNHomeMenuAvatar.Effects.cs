/*
 * Plays the entry and exit of an avatar, either with particles and timed steps or at once. All
 * four operations go through CancelEffect first, which ends the running effect's token and clears
 * both playing flags. IsUsing tells whether the slot is taken, and it changes at the start of an
 * operation, not at the end of its effect.
 */
using Tempolane.Engine;

namespace Vay;

// Appearing and leaving. Each operation cancels the running effect, so the last call wins.
public sealed partial class ZRNHomeMenuAvatar
{
    public const int LoginEffectTime = 800;
    public const int LogoutEffectTime = 800;

    [FromScene] private List<SceneObject> _avatarLinkObjs;
    [FromScene] private ParticleSystem _onEffect;
    [FromScene] private ParticleSystem _offEffect;

    private CancellationTokenSource? _effectCts;
    private bool _isPlayingLoginEffect;
    private bool _isPlayingLogoutEffect;

    /// <summary>The slot shows somebody. It is free from the start of the logout effect.</summary>
    public bool IsUsing { get; private set; }

    public bool IsPlayingAnyInOutEffect => _isPlayingLoginEffect || _isPlayingLogoutEffect;

    public async Task ShowWithEffectAsync()
    {
        var token = BeginEffect(_onEffect);
        Occupy();
        _animation.Enabled = false;
        SetBodyActive(false);
        _isPlayingLoginEffect = true;
        _onEffect.Play();
        // Nothing checks the token afterwards, so the steps below rely on a cancelled wait
        // throwing. Otherwise an old login could show a body that a later call has hidden.
        await Wait.Milliseconds(LoginEffectTime, token);
        SetBodyActive(true);
        _animation.Enabled = true;
        _isPlayingLoginEffect = false;
    }

    public async Task HideWithEffectAsync()
    {
        var token = BeginEffect(_offEffect);
        IsUsing = false;
        _isPlayingLogoutEffect = true;
        _offEffect.Play();
        // The body goes after 800 ms and the whole object only after 1600 ms, which leaves the
        // particles time to finish. HideImmediately then clears the playing flag.
        await Wait.Milliseconds(LogoutEffectTime, token);
        SetBodyActive(false);
        _frame.SetEmpty();
        await Wait.Milliseconds(LogoutEffectTime, token);
        HideImmediately();
    }

    public void ShowImmediately()
    {
        CancelEffect();
        Occupy();
        SetBodyActive(true);
        _animation.Enabled = true;
    }

    public void HideImmediately()
    {
        CancelEffect();
        _animation.Enabled = false;
        SetBodyActive(false);
        Object.SetActive(false);
        _frame.SetEmpty();
        IsUsing = false;

        // An empty slot costs no drawing.
        _animation.Rest(_avatar.Controller);
    }

    private void Occupy()
    {
        IsUsing = true;
        Object.SetActive(true);
        _animation.ResetPosition();
    }

    private void SetBodyActive(bool isActive)
    {
        _avatarObject.SetActive(isActive);
        _avatarLinkObjs.ForEach(linked => linked.SetActive(isActive));
        // The bubble belongs to the body and must not stay behind without it. Showing the body
        // does not bring it back.
        if (!isActive)
        {
            CloseChatWindow();
        }
    }

    private CancellationToken BeginEffect(ParticleSystem effect)
    {
        // Clears the playing flags too, so callers set their own flag only after this method.
        CancelEffect();
        effect.Object.SetActive(true);
        return (_effectCts = new CancellationTokenSource()).Token;
    }

    private void CancelEffect()
    {
        _effectCts?.Cancel();
        _effectCts?.Dispose();
        _effectCts = null;
        _isPlayingLoginEffect = _isPlayingLogoutEffect = false;
    }
}
