using System.Text.Json;
using System.Text.Json.Nodes;

namespace Tempolane.StandIn;

/// <summary>Marks what an endpoint group keeps for the server's next run, beside the players. See <c>--keep</c>.</summary>
[AttributeUsage(AttributeTargets.Field)]
internal sealed class KeptAttribute : Attribute;

// Goes on tomorrow: players and what they share are written to a file, and read from it at the start.
public sealed partial class StandInServer
{
    private const int Format = 1;
    private static readonly TimeSpan KeepInterval = TimeSpan.FromSeconds(1);

    private readonly Lock _writing = new();
    private string? _keepFile;
    private bool _hasChanged;
    private DateTime _keptAt;

    /// <summary>A damaged file is refused as a whole, before anything of it counts.</summary>
    private void ReadKept(string path)
    {
        if (!File.Exists(path))
        {
            _keepFile = path;
            return;
        }

        try
        {
            var kept = JsonNode.Parse(File.ReadAllText(path))!.AsObject();
            if (kept["format"]!.GetValue<int>() != Format)
            {
                throw new InvalidDataException("It has another format");
            }

            var snapshot = new Snapshot(Players);
            Players.Read(kept["players"]!.AsObject(), snapshot);
            foreach (var group in _routes.Groups)
            {
                snapshot.ReadFields(kept["groups"]![group.GetType().Name]?.AsObject() ?? [], group);
            }

            _keepFile = path;
        }
        catch (Exception failure)
        {
            throw new IOException($"{path} cannot be used, and stays as it is: {failure.Message}", failure);
        }
    }

    /// <summary>Writes the file if anything has happened. Who kills the server loses its last second.</summary>
    private void Keep(bool isLast = false)
    {
        if (_keepFile == null)
        {
            return;
        }

        lock (_writing)
        {
            string? text = null;
            Edit(() =>
            {
                if (isLast || (_hasChanged && DateTime.UtcNow - _keptAt >= KeepInterval))
                {
                    (_hasChanged, _keptAt, text) = (false, DateTime.UtcNow, Describe());
                }
            });
            if (text != null)
            {
                Write(_keepFile, text);
            }
        }
    }

    private string Describe()
    {
        var snapshot = new Snapshot(Players);
        return new JsonObject
        {
            ["format"] = Format,
            ["players"] = Players.Write(snapshot),
            ["groups"] = new JsonObject(_routes.Groups.Select(group => KeyValuePair.Create(
                group.GetType().Name, (JsonNode?)snapshot.WriteFields(group, field => Attribute.IsDefined(field, typeof(KeptAttribute)))))),
        }.ToJsonString(new JsonSerializerOptions { WriteIndented = true });
    }

    /// <summary>Beside the old file, then into its place. It holds the keys to all accounts, so only its owner may read it.</summary>
    private void Write(string path, string text)
    {
        try
        {
            var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
            if (!OperatingSystem.IsWindows())
            {
                options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
            }

            using (var file = new FileStream(path + ".new", options))
            {
                file.Write(System.Text.Encoding.UTF8.GetBytes(text));
                file.Flush(flushToDisk: true);
            }

            File.Move(path + ".new", path, overwrite: true);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            _hasChanged = true;
            LogError($"The players could not be kept: {failure.Message}");
        }
    }
}
