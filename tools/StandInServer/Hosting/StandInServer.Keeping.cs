using System.Globalization;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using Tempolane.Engine;

namespace Tempolane.StandIn;

// Goes on tomorrow: players and what they share are written to a file, and read from it at the start. Nobody is told of anything before it is written.
public sealed partial class StandInServer
{
    private const int Format = 2;

    /// <summary>So many levels of the file have a line for each member: players, their members and their states.</summary>
    private const int LevelsWithLines = 4;

    private static readonly JsonSerializerOptions Compact = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>What leaves on the sockets once everything is kept.</summary>
    private readonly List<(Connection Connection, byte[] Frame)> _outbox = [];

    private string? _keepFile;
    private FileStream? _keepLock;
    private Snapshot _snapshot = null!;
    private string _kept = "";

    private string ReplayFolder => _keepFile + ".replays";

    /// <summary>A damaged file is refused as a whole, before anything of it counts.</summary>
    private void ReadKept(string path)
    {
        _keepFile = Path.GetFullPath(path);
        _snapshot = new Snapshot(Players, ReplayFolder);
        try
        {
            // Two servers would overwrite each other's players.
            _keepLock = new FileStream(Path.Combine(Directory.CreateDirectory(ReplayFolder).FullName, DataFolder.LockName), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
            if (!File.Exists(path))
            {
                return;
            }

            var kept = JsonNode.Parse(File.ReadAllText(path))!.AsObject();
            kept = kept["format"]!.GetValue<int>() switch
            {
                Format => kept,
                FirstFormat.Number => FirstFormat.Translate(kept),
                _ => throw new InvalidDataException("A newer version has written it"),
            };
            Players.Read(Take("players"), _snapshot);
            _snapshot.ReadMembers(Take("shared"), _routes.Groups);
            foreach (var (id, answer) in Take("answers"))
            {
                _answers[long.Parse(id, CultureInfo.InvariantCulture)] = new(answer![0]!.GetValue<string>(), Convert.FromBase64String(answer[1]!.GetValue<string>())) { IsKept = true };
            }

            kept.Remove("format");
            _snapshot.KeepUnknown(this, kept);

            JsonObject Take(string name)
            {
                var part = kept[name]!.AsObject();
                kept.Remove(name);
                return part;
            }
        }
        catch (Exception failure)
        {
            _keepLock?.Dispose();
            throw new IOException($"{path} cannot be used, and stays as it is: {failure.Message}", failure);
        }
    }

    /// <summary>Writes the file if it has become another. False when that fails: then nobody may hear of what has changed.</summary>
    /// <param name="answer">What is about to leave. It is kept with what it tells of, so that its request counts once, also after a restart.</param>
    private bool Keep(Answer? answer = null)
    {
        if (_keepFile == null)
        {
            return true;
        }

        _snapshot.Replays.Clear();
        var state = _snapshot.WithUnknown(this, [
            new("format", Format),
            new("players", Players.Write(_snapshot)),
            new("shared", _snapshot.WriteMembers(_routes.Groups)),
        ]);
        var text = Describe(state);
        if (text == _kept)
        {
            return true;
        }

        try
        {
            answer?.IsKept = true;
            state["answers"] = new JsonObject(_answers.Where(entry => entry.Value.IsKept).Select(entry => KeyValuePair.Create(
                entry.Key.ToString(CultureInfo.InvariantCulture), (JsonNode?)new JsonArray(entry.Value.Request, Convert.ToBase64String(entry.Value.Response)))));
            var newReplays = _snapshot.Replays.Count(replay => replay.Save(ReplayFolder, Write));
            Write(_keepFile, Encoding.UTF8.GetBytes(Describe(state)));
            _kept = text;
            if (newReplays > 0)
            {
                DeleteReplaysBut(text);
            }

            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            LogError($"The players cannot be kept, so nobody gets an answer: {failure.Message}");
            return false;
        }
    }

    private static string Describe(JsonNode? node, int levelsWithLines = LevelsWithLines) => levelsWithLines > 0 && node is JsonObject { Count: > 0 } members
        ? $"{{\n{string.Join(",\n", members.Select(member => $"{JsonSerializer.Serialize(member.Key, Compact)}: {Describe(member.Value, levelsWithLines - 1)}"))}\n}}"
        : node?.ToJsonString(Compact) ?? "null";

    /// <summary>Beside the old file, then into its place. It holds the keys to all accounts, so only its owner may read it.</summary>
    private static void Write(string path, ReadOnlySpan<byte> content)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
        {
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        }

        var beside = path + ".new";
        try
        {
            using (var file = new FileStream(beside, options))
            {
                file.Write(content);
            }

            DataFolder.PutInPlace(beside, path);
            DataFolder.Settle(Path.GetDirectoryName(path)!);
        }
        catch
        {
            // Half a file would take the disk's last space from the game.
            File.Delete(beside);
            throw;
        }
    }

    /// <summary>What only a newer version knows names its replays in the text, too.</summary>
    private void DeleteReplaysBut(string text)
    {
        foreach (var file in Directory.EnumerateFiles(ReplayFolder, $"*{Replay.Ending}*").Where(file => !text.Contains(Path.GetFileName(file), StringComparison.Ordinal)))
        {
            try
            {
                File.Delete(file);
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                // Another program is reading it. It goes with the next one: everything is kept, so the answer must leave.
            }
        }
    }
}
