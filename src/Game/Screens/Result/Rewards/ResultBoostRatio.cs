/*
 * Turns boost points into the multipliers on the result's balloons. RateOf looks up the rate of
 * one kind for a number of points; ResultBoostRatio shows that rate for the points spent, and
 * ResultBonusBoostRatio shows how much the bonus points added to it.
 */
using System.Globalization;
using Tempolane.Engine;

namespace Vay;

public sealed partial class ResultSceneController
{
    public enum BoostRateType { Score, Luck, Exp, EventPoint }
}

/// <summary>A balloon that says by how much the spent boost points multiplied something.</summary>
public sealed class ResultBoostRatio : Component
{
    [FromScene] private RichText _boostRatioText;
    [FromScene] private ResultSceneController.BoostRateType _boostRatioType;

    public static float RateOf(ResultSceneController.BoostRateType type, int points) => type switch
    {
        ResultSceneController.BoostRateType.Score => MasterManager.BoostRateMaster.GetScoreRate(points),
        ResultSceneController.BoostRateType.Luck => MasterManager.BoostRateMaster.GetLuckRate(points),
        ResultSceneController.BoostRateType.Exp => MasterManager.BoostRateMaster.GetPlayerExpRate(points),
        ResultSceneController.BoostRateType.EventPoint => MasterManager.BoostRateMaster.GetEventPointRate(points),
        _ => 0,
    };

    public void Setup()
    {
        var rate = RateOf(_boostRatioType, VolatileContext.Instance.ConsumeBoostNum);
        Object.SetActive(true);
        // Below 1 the rate has exactly one decimal, so 0.5 gives ×0.5; from 1 on it is written as
        // short as it goes, so 3 gives ×3 and 1.5 gives ×1.5. The invariant culture keeps the
        // decimal point a dot in every language.
        _boostRatioText.Text = "×" + rate.ToString(rate < 1 ? "f1" : "G", CultureInfo.InvariantCulture);
    }
}

/// <summary>A balloon for the boost points that the server added as a bonus.</summary>
public sealed class ResultBonusBoostRatio : Component
{
    [FromScene] private RichText _bonusCountText;
    [FromScene] private RichText _bonusBoostText;
    [FromScene] private ResultSceneController.BoostRateType _boostRatioType;

    public void Setup()
    {
        if (VolatileContext.Instance.ResultInfo is not { BonusBoostPoint: not 0 } result)
        {
            return;
        }

        // Rates are looked up by total points, so the bonus is the difference of two look-ups: a
        // rate of 2.5 with the bonus points and 2 without them gives 0.5.
        var gain = ResultBoostRatio.RateOf(_boostRatioType, result.UseBoostPoint + result.BonusBoostPoint) - ResultBoostRatio.RateOf(_boostRatioType, result.UseBoostPoint);
        var textId = _boostRatioType == ResultSceneController.BoostRateType.Luck ? "TXT_UI@Result_BalloonDesc03" : "TXT_UI@Result_BalloonDesc01";
        // Rounding drops float noise: 1.3f - 1.1f comes out just under 0.2.
        _bonusBoostText.Text = TextFormat.Of(textId, MathF.Round(gain, 3));
        _bonusCountText.Text = TextFormat.Of("TXT_UI@Result_BalloonDesc02", PlayerController.Player.PlayerInfoUseCase.AutoSongDayCount);
        Object.SetActive(true);
    }
}
