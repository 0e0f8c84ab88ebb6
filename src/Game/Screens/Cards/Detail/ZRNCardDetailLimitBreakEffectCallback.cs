using Tempolane.Engine;

namespace Vay;

/// <summary>Lies on the limit break's particles and lets the view announce a new costume when they have faded.</summary>
public sealed class ZRNCardDetailLimitBreakEffectCallback : Component
{
    [FromScene] private ZRNCardDetailMainView _cardDetailMainView;

    protected override void OnWake() => Get<ParticleSystem>()?.Finished += () => _cardDetailMainView.OpenCostumeGetDialog().Forget("Announcing a costume");
}
