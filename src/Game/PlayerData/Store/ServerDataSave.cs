using System.Text;
using System.Text.Json;
using Google.Protobuf;
using Tempolane.Engine;
using Vay.Crypto;

namespace Vay;

/// <summary>
/// Answers for the game's servers while the game is played without them: a small set of named JSON documents, shaped
/// like the servers' answers. A document that does not exist yet starts from a template. What was read or written stays
/// in memory; the disk follows on a worker thread. A failed write stays pending in <see cref="DataFolder"/>.
/// </summary>
public static partial class ServerDataSave
{
    /// <summary>These hold what opens an account, so they are enciphered on disk.</summary>
    private static readonly string[] Secret = ["PlayerLogin", "PlayerLogin_temp", FormerAccounts.DocumentName];

    private static readonly Dictionary<string, Document> Documents = [];

    /// <summary>Documents that began from their template since the last <see cref="ReportMissing"/>.</summary>
    private static readonly HashSet<string> GeneratedNames = [];

    static ServerDataSave() => Statics.OnReset(ForgetAll);

    internal static string FolderPath => Path.Combine(DataFolder.Path, "SavedServerData");

    /// <summary>The text of a document. One without a file and without a template is a <see cref="FileNotFoundException"/>.</summary>
    public static string GetJson(string name) => Find(name).Text;

    /// <summary>The document for reading by paths (see <see cref="DocumentReading"/>).</summary>
    public static JsonElement GetDocument(string name) => Find(name).Root;

    /// <summary>The document as a typed object of the caller's own.</summary>
    public static T Read<T>(string name) where T : class, new() => PlainJson.Read<T>(GetJson(name));

    /// <summary>Starts a document over from its template.</summary>
    public static void GenerateNewData(string name)
    {
        if (Templates.Find(name) is { } template)
        {
            WriteJson(template, name);
        }
    }

    /// <summary>Deletes what belongs to the player, as one act with whatever else this frame saves. Which content is on this device is kept.</summary>
    public static void ForgetPlayer()
    {
        foreach (var name in Templates.Names.Append("PlayerLogin_temp").Where(static name => name != "FirstDLCheck" && ExistSaveDataByName(name)))
        {
            Documents.Remove(PathOf(name));
            DataFolder.Save(PathOf(name), static () => null).Forget($"Deleting {name}");
        }
    }

    public static void WriteJson(string data, string name) => Write(new Document(data), name);

    public static void WriteJson(IMessage data, string name) => WriteJson(JsonFormatter.Default.Format(data), name);

    /// <summary>Writes all fields of a plain object.</summary>
    public static void UpdateJson(object data, string name) => WriteJson(PlainJson.ToText(data), name);

    public static bool ExistSaveDataByName(string name) => Documents.ContainsKey(PathOf(name)) || DataFolder.Exists(PathOf(name));

    /// <summary>A whole file as text.</summary>
    public static string ReadAllLine(string filePath, string encodingName)
    {
        using var reader = new StreamReader(new MemoryStream(DataFolder.ReadNow(filePath)), Encoding.GetEncoding(encodingName));
        return reader.ReadToEnd();
    }

    /// <summary>Loads every document that has a file and a template, so that all damage is found, and reported, at once.</summary>
    internal static void LoadExisting()
    {
        foreach (var name in Templates.Names.Where(ExistSaveDataByName))
        {
            Find(name);
        }
    }

    /// <summary>Reads everything anew; for tests that play a restart.</summary>
    internal static void ForgetAll()
    {
        DataFolder.Flush();
        Documents.Clear();
        GeneratedNames.Clear();
    }

    private static void Write(Document document, string name)
    {
        var path = PathOf(name);
        Documents[path] = document;
        DataFolder.Save(path, () => IsSecret(name) ? CipheredFile.Encode(path, document.Text, DataKeys.Current.playerFiles, new CryptoAes()) : Encoding.UTF8.GetBytes(document.Text))
            .Forget($"Saving {name}");
    }

    private static Document Find(string name)
    {
        var path = PathOf(name);
        if (!Documents.TryGetValue(path, out var document))
        {
            document = Load(path, name);
            if (document is null)
            {
                GeneratedNames.Add(name);
                GenerateNewData(name);
                return Documents.GetValueOrDefault(path) ?? throw new FileNotFoundException($"There is no document called \"{name}\"", path);
            }

            Documents[path] = document;
        }

        return document;
    }

    /// <summary>Null for a document without a file. One that cannot be read is set aside and counts as missing.</summary>
    private static Document? Load(string path, string name)
    {
        if (!DataFolder.Exists(path))
        {
            return null;
        }

        var document = new Document(IsSecret(name) ? CipheredFile.Decode(path, DataFolder.ReadNow(path), DataKeys.Current.playerFiles) : ReadAllLine(path, "utf-8"));
        if (DocumentShape.FindFault(name, document) is not { } fault)
        {
            document.IsFromDisk = true;
            return document;
        }

        DataFolder.SetAside(path, fault);
        return null;
    }

    private static bool IsSecret(string name) => Secret.Contains(name);

    private static string PathOf(string name) => Path.Combine(FolderPath, name + ".json");
}
