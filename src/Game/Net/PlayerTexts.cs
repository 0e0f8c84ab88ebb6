using System.Collections;
using System.Collections.Concurrent;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Vay.Network;

/// <summary>
/// Brings what players wrote about themselves to what this game would have let them type, as soon as it arrives.
/// A server that checks less must not have a name cover everybody's screen, or leave a player without any.
/// </summary>
internal static class PlayerTexts
{
    private const string NameLimit = "PLAYER_NAME_MAX";

    private const string PostLimit = "TWEET_CHARA_MAX";

    /// <summary>Stands for a name or message that nobody could see.</summary>
    private const string Invisible = "?";

    /// <summary>Limits by field: one name stands for every message, a full name for a single one.</summary>
    private static readonly Dictionary<string, string> Limits = new()
    {
        ["playerName"] = NameLimit,
        ["selfMessage"] = "PLAYER_SELF_MESSAGE_MAX",
        ["PBCommonTweet.TweetInfo.message"] = PostLimit,
        ["PBCommonTweet.ReplyInfo.message"] = PostLimit,
    };

    /// <summary>The fields of each message that hold such a text, or messages with one. Most have none, and cost nothing in a song.</summary>
    private static readonly ConcurrentDictionary<MessageDescriptor, FieldDescriptor[]> Fields = new();

    /// <summary>Gives the most characters that a limit allows, 0 for any number. The tables know it.</summary>
    public static Func<string, int> FindLimit { get; set; } = static _ => 0;

    public static string CutName(string name) => Cut(name, NameLimit);

    /// <summary>Returns the message, for use in an expression.</summary>
    public static T Cut<T>(T message) where T : IMessage
    {
        foreach (var field in Fields.GetOrAdd(message.Descriptor, static type => FieldsOf(type, [])))
        {
            switch (field.Accessor.GetValue(message))
            {
                case string text when Cut(text, LimitOf(field)!) is var shown && shown != text:
                    field.Accessor.SetValue(message, shown);
                    break;
                case IMessage inner:
                    Cut(inner);
                    break;
                case IList list:
                    foreach (IMessage one in list)
                    {
                        Cut(one);
                    }

                    break;
            }
        }

        return message;
    }

    private static string Cut(string text, string limitId)
    {
        var shown = FindLimit(limitId) is > 0 and var longest ? text.CutAtCharacter(longest) : text;
        return limitId == PostLimit || shown == "" ? shown : shown.IsInvisible() ? Invisible : shown.InOneLine();
    }

    private static string? LimitOf(FieldDescriptor field) => Limits.GetValueOrDefault(field.FullName) ?? Limits.GetValueOrDefault(field.Name);

    private static FieldDescriptor[] FieldsOf(MessageDescriptor type, HashSet<MessageDescriptor> outer) => !outer.Add(type) ? [] :
        [.. type.Fields.InDeclarationOrder().Where(field => field is { FieldType: FieldType.Message, IsMap: false }
            ? FieldsOf(field.MessageType, [.. outer]).Length > 0
            : field is { FieldType: FieldType.String, IsRepeated: false } && LimitOf(field) != null)];
}
