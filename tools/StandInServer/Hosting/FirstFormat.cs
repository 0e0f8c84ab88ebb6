using System.Text.Json.Nodes;

namespace Tempolane.StandIn;

/// <summary>Gives a file of the first format, which had the names of classes and fields, those of today. To be deleted when nobody comes from there any more.</summary>
internal static class FirstFormat
{
    public const int Number = 1;

    private static readonly Dictionary<string, string> NewNames = new() { ["_begin"] = "firstTurnAt", ["Int32"] = "events", ["Run"] = "autoLives" };

    public static JsonObject Translate(JsonObject former) => new()
    {
        ["players"] = new JsonObject(former["players"]!.AsObject().Select(player => KeyValuePair.Create(player.Key, Translate(player.Value)))),
        ["shared"] = new JsonObject(former["groups"]!.AsObject().SelectMany(group => Members(group.Value!.AsObject()))),
        ["answers"] = new JsonObject(),
    };

    private static JsonNode? Translate(JsonNode? node) => node switch
    {
        JsonObject tuple when tuple.ContainsKey("Item1") || tuple.ContainsKey("key") => new JsonArray([.. tuple.Select(part => Translate(part.Value))]),
        JsonObject members => new JsonObject(Members(members)),
        JsonArray items => new JsonArray([.. items.Select(Translate)]),
        _ => node?.DeepClone(),
    };

    private static IEnumerable<KeyValuePair<string, JsonNode?>> Members(JsonObject members) => members.Select(member => member.Key == "_states"
        ? KeyValuePair.Create("states", (JsonNode?)new JsonObject(member.Value!.AsArray().Select(State).Where(state => IsKept(state.Key, members))))
        : KeyValuePair.Create(NewName(member.Key), Translate(member.Value)));

    /// <summary>The last answer has become none of the player's states, and made-up players have their points at events without a record.</summary>
    private static bool IsKept(string state, JsonObject player) => state != "lastCall" && (state != "events" || player["<IsMadeUp>k__BackingField"]?.GetValue<string>() != "True");

    /// <summary>The class was named with its assembly.</summary>
    private static KeyValuePair<string, JsonNode?> State(JsonNode? state) =>
        KeyValuePair.Create(NewName(state!["key"]!.GetValue<string>().Split(',')[0].Split('.', '+')[^1]), Translate(state["value"]!["value"]));

    /// <summary>"&lt;Cards&gt;k__BackingField" and "_cards" are "cards" now.</summary>
    private static string NewName(string name)
    {
        var plain = name.Split('>')[0].TrimStart('<', '_');
        return NewNames.GetValueOrDefault(name) ?? char.ToLowerInvariant(plain[0]) + plain[1..];
    }
}
