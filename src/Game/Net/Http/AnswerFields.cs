using Google.Protobuf;
using Google.Protobuf.Reflection;
using Tempolane.Engine;

namespace Vay.Network;

/// <summary>Two bytes of an answer can become an object of a hundred, so its length alone says little about what it takes to read it.</summary>
internal static class AnswerFields
{
    /// <summary>Fails on an answer that has more than <see cref="WebLimits.MostFields"/>, or a text that no screen could show, before any of them is read into an object.</summary>
    public static void Admit(byte[] answer, MessageDescriptor type)
    {
        var input = new CodedInputStream(answer);
        var open = new Stack<(MessageDescriptor Type, long End)>([(type, answer.Length)]);
        for (var count = 0; open.TryPeek(out var message);)
        {
            if (input.Position >= message.End)
            {
                open.Pop();
            }
            else if (++count > WebLimits.MostFields)
            {
                throw new HttpException(ResultCode.ProtobufError, $"the answer has more than {WebLimits.MostFields} fields");
            }
            else if (input.ReadTag() is not (> 0 and var tag))
            {
                // A length leads beyond the end. Whoever reads the answer says so.
                return;
            }
            else if (WireFormat.GetTagWireType(tag) != WireFormat.WireType.LengthDelimited || message.Type.FindFieldByNumber(WireFormat.GetTagFieldNumber(tag)) is not { } field)
            {
                input.SkipLastField();
            }
            else if (field.FieldType == FieldType.Message)
            {
                var length = input.ReadLength();
                open.Push((field.MessageType, input.Position + length));
            }
            else
            {
                var start = input.Position;
                input.SkipLastField();
                if (field.FieldType == FieldType.String && input.Position - start > WebLimits.LongestText)
                {
                    throw new HttpException(ResultCode.ProtobufError, $"{field.FullName} is longer than {WebLimits.LongestText} bytes");
                }
            }
        }
    }
}
