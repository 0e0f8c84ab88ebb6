using System.Collections;
using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Json.Nodes;

namespace Tempolane.StandIn;

/// <summary>
/// Gives something its name in the file of <c>--keep</c>: a class whose instances are a player's <see cref="ServerPlayer.State{T}"/>,
/// or a field. A property of a player, or of a state, needs none: it has its own name there, and after a renaming its former one by this.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Class)]
internal sealed class KeptAttribute(string name) : Attribute
{
    public string Name => name;
}

/// <summary>
/// Turns the server's objects into JSON and back, so that an endpoint group can keep any class of its own. Messages are stored as bytes,
/// players by their ids, replays by the names of their files. What a newer version has stored beside it is written again.
/// </summary>
internal sealed class Snapshot(Players players, string replayFolder)
{
    private static readonly ConcurrentDictionary<Type, List<(string Name, FieldInfo Field)>> KnownMembers = new();

    private static readonly Dictionary<string, Type> StateTypes = typeof(Snapshot).Assembly.GetTypes()
        .Where(type => Attribute.IsDefined(type, typeof(KeptAttribute))).ToDictionary(NameOf);

    private readonly ConditionalWeakTable<object, JsonObject> _unknown = [];

    /// <summary>All that has been written since somebody emptied the list.</summary>
    public List<Replay> Replays { get; } = [];

    /// <summary>The name of a class of states. Without one it would be gone after a restart, so nobody can use it.</summary>
    public static string NameOf(Type state) =>
        state.GetCustomAttribute<KeptAttribute>()?.Name ?? throw new InvalidOperationException($"{state.Name} needs a name for the file: [Kept(\"...\")]");

    /// <summary>The members of all these objects, as one.</summary>
    public JsonObject WriteMembers(params IReadOnlyList<object> owners) => WithUnknown(owners[0], owners.SelectMany(
        owner => MembersOf(owner.GetType()).Select(member => KeyValuePair.Create(member.Name, Write(member.Field.GetValue(owner))))));

    /// <summary>Members that the stored object lacks keep the value that they have.</summary>
    public void ReadMembers(JsonObject stored, params IReadOnlyList<object> owners)
    {
        foreach (var owner in owners)
        {
            foreach (var (name, field) in MembersOf(owner.GetType()))
            {
                if (Take(stored, name, out var node))
                {
                    field.SetValue(owner, Read(node, field.FieldType));
                }
            }
        }

        KeepUnknown(owners[0], stored);
    }

    /// <summary>To be written again with the rest of what belongs to the owner.</summary>
    public void KeepUnknown(object owner, JsonObject left)
    {
        if (left.Count > 0)
        {
            _unknown.AddOrUpdate(owner, left);
        }
    }

    public JsonObject WithUnknown(object owner, IEnumerable<KeyValuePair<string, JsonNode?>> members) =>
        new(_unknown.TryGetValue(owner, out var unknown) ? members.Concat(unknown.Select(member => KeyValuePair.Create(member.Key, member.Value?.DeepClone()))) : members);

    private JsonNode? Write(object? value)
    {
        switch (value)
        {
            case null:
                return null;
            case IConvertible:
                return System.Text.Json.JsonSerializer.SerializeToNode(value);
            case ServerPlayer player:
                return player.Id;
            case Replay replay:
                Replays.Add(replay);
                return replay.Name;
            case IMessage message:
                return Convert.ToBase64String(message.ToByteArray());
            case Dictionary<Type, object> states:
                return WithUnknown(states, states.Select(state => KeyValuePair.Create(NameOf(state.Key), Write(state.Value))));
            case IEnumerable items:
                return new JsonArray([.. items.Cast<object?>().Select(Write)]);
            default:
                return IsTuple(value.GetType()) ? new JsonArray([.. PartsOf(value.GetType()).Select(part => Write(part.GetValue(value)))]) : WriteMembers(value);
        }
    }

    private object? Read(JsonNode? node, Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (node == null)
        {
            return null;
        }

        if (type.IsAssignableTo(typeof(IConvertible)))
        {
            return type.IsEnum ? Enum.Parse(type, node.ToString()) : Convert.ChangeType(node.ToString(), type, CultureInfo.InvariantCulture);
        }

        if (type == typeof(ServerPlayer))
        {
            return players.Find(node.GetValue<long>()) ?? throw new InvalidDataException($"There is no player {node}");
        }

        if (type == typeof(Replay))
        {
            return Replay.Parse(node.GetValue<string>(), replayFolder);
        }

        if (IsTuple(type))
        {
            return Activator.CreateInstance(type, [.. PartsOf(type).Select((part, i) => Read(node[i], part.FieldType))]);
        }

        var made = Activator.CreateInstance(type, nonPublic: true)!;
        if (made is IMessage message)
        {
            message.MergeFrom(Convert.FromBase64String(node.GetValue<string>()));
        }
        else if (made is Dictionary<Type, object> states)
        {
            var stored = node.AsObject();
            foreach (var (name, state) in StateTypes)
            {
                if (Take(stored, name, out var value))
                {
                    states[state] = Read(value, state)!;
                }
            }

            KeepUnknown(states, stored);
        }
        else if (type.GetInterfaces().FirstOrDefault(known => known.IsGenericType && known.GetGenericTypeDefinition() == typeof(ICollection<>)) is { } collection)
        {
            var add = collection.GetMethod(nameof(ICollection<>.Add))!;
            foreach (var item in node.AsArray())
            {
                add.Invoke(made, [Read(item, collection.GenericTypeArguments[0])]);
            }
        }
        else
        {
            ReadMembers(node.AsObject(), made);
        }

        return made;
    }

    private static bool Take(JsonObject stored, string name, out JsonNode? value) => stored.TryGetPropertyValue(name, out value) && stored.Remove(name);

    private static List<(string Name, FieldInfo Field)> MembersOf(Type type) => KnownMembers.GetOrAdd(type, static type =>
        [.. PartsOf(type).Select(field => (Name: field.GetCustomAttribute<KeptAttribute>()?.Name ?? PropertyOf(field), field)).Where(member => member.Name != "")]);

    /// <summary>The property that the compiler made a field for, with a small first letter; empty for any other field, and in endpoint groups, which keep little.</summary>
    private static string PropertyOf(FieldInfo field) =>
        field.Name.StartsWith('<') && !field.DeclaringType!.IsSubclassOf(typeof(EndpointGroup)) ? char.ToLowerInvariant(field.Name[1]) + field.Name[2..field.Name.IndexOf('>')] : "";

    private static bool IsTuple(Type type) => type is { IsGenericType: true, IsValueType: true };

    private static FieldInfo[] PartsOf(Type type) => type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);
}
