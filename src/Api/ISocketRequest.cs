using Google.Protobuf;

namespace Vay.Network;

/// <summary>What the home server takes. The generated messages have the header's property already.</summary>
public interface IHomeMessage : IMessage
{
    HSCommon.ReqHeader ReqHeader { get; set; }
}

/// <summary>A request that the home server answers.</summary>
public interface IHomeRequest<TResponse> : IHomeMessage where TResponse : IMessage<TResponse>, new();

/// <summary>A message that the home server never answers.</summary>
public interface IHomeReport : IHomeMessage;

/// <summary>A request that the matching server answers.</summary>
public interface IMatchingRequest<TResponse> : IMessage where TResponse : IMessage<TResponse>, new()
{
    MSCommon.ReqHeader ReqHeader { get; set; }
}

/// <summary>What the live server takes.</summary>
public interface ILiveMessage : IMessage
{
    LSCommon.ReqHeader ReqHeader { get; set; }
}

/// <summary>A request that the live server answers.</summary>
public interface ILiveRequest<TResponse> : ILiveMessage where TResponse : IMessage<TResponse>, new();

/// <summary>A message that the live server never answers.</summary>
public interface ILiveReport : ILiveMessage;
