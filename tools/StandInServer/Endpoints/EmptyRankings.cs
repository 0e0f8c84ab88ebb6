using PBAApiScoreRankingHighScore;

namespace Tempolane.StandIn;

/// <summary>The data copy reads both ranking histories. They are empty unless another group keeps rankings.</summary>
public sealed class EmptyRankings : EndpointGroup
{
    internal override bool IsFallback => true;

    public PBAApiScoreRankingHighScoreResp HighScores(PBAApiScoreRankingHighScoreReq request) => new() { ScoreRankingHighScoreResult = ScoreRankingHighScoreResult.Success };
}
