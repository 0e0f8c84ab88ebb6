/*
 * Adds particle effects to a reward item, each started by a separate call, and writes its amount
 * behind the translated times sign.
 */
using System.Globalization;
using Tempolane.Engine;

namespace Vay;

/// <summary>A ranking reward that appears with a burst of light.</summary>
public sealed class EventRankingRewardItemCell : RewardItem
{
    [FromScene] private ParticleSystem _particleReward;
    [FromScene] private ParticleSystem _particleHaloGold;
    [FromScene] private ParticleSystem _particleHaloSlver;

    /// <summary>
    /// Digits are written without grouping, so 1500 stays 1500. A cell with no amount label is
    /// skipped.
    /// </summary>
    public override void SetAmount(int amount) => Amount?.Text = MasterManager.GetText("TXT_UI@General_Times") + amount.ToString(CultureInfo.InvariantCulture);

    public void PlayParticleReward()
    {
        // Activated before Play, because particles on an inactive object wouldn't show.
        _particleReward.Object.SetActive(true);
        _particleReward.Play();
    }

    public void PlayParticleHaloGold() => _particleHaloGold.Play();

    public void PlayParticleHaloSlver() => _particleHaloSlver.Play();
}
