using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Json.Nodes;

namespace Tempolane.StandIn;

/// <summary>
/// Turns the server's objects into JSON and back, field by field, so that an endpoint group can keep any class of its own.
/// Messages are stored as bytes and players by their ids.
/// </summary>
internal sealed class Snapshot(Players players)
{
    private const string TypeName = "type";
    private const string Value = "value";
    private static readonly Assembly Ours = typeof(Snapshot).Assembly;

    public JsonNode? Write(object? value, Type declared) => value switch
    {
        null => null,
        _ when declared == typeof(object) || declared == typeof(IMessage) => new JsonObject { [TypeName] = NameOf(value.GetType()), [Value] = Write(value, value.GetType()) },
        ServerPlayer player when declared == typeof(ServerPlayer) => player.Id,
        Type type => NameOf(type),
        IMessage message => Convert.ToBase64String(message.ToByteArray()),
        ByteString bytes => bytes.ToBase64(),
        string text => text,
        Enum or IConvertible => Convert.ToString(value, CultureInfo.InvariantCulture),
        _ when ItemOf(value.GetType()) is { } item => new JsonArray([.. ((IEnumerable)value).Cast<object?>().Select(one => Write(one, item))]),
        _ => WriteFields(value),
    };

    public object? Read(JsonNode? node, Type declared)
    {
        declared = Nullable.GetUnderlyingType(declared) ?? declared;
        if (node == null)
        {
            return null;
        }

        if (declared == typeof(object) || declared == typeof(IMessage))
        {
            return Read(node[Value], TypeOf(node[TypeName]!.GetValue<string>()));
        }

        if (declared == typeof(ServerPlayer))
        {
            return players.Find(node.GetValue<long>()) ?? throw new InvalidDataException($"There is no player {node}");
        }

        if (declared == typeof(Type))
        {
            return TypeOf(node.GetValue<string>());
        }

        if (declared == typeof(ByteString))
        {
            return ByteString.FromBase64(node.GetValue<string>());
        }

        if (declared.IsEnum)
        {
            return Enum.Parse(declared, node.GetValue<string>());
        }

        if (declared.IsAssignableTo(typeof(IConvertible)))
        {
            return Convert.ChangeType(node.GetValue<string>(), declared, CultureInfo.InvariantCulture);
        }

        var made = RuntimeHelpers.GetUninitializedObject(declared);
        if (made is IMessage)
        {
            var message = (IMessage)Activator.CreateInstance(declared)!;
            message.MergeFrom(Convert.FromBase64String(node.GetValue<string>()));
            return message;
        }

        if (ItemOf(declared) is { } item)
        {
            var items = Activator.CreateInstance(declared, nonPublic: true)!;
            var add = typeof(ICollection<>).MakeGenericType(item).GetMethod(nameof(ICollection<>.Add))!;
            foreach (var one in node.AsArray())
            {
                add.Invoke(items, [Read(one, item)]);
            }

            return items;
        }

        // A class starts as its constructor leaves it, for fields that an older file lacks.
        made = declared.GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, []) == null ? made : Activator.CreateInstance(declared, nonPublic: true)!;
        ReadFields(node.AsObject(), made);
        return made;
    }

    public JsonObject WriteFields(object value, Func<FieldInfo, bool>? isKept = null) =>
        new(FieldsOf(value.GetType()).Where(field => isKept?.Invoke(field) != false).Select(field => KeyValuePair.Create(field.Name, Write(field.GetValue(value), field.FieldType))));

    public void ReadFields(JsonObject stored, object target)
    {
        foreach (var field in FieldsOf(target.GetType()).Where(field => stored.ContainsKey(field.Name)))
        {
            field.SetValue(target, Read(stored[field.Name], field.FieldType));
        }
    }

    private static IEnumerable<FieldInfo> FieldsOf(Type type) => type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);

    private static Type? ItemOf(Type type) =>
        type.GetInterfaces().FirstOrDefault(known => known.IsGenericType && known.GetGenericTypeDefinition() == typeof(ICollection<>))?.GenericTypeArguments[0];

    private static string NameOf(Type type) => type.AssemblyQualifiedName!;

    /// <summary>Only classes that the server itself would have stored, whatever the file names.</summary>
    private static Type TypeOf(string name) =>
        Type.GetType(name) is { } type && IsKnown(type) ? type : throw new InvalidDataException($"The server stores no {name}");

    private static bool IsKnown(Type type) => type.IsGenericType
        ? Array.TrueForAll(type.GenericTypeArguments, IsKnown)
        : type.Assembly == Ours || type.IsAssignableTo(typeof(IMessage)) || type.IsPrimitive || type == typeof(string);
}
