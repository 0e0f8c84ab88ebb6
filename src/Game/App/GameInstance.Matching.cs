using LSCommon;

namespace Vay;

// The matching of a multiplayer live, as other classes ask for it.
public sealed partial class GameInstance
{
    private readonly LiveMatching _matching = new();

    /// <summary>Forms the room of a multiplayer live. True when the live can be entered; every failure has been shown by then.</summary>
    public Task<bool> StartLiveMatchingAsync(int consumeBoost, bool isBuyBoostPoint, bool isAutoLive, CancellationToken cancellationToken) =>
        _matching.StartLiveMatchingAsync(consumeBoost, isBuyBoostPoint, isAutoLive, cancellationToken);

    /// <summary>One attempt.</summary>
    public Task<MatchingResult> StartLiveMatchingInternalAsync(int consumeBoost, bool isBuyBoostPoint, bool isAutoLive, CancellationToken cancellationToken) =>
        _matching.StartLiveMatchingInternalAsync(consumeBoost, isBuyBoostPoint, isAutoLive, cancellationToken);

    /// <summary>The matching waits for other players, and this one may stop waiting.</summary>
    internal bool CanStopMatching => _matching.CanStopWaiting;

    internal void StopMatching() => _matching.StopWaiting();

    public Task<MatchingResult> GsMatchingPrepAsync(long liveGroupId, int consumeBoost, bool isBuyBoostPoint, bool isAutoLive, CancellationToken cancellationToken) =>
        _matching.GsMatchingPrepAsync(liveGroupId, consumeBoost, isBuyBoostPoint, isAutoLive, cancellationToken);

    public Task<MatchingResult> MsJoinAsync(long liveGroupId, CancellationToken cancellationToken) => _matching.MsJoinAsync(liveGroupId, cancellationToken);

    public void RegisterMatchingRoomJoinPushEvents() => _matching.RegisterMatchingRoomJoinPushEvents();

    public void UnregisterMatchingRoomJoinPushEvents() => _matching.UnregisterMatchingRoomJoinPushEvents();

    /// <summary>Listens to the live room until the live scene takes over.</summary>
    public void RegisterSocketPushEvents() => _matching.Room.Listen();

    public void UnregisterSocketPushEvents() => _matching.Room.StopListening();

    public void ApplyPlayerId(PBLivePlayer player) => _matching.Room.Seat(player);
}
