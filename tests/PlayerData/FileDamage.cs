/*
 * Damages a saved file in a chosen way, so that tests can check how the game reads what is left.
 * Apply handles the first kinds on the raw bytes; for the others it decodes the file with TextOf,
 * lets Change rebuild the JSON tree and writes the result back.
 */
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Tempolane.Engine;
using Vay;
using Vay.Crypto;

namespace Tempolane.Tests.PlayerData;

public enum Damage { Missing, Empty, Cut, RandomBytes, NoObject, WrongTypes, ListsAsObjects, NullsInLists, HugeNumbers }

/// <summary>Damages files of a data folder, also enciphered and compressed ones.</summary>
public static class FileDamage
{
    public static TheoryData<Damage> Kinds => [.. Enum.GetValues<Damage>()];

    /// <summary>
    /// Sorted because Directory.GetFiles promises no order. The pattern also matches longer endings
    /// such as .json.gz.
    /// </summary>
    public static string[] SavedFiles(string folder) => [.. Directory.GetFiles(folder, "*.json*", SearchOption.AllDirectories).Order()];

    public static string TextOf(string path) => CipheredFile.Decode(path, File.ReadAllBytes(path), DataKeys.Current.playerFiles);

    /// <summary>False when the file has nothing that this damage could touch, such as a list.</summary>
    public static bool Apply(string path, Damage damage)
    {
        var bytes = File.ReadAllBytes(path);
        switch (damage)
        {
            case Damage.Missing:
                // Returns at once, as the write at the end would create the file again.
                File.Delete(path);
                return true;
            case Damage.Empty:
                bytes = [];
                break;
            case Damage.Cut:
                bytes = bytes[..(bytes.Length / 2)];
                break;
            case Damage.RandomBytes:
                // The fixed seed gives the same bytes in each run, and the length of the file
                // stays as it was.
                new Random(7).NextBytes(bytes);
                break;
            default:
                var root = JsonNode.Parse(TextOf(path))!;
                var text = damage == Damage.NoObject ? "[1]" : Change(root, damage)!.ToJsonString();
                // Compared with the tree written out again, not with the file's text, so that mere
                // differences in spacing do not count as damage.
                if (text == root.ToJsonString())
                {
                    return false;
                }

                // Enciphered files are written back as plain text; those ending in .gz are packed
                // again.
                bytes = path.EndsWith(".gz", StringComparison.Ordinal) ? Gzip.Pack(Encoding.UTF8.GetBytes(text)) : Encoding.UTF8.GetBytes(text);
                break;
        }

        File.WriteAllBytes(path, bytes);
        return true;
    }

    /// <summary>
    /// Objects keep their keys and are searched further. With {"a":[1,"b"]}, WrongTypes gives
    /// {"a":["x",{}]}, ListsAsObjects gives {"a":{}} and NullsInLists gives {"a":[null]}. Untouched
    /// values are cloned because a JsonNode can have only one parent.
    /// </summary>
    private static JsonNode? Change(JsonNode? node, Damage damage) => (node, damage) switch
    {
        (JsonObject members, _) => new JsonObject(members.Select(member => KeyValuePair.Create(member.Key, Change(member.Value, damage)))),
        (JsonArray, Damage.ListsAsObjects) => new JsonObject(),
        (JsonArray, Damage.NullsInLists) => new JsonArray((JsonNode?)null),
        (JsonArray items, _) => new JsonArray([.. items.Select(item => Change(item, damage))]),
        (JsonValue value, Damage.WrongTypes) => value.GetValueKind() == JsonValueKind.String ? new JsonObject() : "x",
        (JsonValue value, Damage.HugeNumbers) when value.GetValueKind() == JsonValueKind.Number => JsonNode.Parse("99999999999999999999999"),
        _ => node?.DeepClone(),
    };
}
