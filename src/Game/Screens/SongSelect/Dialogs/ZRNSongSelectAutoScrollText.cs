using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A marquee for names: it runs at half speed and pauses again whenever its text changes.</summary>
public sealed class ZRNSongSelectAutoScrollText : UIAutoScrollText
{
    protected override float SpeedFactor => 0.5f;

    protected override void OnWake() => Text.OnTextChangedObservable().Subscribe(_ => ResetScrollPosition()).AddTo(this);
}
