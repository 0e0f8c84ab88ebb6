/*
 * Translates between socket frames and protobuf messages. A frame is a CommonPacket with a number
 * and the message's bytes, and each protocol's enum ties that number to a class name. Unpack turns
 * a client's frame into a request; Pack turns a response or push into a frame.
 */
namespace Tempolane.StandIn;

/// <summary>One of the three socket protocols. They share the frame format; a message's id has the name of its class.</summary>
public sealed class SocketProtocol
{
    private readonly Type _ids;
    private readonly IMessage _success;

    private SocketProtocol(string path, Type ids, IMessage success) => (Path, _ids, _success) = (path, ids, success);

    public static SocketProtocol Home { get; } = new("home", typeof(HSCommon.HSWebSockMsgId), new HSCommon.RespHeader { RespCode = HSCommon.HSCommonResponseCode.Success });

    public static SocketProtocol Matching { get; } = new("matching", typeof(MSCommon.MSWebSockMsgId), new MSCommon.RespHeader { RespCode = MSCommon.MSCommonResponseCode.Success });

    public static SocketProtocol Live { get; } = new("live", typeof(LSCommon.LSWebSockMsgId), new LSCommon.RespHeader { RespCode = LSCommon.LSCommonResponseCode.Success });

    /// <summary>
    /// Static initializers run in textual order, so this must stay below the three protocols or it
    /// would hold nulls.
    /// </summary>
    internal static SocketProtocol[] All { get; } = [Home, Matching, Live];

    internal string Path { get; }

    internal IMessage Unpack(byte[] frame)
    {
        var packet = HSCommon.CommonPacket.Parser.ParseFrom(frame);
        var id = (int)packet.MsgId;
        // An unknown number has no name and ends in the same exception as the id of a response or
        // push.
        var request = Routes.NewRequest(Enum.GetName(_ids, id) ?? "") ?? throw new InvalidDataException($"{id} is not the id of a request");
        request.MergeFrom(packet.ByteData);
        return request;
    }

    /// <summary>Frames a response or a push, and adds its header if it has none.</summary>
    internal byte[] Pack(IMessage message)
    {
        var header = Routes.HeaderOf(message);
        if (header.Accessor.GetValue(message) == null)
        {
            // The success header is one shared instance, so it must not be changed through a
            // message. Other header types get an empty one.
            header.Accessor.SetValue(message, header.MessageType == _success.Descriptor ? _success : header.MessageType.Parser.ParseFrom([]));
        }

        var id = (int)Enum.Parse(_ids, message.Descriptor.Name, ignoreCase: true);
        // The cast only carries the number, which comes from this protocol's own enum.
        return new HSCommon.CommonPacket { MsgId = (HSCommon.HSWebSockMsgId)id, ByteData = message.ToByteString() }.ToByteArray();
    }
}
