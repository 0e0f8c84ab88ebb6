using Tempolane.Engine;

namespace Vay;

/// <summary>Lets an animation or a control play a cue.</summary>
public sealed class PlaySoundCaller : Component
{
    public void PlaySound(string cueId) => SoundManager.Instance.Alive()?.PlayByCueId(cueId);
}
