// Every request that the matching socket sends. Its message id has the same name.
using Vay.Network;

// Answered
namespace MSJoin { partial class MSWSJoinReq : IMatchingRequest<MSWSJoinResp>; }
namespace MSHealthCheck { partial class MSWSHealthCheckReq : IMatchingRequest<MSWSHealthCheckResp>; }
