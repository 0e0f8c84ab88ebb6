using Tempolane.Engine;
using Vay.Utils;

namespace Vay;

/// <summary>Prepares the icons of an event's point rewards, so that the result screen shows them at once.</summary>
/// <param name="template">One icon.</param>
/// <param name="parent">Keeps the copies alive across screens.</param>
internal sealed class EventRewardIcons(SceneObject template, Transform parent)
{
    /// <summary>By reward.</summary>
    public Dictionary<(PBCommonObject.ComIdType Type, int Id, int Costume), UIImage> Icons { get; private set; } = [];

    /// <summary>Prepares the icons of an event's point rewards; those of an earlier event are destroyed.</summary>
    public void Make(int eventId)
    {
        if (eventId == 0)
        {
            return;
        }

        foreach (var old in Icons.Values)
        {
            old.Alive()?.Object.Destroy();
        }

        Icons = [];
        foreach (var reward in MasterManager.EventPointRewardMaster.Records.GetValueOrDefault(eventId)?.Values ?? [])
        {
            var icon = template.Copy(parent).Get<UIImage>()!;
            var key = RewardUtils.KeyOf(reward.RewardComIdType1, reward.RewardComId1, reward.RewardComCount1);
            if (Icons.Remove(key, out var replaced))
            {
                replaced.Object.Destroy();
            }

            Icons[key] = icon;
            RewardUtils.SetRewardImage(icon, reward.RewardComIdType1, reward.RewardComId1, reward.RewardComCount1);
        }
    }
}
