using LSLiveFinish;
using LSLiveResult;

namespace Tempolane.StandIn;

/// <summary>One player's finished live, as <see cref="EndpointGroup.OnLiveFinished"/> receives it.</summary>
/// <param name="Room">The song, the room id and the other players.</param>
/// <param name="Seat">The player's deck, difficulty and boost points.</param>
/// <param name="Request">Holds the score rank and the replay.</param>
/// <param name="Result">The response that is about to be sent.</param>
public sealed record FinishedLive(LiveRoom Room, LiveSeat Seat, LSWSLiveResultReq Request, LSWSLiveResultResp Result)
{
    public ServerPlayer Player => Seat.Player;

    /// <summary>Score, combo and judgements.</summary>
    public LSWSLiveFinishReq Score => Seat.Finish!;
}
