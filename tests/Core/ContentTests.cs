/*
 * Runs the content store and the web file cache against an HTTP listener on the loopback address,
 * whose faults each test sets up. Publish packs a zip into _files and lists it in _catalog,
 * LoadCatalog writes that list to disk and loads it, and Serve answers requests from _files in the
 * background. A test makes the host misbehave by changing _files after Publish, by cutting answers
 * short through _sends, or by turning off _knowsRanges. Downloads go to a temporary folder that
 * DataFolder.Path points to, and End puts the old path back.
 */
using System.Collections.Concurrent;
using System.IO.Compression;
using System.Net;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using R3;
using SkiaSharp;
using Tempolane.Engine;
using Tempolane.Tests.Net;
using Vay;
using Xunit;

namespace Tempolane.Tests.Core;

/// <summary>Downloads from a content host on this machine that behaves as badly as each test wants.</summary>
public sealed class ContentTests : NetTest
{
    /// <summary>
    /// The catalog holds this mark instead of a host, and Content.Transform swaps in the real
    /// address, so a test can send the same packages to another host.
    /// </summary>
    private const string Placeholder = "@Host@";
    private readonly string _before = DataFolder.Path;
    private readonly string _folder = Directory.CreateTempSubdirectory("tempolane").FullName;
    private readonly HttpListener _host;
    private readonly string _address;
    private readonly Dictionary<string, byte[]> _files = [];
    /// <summary>
    /// One entry for each request: the path, a space and the range, as in "/song bytes=1500-". The
    /// part after the space is empty when no range is used.
    /// </summary>
    private readonly List<string> _asked = [];
    private readonly List<object> _catalog = [];
    /// <summary>
    /// Gets the path and the number of bytes still due, and returns how many of them really go out.
    /// </summary>
    private Func<string, int, int> _sends = (_, length) => length;
    private bool _knowsRanges = true;

    public ContentTests()
    {
        DataFolder.Path = _folder;
        ResourceManager.Content = new ContentStore(Path.Combine(_folder, "Content"));
        (_host, _address) = Listen();
        // Not awaited: it runs beside the test until the host closes.
        _ = Serve();
    }

    /// <summary>
    /// The host closes first, which ends Serve. The flush has to come while the path still names
    /// the temporary folder, and the folder is deleted last.
    /// </summary>
    protected override void End()
    {
        _host.Close();
        DataFolder.Flush();
        DataFolder.Path = _before;
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void Content_is_listed_measured_downloaded_and_used()
    {
        Publish("song", ["boot"], ["common"], "newsong.txt", 300_000);
        Publish("common", [], ["base"], "common.txt", 100_000);
        Publish("base", [], [], "base.txt", 1000);
        Publish("other", ["later"], [], "other.txt", 10);
        LoadCatalog();
        // Only "song" has the label, but it needs "common", which needs "base", so all three
        // count. "other" has another label and does not.
        var size = _files["song"].Length + _files["common"].Length + _files["base"].Length;
        Assert.Equal(size, Result(ResourceManager.RequestGetDownloadSize("boot").FirstAsync()));
        var fractions = Result(ResourceManager.RequestDownloadAssetsStart("boot", TimeSpan.FromMilliseconds(100)).ToListAsync());
        Assert.All(fractions, fraction => Assert.InRange(fraction, 0, 0.999f));
        Assert.Equal(300_000, new FileInfo(Assets.FindFile("newsong.txt")!).Length);
        // Distinct keeps first appearances in order, so this also proves that a package is fetched
        // after those it needs.
        Assert.Equal(["base", "common", "song"], _asked.SelectMany(address => new[] { "base", "common", "song" }.Where(name => address.Contains(name, StringComparison.Ordinal))).Distinct());
        Assert.Null(Assets.FindFile("other.txt"));
        Assert.Equal(0, Result(ResourceManager.RequestGetDownloadSize("boot").FirstAsync()));
        var asked = _asked.Count;
        Result(ResourceManager.RequestDownloadAssetsStart("boot", TimeSpan.FromMilliseconds(100)).ToListAsync());
        // All is there already, so the second run asks the host for nothing.
        Assert.Equal(asked, _asked.Count);
        ResourceManager.ClearDownloadCache();
        Assert.Null(Assets.FindFile("newsong.txt"));
    }

    /// <summary>After a power cut, a package that is there would otherwise hold empty files, and never be fetched again.</summary>
    [Fact]
    public void A_package_gets_its_name_when_its_files_are_on_the_disk()
    {
        Publish("song", ["boot"], [], "newsong.txt", 300_000);
        LoadCatalog();
        var settled = new ConcurrentBag<(string Name, bool IsNamed)>();
        var usual = DataFolder.Settle;
        // Notes for each settled path whether a folder without the ending ".new" exists at that
        // moment. The pair ("newsong.txt", false) thus means that the file was settled before its
        // package got the final name. The bag allows calls from several threads.
        DataFolder.Settle = path => settled.Add((Path.GetFileName(path), Directory.GetDirectories(Path.Combine(_folder, "Content")).Any(static folder => !folder.EndsWith(".new", StringComparison.Ordinal))));
        Result(ResourceManager.RequestDownloadAssetsStart("boot", TimeSpan.FromMilliseconds(100)).ToListAsync());
        DataFolder.Settle = usual;
        Assert.Contains(("newsong.txt", false), settled);
        Assert.NotNull(Assets.FindFile("newsong.txt"));
    }

    [Fact]
    public void An_interrupted_transfer_goes_on_where_it_stopped()
    {
        Publish("song", ["boot"], [], "newsong.txt", 300_000);
        LoadCatalog();
        var cuts = 5;
        // The first five answers bring half of what is left, so 1/32 remains after them. The first
        // run gives up before that, and the second goes on from the part it finds.
        _sends = (path, length) => path == "/song" && cuts-- > 0 ? length / 2 : length;
        Assert.ThrowsAny<Exception>(() => Result(ResourceManager.RequestDownloadAssetsStart("boot", TimeSpan.FromMilliseconds(100)).ToListAsync()));
        Assert.Null(Assets.FindFile("newsong.txt"));
        Result(ResourceManager.RequestDownloadAssetsStart("boot", TimeSpan.FromMilliseconds(100)).ToListAsync());
        Assert.NotNull(Assets.FindFile("newsong.txt"));
        // Six requests in all: the first asks for the whole file, the other five for a range.
        Assert.Equal(5, _asked.Count(ask => ask.StartsWith("/song bytes=")));
        ResourceManager.StandbyDownloadAssets(["boot"]);
        Assert.NotNull(Assets.FindFile("newsong.txt"));
    }

    [Fact]
    public void A_package_that_cannot_be_had_holds_up_no_other_one()
    {
        foreach (var key in (string[])["gone", "damaged", "stuck", "song"])
        {
            Publish(key, ["boot"], [], key + ".txt", 10_000);
        }

        LoadCatalog();
        // Reversed bytes keep the length, so the size still fits the catalog and only the hash
        // gives the damage away.
        _files["damaged"] = [.. _files["damaged"].Reverse()];
        _files.Remove("gone");
        // Half of the rest never completes the file: with one byte left, 1 / 2 sends 0.
        _sends = (path, length) => path == "/stuck" ? length / 2 : length;
        Assert.ThrowsAny<Exception>(() => Result(ResourceManager.RequestDownloadAssetsStart("boot", TimeSpan.FromMilliseconds(100)).ToListAsync()));
        Assert.Equal(["song.txt"], new[] { "gone.txt", "damaged.txt", "stuck.txt", "song.txt" }.Where(file => Assets.FindFile(file) != null));
    }

    [Fact]
    public void What_is_left_of_a_longer_version_does_not_spoil_the_next_try()
    {
        Publish("song", ["boot"], [], "newsong.txt", 300_000);
        LoadCatalog();
        _sends = (path, length) => path == "/song" ? length / 2 : length;
        Assert.ThrowsAny<Exception>(() => Result(ResourceManager.RequestDownloadAssetsStart("boot", TimeSpan.FromMilliseconds(100)).ToListAsync()));
        _sends = (_, length) => length;
        // The part is now one byte longer than the package, so there is no rest to ask for and the
        // download must start over.
        File.WriteAllBytes(Assert.Single(Directory.GetFiles(Path.Combine(_folder, "Content"), "*.part")), new byte[_files["song"].Length + 1]);
        Result(ResourceManager.RequestDownloadAssetsStart("boot", TimeSpan.FromMilliseconds(100)).ToListAsync());
        Assert.NotNull(Assets.FindFile("newsong.txt"));
    }

    [Fact]
    public void A_host_that_only_sends_whole_files_begins_again()
    {
        Publish("song", ["boot"], [], "newsong.txt", 300_000);
        LoadCatalog();
        // Every answer now starts at byte 0. Had the client appended the third one to the halves
        // before it, the package would not be whole.
        _knowsRanges = false;
        var cuts = 2;
        _sends = (path, length) => path == "/song" && cuts-- > 0 ? length / 2 : length;
        Result(ResourceManager.RequestDownloadAssetsStart("boot", TimeSpan.FromMilliseconds(100)).ToListAsync());
        Assert.Equal(300_000, new FileInfo(Assets.FindFile("newsong.txt")!).Length);
    }

    [Fact]
    public void Damage_and_a_full_disk_are_told_and_leave_nothing_behind()
    {
        Publish("song", ["boot"], [], "newsong.txt", 300_000);
        LoadCatalog();
        var good = _files["song"];
        _files["song"] = [.. good.Reverse()];
        Assert.Contains("damaged", Assert.ThrowsAny<Exception>(() => Result(ResourceManager.RequestDownloadAssetsStart("boot", TimeSpan.FromMilliseconds(100)).ToListAsync())).Message);
        // Damaged data must not stay as a part either, or the next try would build on it.
        Assert.Empty(Directory.GetFileSystemEntries(Path.Combine(_folder, "Content")));
        _files["song"] = good;
        // The archive has over 300,000 bytes, so 1000 free ones are too few.
        ResourceManager.Content.FreeSpace = _ => 1000;
        Assert.Contains("no room", Assert.ThrowsAny<Exception>(() => Result(ResourceManager.RequestDownloadAssetsStart("boot", TimeSpan.FromMilliseconds(100)).ToListAsync())).Message);
        ResourceManager.Content.FreeSpace = _ => long.MaxValue;
        Result(ResourceManager.RequestDownloadAssetsStart("boot", TimeSpan.FromMilliseconds(100)).ToListAsync());
        Assert.NotNull(Assets.FindFile("newsong.txt"));
    }

    [Fact]
    public void What_cannot_be_unpacked_takes_no_more_room_than_its_archive()
    {
        // Both entries have the same name, so the archive arrives with the right size and hash but
        // fails when unpacked. Only the ".part" file may be left, and no half-filled folder.
        Publish("song", ["boot"], [], "newsong.txt", 1000, entries: 2);
        LoadCatalog();
        Assert.ThrowsAny<Exception>(() => Result(ResourceManager.RequestDownloadAssetsStart("boot", TimeSpan.FromMilliseconds(100)).ToListAsync()));
        Assert.EndsWith(".part", Assert.Single(Directory.GetFileSystemEntries(Path.Combine(_folder, "Content"))), StringComparison.Ordinal);
    }

    [Fact]
    public void A_package_that_cannot_be_deleted_stays_in_use()
    {
        Publish("song", ["boot"], [], "newsong.txt", 1000);
        LoadCatalog();
        Result(ResourceManager.RequestDownloadAssetsStart("boot", TimeSpan.FromMilliseconds(100)).ToListAsync());
        var obstacle = Assert.Single(Directory.GetDirectories(Path.Combine(_folder, "Content"))) + ".old";
        // A file with the package's name plus ".old" stands in the way of Clear. The package then
        // has to stay usable, and the same call succeeds once the file is gone.
        File.WriteAllText(obstacle, "");
        ResourceManager.Content.Clear(["song"]);
        Assert.NotNull(Assets.FindFile("newsong.txt"));
        File.Delete(obstacle);
        ResourceManager.Content.Clear(["song"]);
        Assert.Null(Assets.FindFile("newsong.txt"));
    }

    [Fact]
    public void A_broken_catalog_leaves_the_good_one_in_place()
    {
        var context = new SceneObject("Context").Add<VolatileContext>();
        var path = Path.Combine(_folder, "Catalog", "catalog_boot.json");
        const string Good = """{ "packages": [] }""";
        _files["catalog_boot.json.gz"] = Gzip.Pack(Encoding.UTF8.GetBytes(Good));
        Run(ResourceManager.DownloadCatalogGzipAsync(_address + "/catalog_boot.json", "catalog_boot.json", ".gz"));
        Assert.Equal((Good, true), (File.ReadAllText(path), VolatileContext.Instance.isNetworkOn));
        // The cases are a stream without its 8-byte trailer and one byte more, bytes that are not
        // gzip, no file at all (answered with 404), and a catalog that unpacks well but has no
        // packages. The last one counts as a working network, yet the good catalog stays as well.
        foreach (var (broken, hasCome) in new (byte[]?, bool)[] { (_files["catalog_boot.json.gz"][..^9], false), ([1, 2, 3], false), (null, false), (Gzip.Pack("{}"u8.ToArray()), true) })
        {
            // Starts from the opposite of the expected value, so the call itself has to set it.
            VolatileContext.Instance.isNetworkOn = !hasCome;
            _files["catalog_boot.json.gz"] = broken!;
            Run(ResourceManager.DownloadCatalogGzipAsync(_address + "/catalog_boot.json", "catalog_boot.json", ".gz"));
            Assert.Equal((Good, hasCome), (File.ReadAllText(path), VolatileContext.Instance.isNetworkOn));
        }

        Assert.True(context.IsAlive());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_host_that_sends_nothing_or_a_byte_now_and_then_fails_a_download_and_holds_up_no_web_file(bool drips)
    {
        using var silent = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0);
        silent.Start();
        // Without a drip, connections are opened but never answered. Reading end.Exception marks
        // the failure as observed when the listener stops.
        if (drips)
        {
            // It ends with the listener.
            _ = Drip(silent).ContinueWith(static end => _ = end.Exception, TaskScheduler.Default);
        }

        var address = $"http://{silent.LocalEndpoint}";
        Publish("song", ["boot"], [], "newsong.txt", 300_000);
        LoadCatalog();
        // This must follow LoadCatalog, which sets Transform to the working host.
        ResourceManager.Content.Transform = path => path.Replace(Placeholder, address);
        // A drip comes about every 10 ms, well under this limit, so watching only the gap between
        // two bytes would not end that case.
        WebLimits.Silence = TimeSpan.FromMilliseconds(50);

        Assert.Throws<IOException>(() => Result(ResourceManager.RequestDownloadAssetsStart("boot", TimeSpan.FromMilliseconds(100)).ToListAsync()));
        Assert.False(Result(WebFileCache.CacheFileAsync(address + "/a.png", WebFileCache.FileType.Image)).Success);
        Assert.Null(Result(WebFileCache.FetchSpriteAsync(address + "/a.png")));
        Assert.Equal(0ul, Result(WebFileCache.GetFileSizeAsync(address + "/a.png")));
    }

    [Fact]
    public void A_game_that_starts_anew_has_no_download_of_the_one_before()
    {
        using var silent = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0);
        silent.Start();
        var package = new ContentPackage { Key = "song", Address = $"http://{silent.LocalEndpoint}/song", Size = 10, Hash = "" };
        // The host never answers, so this download can end here only by being cancelled, and it
        // must have ended when FreshGame.Start returns.
        var running = Transfers.Run(token => new ContentDownload(package, package.Address, Path.Combine(_folder, "song")).Run(_ => { }, token), default);
        FreshGame.Start();
        Assert.True(running.IsCanceled);
    }

    [Theory]
    [InlineData("null")]
    [InlineData("[]")]
    [InlineData("{}")]
    [InlineData("{ 'key': '../../evil' }")]
    [InlineData("{ 'key': '.hidden' }")]
    [InlineData("{ 'key': '' }")]
    [InlineData("{ 'key': 'very, very long' }")]
    [InlineData("{ 'key': null }")]
    [InlineData("{ 'key': 'bad', 'labels': null }")]
    [InlineData("{ 'key': 'bad', 'needs': null }")]
    [InlineData("{ 'key': 'bad', 'needs': [null] }")]
    [InlineData("{ 'key': 'bad', 'size': 0 }")]
    [InlineData("{ 'key': 'bad', 'size': -1 }")]
    [InlineData("{ 'key': 'bad', 'size': 9223372036854775807 }")]
    [InlineData("{ 'key': 'bad', 'size': 'many' }")]
    [InlineData("{ 'key': 'bad', 'hash': '12' }")]
    public void A_bad_entry_of_the_catalog_is_left_out_and_spoils_no_other_one(string entry)
    {
        var bad = JsonNode.Parse(entry.Replace('\'', '"').Replace("very, very long", new string('a', 250), StringComparison.Ordinal));
        // Fills in the missing fields, so that an entry is refused for the field it is about.
        // TryAdd leaves given values alone, and null, an array and an empty object stay as they
        // are.
        if (bad is JsonObject { Count: > 0 } fields)
        {
            foreach (var (name, value) in new (string, JsonNode)[] { ("address", ""), ("size", 1), ("hash", new string('0', 64)) })
            {
                fields.TryAdd(name, value);
            }
        }

        Publish("good", ["boot"], [], "newsong.txt", 1000);
        // The bad entry comes first, so a reader that stopped at it would miss the good one.
        _catalog.Insert(0, bad!);
        LoadCatalog();
        Assert.Equal(["good"], ResourceManager.Content.Keys);
        Assert.Equal(_files["good"].Length, Result(ResourceManager.RequestGetDownloadSize("boot").FirstAsync()));
    }

    [Fact]
    public void A_host_that_sends_more_than_it_should_is_refused()
    {
        var context = new SceneObject("Context").Add<VolatileContext>();
        // The zeros shrink when packed; the limit is passed by one byte only once they are
        // unpacked.
        _files["catalog_boot.json.gz"] = Gzip.Pack(new byte[WebLimits.LargestCatalog + 1]);
        Run(ResourceManager.DownloadCatalogGzipAsync(_address + "/catalog_boot.json", "catalog_boot.json", ".gz"));
        Assert.False(VolatileContext.Instance.isNetworkOn || File.Exists(Path.Combine(_folder, "Catalog", "catalog_boot.json")));
        Assert.True(context.IsAlive());

        _files["large.png"] = new byte[WebLimits.LargestPicture + 1];
        Assert.False(Result(WebFileCache.CacheFileAsync(_address + "/large.png", WebFileCache.FileType.Image)).Success);
        Assert.Null(Result(WebFileCache.FetchSpriteAsync(_address + "/large.png")));
        Assert.Empty(Directory.GetFiles(Path.Combine(_folder, "Cache01")));

        // 4096 x 2049 pixels is one row more than 4096 x 2048, while the encoded picture stays
        // small. It is the number of pixels that must be refused, not the bytes.
        using var surface = SKSurface.Create(new SKImageInfo(1 << 12, (1 << 11) + 1, SKColorType.Gray8));
        using var picture = surface.Snapshot();
        using var small = picture.Encode(SKEncodedImageFormat.Png, 100);
        Assert.Null(Sprite.Decode("many pixels", small.ToArray()));

        Publish("song", ["boot"], [], "newsong.txt", 300_000);
        LoadCatalog();
        // One byte more than the catalog lists. Whatever file remains must be empty, so nothing of
        // the refused answer is kept.
        _files["song"] = [.. _files["song"], 0];
        Assert.ThrowsAny<InvalidDataException>(() => Result(ResourceManager.RequestDownloadAssetsStart("boot", TimeSpan.FromMilliseconds(100)).ToListAsync()));
        Assert.All(Directory.GetFiles(Path.Combine(_folder, "Content")), file => Assert.Equal(0, new FileInfo(file).Length));
    }

    [Fact]
    public void A_small_archive_cannot_fill_the_disk()
    {
        // Ten million zeros pack into a tiny archive whose size and hash match the catalog, so the
        // refusal has to come while unpacking.
        Publish("song", ["boot"], [], "newsong.txt", 10_000_000, level: CompressionLevel.SmallestSize);
        LoadCatalog();
        Assert.ThrowsAny<InvalidDataException>(() => Result(ResourceManager.RequestDownloadAssetsStart("boot", TimeSpan.FromMilliseconds(100)).ToListAsync()));
        Assert.EndsWith(".part", Assert.Single(Directory.GetFileSystemEntries(Path.Combine(_folder, "Content"))), StringComparison.Ordinal);
    }

    /// <summary>This listener cannot ask for any free port, and another process may take the one that was free a moment ago.</summary>
    private static (HttpListener Host, string Address) Listen()
    {
        while (true)
        {
            using var port = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0);
            port.Start();
            var address = $"http://{port.LocalEndpoint}";
            // The port must be let go before HttpListener can take it. If another process is
            // quicker, Start throws and the loop tries a new port.
            port.Stop();
            var host = new HttpListener { Prefixes = { address + "/" } };
            try
            {
                host.Start();
                return (host, address);
            }
            catch (HttpListenerException)
            {
                host.Close();
            }
        }
    }

    /// <summary>Answers with a byte now and then until the game has hung up on it.</summary>
    private static async Task Drip(System.Net.Sockets.TcpListener host)
    {
        // Serves one caller at a time until a write fails. Accepting lies outside the try, so
        // stopping the listener ends the whole method.
        while (true)
        {
            using var call = await host.AcceptTcpClientAsync().ConfigureAwait(false);
            try
            {
                // No length is announced, so the reader cannot know when the body ends.
                await call.GetStream().WriteAsync("HTTP/1.1 200 OK\r\n\r\n"u8.ToArray()).ConfigureAwait(false);
                while (true)
                {
                    await call.GetStream().WriteAsync(new byte[1]).ConfigureAwait(false);
                    await Task.Delay(10).ConfigureAwait(false);
                }
            }
            catch (IOException)
            {
                // The next one who asks.
            }
        }
    }

    /// <summary>
    /// Result wants a task with a value, which Done adds; an exception still comes through.
    /// </summary>
    private static void Run(Task task) => Result(Done(task));

    private static async Task<bool> Done(Task task)
    {
        await task;
        return true;
    }

    /// <summary>
    /// Size and hash go into the catalog as they are now. A later change to _files is therefore a
    /// mismatch that the client has to notice.
    /// </summary>
    private void Publish(string key, string[] labels, string[] needs, string file, int size, int entries = 1, CompressionLevel level = CompressionLevel.NoCompression)
    {
        using var archive = new MemoryStream();
        // The zip writes its directory when it is disposed, so the bytes are taken only after this
        // block, from a stream left open.
        using (var zip = new ZipArchive(archive, ZipArchiveMode.Create, leaveOpen: true))
        {
            for (var i = 0; i < entries; i++)
            {
                using var entry = zip.CreateEntry("texts/" + file, level).Open();
                // Random bytes keep the archive about as large as the file, while zeros make it
                // shrink under compression.
                entry.Write(level == CompressionLevel.NoCompression ? RandomNumberGenerator.GetBytes(size) : new byte[size]);
            }
        }

        _files[key] = archive.ToArray();
        _catalog.Add(new { key, labels, needs, address = $"{Placeholder}/{key}", size = _files[key].Length, hash = Convert.ToHexStringLower(SHA256.HashData(_files[key])) });
    }

    /// <summary>
    /// Writes the list as it stands, so each Publish has to come before it.
    /// </summary>
    private void LoadCatalog()
    {
        ResourceManager.Content.Transform = address => address.Replace(Placeholder, _address);
        var path = Path.Combine(_folder, "catalog.json");
        File.WriteAllBytes(path, JsonSerializer.SerializeToUtf8Bytes(new { packages = _catalog }));
        Result(ResourceManager.LoadContentCatalog(path).FirstAsync());
    }

    private async Task Serve()
    {
        while (_host.IsListening)
        {
            HttpListenerContext call;
            try
            {
                // Closing the host makes the waiting call throw, which is the way out of the loop.
                call = await _host.GetContextAsync().ConfigureAwait(false);
            }
            catch (Exception)
            {
                return;
            }

            var path = call.Request.Url!.AbsolutePath;
            var range = _knowsRanges ? call.Request.Headers["Range"] : null;
            lock (_asked)
            {
                _asked.Add($"{path} {range}");
            }

            // A missing name and a null value both give 404.
            if (!_files.TryGetValue(path[1..], out var file) || file == null)
            {
                call.Response.StatusCode = 404;
                call.Response.Close();
                continue;
            }

            // Takes the open form only: "bytes=1500-" gives 1500.
            var from = range == null ? 0 : int.Parse(range["bytes=".Length..].TrimEnd('-'));
            call.Response.StatusCode = range == null ? 200 : 206;
            // Announces the whole rest even if _sends lets fewer bytes through, so that the client
            // can tell a cut answer from a complete one.
            call.Response.ContentLength64 = file.Length - from;
            var count = _sends(path, file.Length - from);
            try
            {
                await call.Response.OutputStream.WriteAsync(file.AsMemory(from, count)).ConfigureAwait(false);
                if (count == file.Length - from)
                {
                    call.Response.Close();
                }
                else
                {
                    // Abort drops the connection in the middle of the body, as a broken line
                    // would.
                    call.Response.Abort();
                }
            }
            catch (Exception)
            {
                // The client may have hung up first; the loop then goes on to the next request.
                call.Response.Abort();
            }
        }
    }
}
