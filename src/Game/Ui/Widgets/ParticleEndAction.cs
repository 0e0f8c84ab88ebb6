using Tempolane.Engine;

namespace Vay;

/// <summary>Runs an action once: when the particles of its object have ended, or when it is switched off.</summary>
public sealed class ParticleEndAction : Component
{
    private Action? _nextAction;
    private bool _isEnd;

    public void SetAction(Action? action) => _nextAction = action;

    public void PlayAction()
    {
        if (!_isEnd)
        {
            _isEnd = true;
            _nextAction?.Invoke();
        }
    }

    protected override void OnWake() => Get<ParticleSystem>()?.Finished += PlayAction;

    protected override void OnDisable() => PlayAction();
}
