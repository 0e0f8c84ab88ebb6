using Tempolane.Engine;

namespace Vay;

/// <summary>A reward of a level; the prime one is locked for other players.</summary>
public sealed class ZRNPlayerLevelUpRewardView : Component
{
    [FromScene] private SceneObject _bgFlameObject;
    [FromScene] private RewardIcon _rewardIcon;
    [FromScene] private UITextPro _rewardCountText;
    [FromScene] private SceneObject _primeLockObject;

    public void Setup(RewardModel rewardModel, bool locked)
    {
        _bgFlameObject.SetActive(!locked);
        _rewardIcon.Setup(rewardModel);
        _rewardCountText.RichText.SetText(rewardModel.Count);
        _primeLockObject.SetActive(locked);
    }
}
