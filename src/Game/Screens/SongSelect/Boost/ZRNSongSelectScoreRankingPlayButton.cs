namespace Vay;

/// <summary>What a ranking challenge costs.</summary>
public sealed class ZRNSongSelectScoreRankingPlayButton : BoostCostDisplay
{
    protected override int Cost => ScoreRankingEventModel.GetCurrent().UseBB;
}
