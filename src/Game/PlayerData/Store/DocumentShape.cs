using System.Globalization;
using System.Text.Json;

namespace Vay;

/// <summary>
/// The one check of a document that comes from disk. Whatever passes can be read by every reader without an error:
/// it fits the document's class, if it has one, and has the kinds of values that its template has. Absent members are fine.
/// </summary>
internal static class DocumentShape
{
    /// <summary>What is wrong with the document, or null.</summary>
    public static string? FindFault(string name, Document document)
    {
        try
        {
            Check(document.Root, new Document(Templates.Find(name) ?? "{}").Root, name);
            if (CreateTyped(name) is { } typed)
            {
                PlainJson.Overwrite(typed, document.Text);
            }

            return document.Root.ValueKind == JsonValueKind.Object ? null : "it is no object";
        }
        catch (Exception failure) when (failure is JsonException or ArgumentException or InvalidOperationException)
        {
            return failure.Message;
        }
    }

    private static object? CreateTyped(string name) => name switch
    {
        "PlayerParam" => new JsonPlayerParam(),
        "UserProfile" => new JsonUserProfile(),
        "PlayerAssetScore" => new JsonPlayerAssetScore(),
        "PlayerAssetAvatar" => new JsonPlayerAvatar(),
        "PlayerAssetTutorial" => new JsonPlayerAssetTutorial(),
        "PlayLog" => new JsonPlayLog(),
        "PlayLogSong" => new JsonPlayLogSong(),
        "FollowProfileList" => new JsonFollowProfile(),
        "FollowFavo" => new JsonFollowFavo(),
        "SongConfig" => new JsonSongConfig(),
        "SongFavo" => new JsonSongFavo(),
        "Story" => new JsonStory(),
        "Card" => new JsonCard(),
        "ExpUpdate" => new JsonExpUpdate(),
        "AvatarEdit_FilterContext" => new ZRNAvatarEditFilterView.FilterContext(),
        "FirstDLCheck" => new JsonDLCheck(),
        FormerAccounts.DocumentName => new JsonFormerAccounts(),
        _ => null,
    };

    /// <param name="example">The value at the same place of the template; undefined where it has none.</param>
    private static void Check(JsonElement value, JsonElement example, string member)
    {
        if (!Fits(value, example))
        {
            throw new JsonException($"{member} holds a value of the wrong kind or size");
        }

        if (value.ValueKind == JsonValueKind.Object)
        {
            foreach (var inner in value.EnumerateObject())
            {
                Check(inner.Value, example.At(inner.Name), inner.Name);
            }
        }
        else if (value.ValueKind == JsonValueKind.Array)
        {
            var first = example.ValueKind == JsonValueKind.Array ? example.EnumerateArray().FirstOrDefault() : default;
            foreach (var item in value.EnumerateArray())
            {
                Check(item.ValueKind == JsonValueKind.Null ? throw new JsonException($"{member} holds null") : item, first, member);
            }
        }
    }

    private static bool Fits(JsonElement value, JsonElement example) => (value.ValueKind, example.ValueKind) switch
    {
        (JsonValueKind.Null, _) => true,
        (JsonValueKind.Number or JsonValueKind.String, JsonValueKind.Number) => long.TryParse(value.ToString(), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out _),
        (JsonValueKind.Number, JsonValueKind.String or JsonValueKind.Undefined) => value.TryGetDouble(out var number) && Math.Abs(number) <= long.MaxValue,

        // Reading a text is what finds a broken escape in it.
        (JsonValueKind.String, JsonValueKind.String or JsonValueKind.Undefined) => value.GetString() != null,
        (JsonValueKind.True or JsonValueKind.False, JsonValueKind.True or JsonValueKind.False) => true,
        (_, JsonValueKind.Undefined) => true,
        var (kind, wanted) => kind == wanted,
    };
}
