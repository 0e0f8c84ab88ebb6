using System.Globalization;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Vay.Network;

/// <summary>Reads what the answers of all socket servers have in common: a header with a code, then a result.</summary>
internal static class SocketAnswer
{
    public const int Success = 1;
    private const int HeaderField = 1;
    private const int CodeField = 1;
    private const int ResultField = 2;

    public static IMessage? Header(IMessage answer) => (IMessage?)answer.Descriptor.FindFieldByNumber(HeaderField).Accessor.GetValue(answer);

    /// <summary>The server's verdict on the request as a whole; 0 without a header.</summary>
    public static int Code(IMessage answer) =>
        Header(answer) is { } header ? Convert.ToInt32(header.Descriptor.FindFieldByNumber(CodeField).Accessor.GetValue(header), CultureInfo.InvariantCulture) : 0;

    /// <summary>The request's own result. Some answers hold a list there: these the caller reads itself.</summary>
    public static int Result(IMessage answer) =>
        answer.Descriptor.FindFieldByNumber(ResultField) is { FieldType: FieldType.Enum, IsRepeated: false } field
            ? Convert.ToInt32(field.Accessor.GetValue(answer), CultureInfo.InvariantCulture)
            : Success;
}
