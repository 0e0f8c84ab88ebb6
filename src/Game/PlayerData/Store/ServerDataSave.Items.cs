using System.Text.Json.Nodes;

namespace Vay;

// One entry of a list that grows with the songs or the friends. To read and write all of them can take longer than a frame.
public static partial class ServerDataSave
{
    /// <summary>The entry with this id as an object of the caller's own; null when there is none.</summary>
    public static T? ReadItem<T>(string name, string list, string idField, long id) where T : class, new() =>
        GetDocument(name).Items(list).Where(item => item.Long(idField) == id).Select(static item => PlainJson.Read<T>(item.GetRawText())).FirstOrDefault();

    /// <summary>Changes an entry, or adds one. The others are copied as they stand, by whoever first needs the text: the writer's thread.</summary>
    private static void UpdateItem<T>(string name, string list, string idField, long id, Action<T> change) where T : class, new()
    {
        var item = ReadItem<T>(name, list, idField, id) ?? new T();
        change(item);
        var document = JsonObject.Create(GetDocument(name))!;
        var path = list.Split('.');
        var parent = path[..^1].Aggregate(document, static (place, member) => (JsonObject)(place[member] ??= new JsonObject()));
        var items = (JsonArray)(parent[path[^1]] ??= new JsonArray());
        var index = GetDocument(name).Items(list).TakeWhile(other => other.Long(idField) != id).Count();
        if (index == items.Count)
        {
            items.Add(null);
        }

        items[index] = JsonNode.Parse(PlainJson.ToText(item));
        Write(new Document(() => document.ToJsonString()), name);
    }
}
