using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The panel that announces the reward of a hero mission.</summary>
public sealed class ZRNHeroInformationReceiveRewardView : Component
{
    [FromScene] private UIButton _button;

    public void Initialize()
    {
        Object.SetActive(false);
        _button.OnAcceptedClickAsObservable().Subscribe(_ => Object.SetActive(false)).AddTo(this);
    }

    public void Open() => Object.SetActive(true);
}
