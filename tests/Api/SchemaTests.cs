/*
 * Collects the descriptors of all generated schemas by reflection and checks naming rules on them.
 * Files feeds Messages, and both feed queries that select the full names of offenders, so a failed
 * Assert.Empty shows which schemas break the rule. HeaderOf derives the expected header from a
 * message's name.
 */
using System.Reflection;
using Google.Protobuf.Reflection;
using Xunit;

namespace Tempolane.Tests.Api;

/// <summary>The rules on which the network clients and the local store build, tested on every schema.</summary>
public class SchemaTests
{
    /// <summary>
    /// Message classes have a static Descriptor too, but of another type; OfType drops those and
    /// the nulls of types without one.
    /// </summary>
    private static readonly FileDescriptor[] Files =
        [.. typeof(PBCommon.AReqHeader).Assembly.GetTypes()
            .Select(type => type.GetProperty("Descriptor", BindingFlags.Public | BindingFlags.Static)?.GetValue(null))
            .OfType<FileDescriptor>()];

    /// <summary>
    /// Top-level messages only; nested ones are not listed.
    /// </summary>
    private static IEnumerable<MessageDescriptor> Messages => Files.SelectMany(file => file.MessageTypes);

    [Fact]
    public void All_schemas_are_there()
    {
        Assert.Equal(232, Files.Length);
        Assert.Equal(555, Messages.Count());
        Assert.Equal(211, Files.Sum(file => file.EnumTypes.Count));
    }

    [Fact]
    public void Every_request_answer_and_push_begins_with_its_header()
    {
        // A message without field 1 gives a pair of nulls, which differs from the header and so
        // counts as wrong.
        var wrong = from message in Messages
                    let header = HeaderOf(message)
                    where header != null && message.FindFieldByNumber(1) is var first
                        && (first?.Name, first?.MessageType.FullName) != header
                    select message.FullName;
        Assert.Empty(wrong);
    }

    [Fact]
    public void Results_count_from_invalid_and_success()
    {
        var wrong = from type in Files.SelectMany(file => file.EnumTypes)
                    where type.Name.EndsWith("Result")
                        && (type.FindValueByNumber(0)?.Name, type.FindValueByNumber(1)?.Name) != ("ERR_INVALID", "SUCCESS")
                    select type.FullName;
        Assert.Empty(wrong);
    }

    [Fact]
    public void Stored_texts_use_the_names_of_the_schemas_and_leave_defaults_out()
    {
        // A field with presence is written once it is set, even to its default. Message fields
        // have presence by nature and are exempt.
        var wrong = from message in Messages
                    from field in message.Fields.InDeclarationOrder()
                    where field.JsonName != field.Name
                        || field.HasPresence && field.FieldType != FieldType.Message
                    select field.FullName;
        Assert.Empty(wrong);
    }

    /// <summary>
    /// LSWSRoomEntryReq gives reqHeader of type LSCommon.ReqHeader, and PBAApiFollowListResp gives
    /// respHeader of type PBCommon.ARespHeader. Null means that the name asks for no header.
    /// </summary>
    private static (string?, string?)? HeaderOf(MessageDescriptor message)
    {
        var server = message.Name[..2];
        var kind = message.Name switch
        {
            var name when name.EndsWith("Req") => "Req",
            var name when name.EndsWith("Resp") => "Resp",
            var name when name.EndsWith("Push") => "Push",
            _ => null,
        };
        if (kind == null)
        {
            return null;
        }

        var package = server == "PB" ? "PBCommon" : server + "Common";
        var loggedIn = message.Name.StartsWith("PBAApi") ? "A" : "";
        return ($"{kind.ToLowerInvariant()}Header", $"{package}.{loggedIn}{kind}Header");
    }
}
