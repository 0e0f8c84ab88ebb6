/*
 * Runs the audio file installers against an HTTP server that answers from `_files` and notes each
 * requested path in `_asked`. A test fills `_files`, describes the bytes with Entry, publishes the
 * entries as the catalogue through Installer, and then downloads with Download or step by step.
 * The bytes have to be in `_files` before Entry is called, because size, crc and hash are computed
 * from them. The data folder and the catalogue are shared by the whole process, so the constructor
 * redirects the folder and Dispose puts both back.
 */
using System.IO.Compression;
using System.Security.Cryptography;
using Tempolane.Engine;
using Tempolane.Tests.Net;
using Vay;

namespace Tempolane.Tests.Music;

/// <summary>Sound files from a server on this machine into a data folder of their own.</summary>
public sealed class AudioFileInstallerTests : MusicTests
{
    private readonly LocalServer _server = new();
    /// <summary>
    /// Field initialisers run before the constructor body, so this still reads the folder from
    /// before the redirect.
    /// </summary>
    private readonly string _dataBefore = DataFolder.Path;
    private readonly string _data = Directory.CreateTempSubdirectory("data").FullName;
    private readonly Dictionary<string, byte[]> _files = [];
    private readonly List<string> _asked = [];

    public AudioFileInstallerTests()
    {
        DataFolder.Path = _data;
        // The path comes with a leading slash, so "/B.acb" looks up "B.acb". A name without an
        // entry gives an empty 404, and the request is noted all the same.
        _server.OnPost = (path, _) =>
        {
            _asked.Add(path);
            return Task.FromResult<Reply?>(_files.TryGetValue(path[1..], out var file) ? new(200, file) : new(404, []));
        };
    }

    public override void Dispose()
    {
        // The base class destroys the installers first, before the catalogue, server and folder
        // they work with are taken away.
        base.Dispose();
        Assets.Put("AudioCatalog", new AudioCatalogAsset());
        _server.Dispose();
        DataFolder.Path = _dataBefore;
        Directory.Delete(_data, recursive: true);
    }

    [Fact]
    public void A_downloaded_bank_is_played_and_only_fetched_again_when_the_catalogue_has_another()
    {
        // Bank writes the sound and the bank description into the test's sound folder, where
        // Package finds them for the next line.
        Bank("V_New", "hello");
        _files["V_New.acb"] = Package("V_New.bank.xml", "second.ogg");
        var file = Entry("V_New", "V_New.acb");
        var installer = Installer(file);
        // The repeated id and the one that the catalogue lacks must lead neither to an error nor
        // to a second request.
        Download(installer, "V_New", "V_New", "Unknown");
        Assert.Equal((false, file.fileSize), (installer.IsError, installer.GetInstallFileSize("V_New")));
        Assert.Equal(["/V_New.acb"], _asked);

        // The base class switches installed files off, so a test that wants to hear a downloaded
        // bank has to switch them on before loading it.
        Sound.UseInstalledFiles = true;
        Sound.LoadBank("V_New");
        Sounds.WaitUntil(() => !Sound.IsBankLoading());
        Assert.NotNull(Sound.PlayByCueId("hello"));

        Download(installer, "V_New");
        Assert.Single(_asked);
        // The catalogue holds this same object, so the installer sees the change. Size and crc
        // still agree; another hash alone puts the file back on the list.
        file.hash = new string('0', 32);
        Assert.Equal(["V_New"], installer.GetAllDownloadList());
    }

    [Fact]
    public void A_bad_file_neither_replaces_the_good_one_nor_ends_outside_the_folder()
    {
        _files["B.acb"] = [1, 2, 3];
        var good = Entry("B", "B.acb");
        // The third argument names the bytes to measure, since nothing is served under this file
        // name. The entry is correct in size and hash, so its path is what has to be refused.
        var outside = Entry("Out", "../B.acb", "B.acb");
        var missing = Entry("None", "None.acb", "B.acb");
        var installer = Installer(good, outside, missing);

        // Before the first download there is not even a folder.
        installer.ClearDownloadedDataExceptPreInstall();
        Download(installer, "B");
        var path = installer.GetFilePath("B")!;

        // The server goes on sending the same three bytes, which no longer agree with the
        // catalogue. The new hash causes a second download, and that download has to fail its
        // check.
        good.hash = "other";
        good.crc++;
        foreach (var id in (string[])["B", "Out", "None"])
        {
            // Each round begins with an emptied queue, so that the error waited for belongs to
            // this id.
            installer.ResetDownloadQueue();
            installer.AddInstallRequest(id);
            installer.StartDownload(false);
            Sounds.WaitUntil(() => installer.IsError);
            // A failed download still counts as downloading, which is why waits in this class also
            // look at IsError.
            Assert.True(installer.IsDownloading);
        }
        Assert.Equal([1, 2, 3], File.ReadAllBytes(path));
        // Exactly one file in the whole tree means that no half-finished download is left over and
        // that "../B.acb" did not land one folder higher.
        Assert.Equal([path], Directory.GetFiles(_data, "*", SearchOption.AllDirectories));
        Assert.Null(installer.GetFilePath("Out"));

        installer.ClearDownloadedDataExceptPreInstall();
        Assert.False(File.Exists(path));
    }

    [Fact]
    public void Shipped_files_count_as_installed_and_companions_are_queued_with_their_bank()
    {
        _files["B.acb"] = _files["B.awb"] = [1];
        // SE_SYS is never downloaded here, yet it counts as installed: its request leaves nothing
        // to do and the progress stands at 1 at once.
        var installer = Installer(Entry("SE_SYS", "B.acb"), Entry("B", "B.acb"), Entry("B_awb", "B.awb"));
        installer.AddInstallRequest("SE_SYS");
        installer.StartDownload(false);
        Assert.Equal((false, 1f), (installer.IsDownloading, installer.TotalProgress));

        installer.AddInstallRequest("B");
        // Asking for B also queues B_awb. Both files hold one byte, so the total is 2.
        Assert.Equal((2, 0f), (installer.TotalDownloadSize, installer.TotalProgress));
        installer.StartDownload(false);
        // A repeated request during the transfer must not count the two bytes again.
        installer.AddInstallRequest("B");
        Assert.Equal(2, installer.TotalDownloadSize);
        // Without ids this adds no request and just waits for what is queued.
        Download(installer);
        Assert.Equal(["/B.acb", "/B.awb"], _asked);
    }

    /// <summary>The loading screen and the background loader want the same file.</summary>
    [Fact]
    public void Installers_share_a_transfer_and_who_stops_or_begins_again_spoils_nobodys_file()
    {
        _files["B.acb"] = [1, 2, 3];
        // Tuple elements are evaluated from left to right, so the catalogue is in place before the
        // background installer is created.
        var (screen, background) = (Installer(Entry("B", "B.acb")), Service<AudioFileBackInstaller>());
        Sounds.WaitUntil(() => background.IsInitialized);
        background.OverwriteSourceUrl(_server.HttpAddress);
        var answer = _server.OnPost;
        var held = new TaskCompletionSource();
        // The inner handler notes the request at once, but the reply waits for `held`. The lambda
        // captures the variable and not its value, so a new TaskCompletionSource assigned later
        // holds back the next request.
        _server.OnPost = async (path, body) =>
        {
            var reply = await answer(path, body);
            await held.Task;
            return reply;
        };
        Begin(background);
        Begin(screen);
        Sounds.WaitUntil(() => _asked.Count > 0);
        // While the reply is held, the screen leaves and joins again, and then the installer that
        // began the transfer leaves. The screen must still get its file, from the one request made
        // so far.
        screen.ResetDownloadQueue();
        Begin(screen);
        background.ResetDownloadQueue();
        held.SetResult();
        Sounds.WaitUntil(() => !screen.IsDownloading || screen.IsError);
        Assert.Equal((false, false, 1), (screen.IsError, screen.IsRequiredDownload("B"), _asked.Count));

        // Alone, and begun anew while the stopped transfer still ends.
        held = new TaskCompletionSource();
        // The file has to go first, otherwise B would count as installed and nothing would be
        // transferred.
        screen.ClearDownloadedData("B");
        Begin(screen);
        Sounds.WaitUntil(() => _asked.Count > 1);
        screen.ResetDownloadQueue();
        Begin(screen);
        held.SetResult();
        Sounds.WaitUntil(() => !screen.IsDownloading || screen.IsError);
        Assert.Equal((false, false), (screen.IsError, screen.IsRequiredDownload("B")));
        Assert.Equal([screen.GetFilePath("B")], Directory.GetFiles(_data, "*", SearchOption.AllDirectories));

        static void Begin(AudioFileInstaller installer)
        {
            installer.AddInstallRequest("B");
            installer.StartDownload(isBackLoad: false);
        }
    }

    private void Download(AudioFileInstaller installer, params string[] ids)
    {
        foreach (var id in ids)
        {
            installer.AddInstallRequest(id);
        }
        installer.StartDownload(isBackLoad: false);
        // An error ends the wait too, so a failed download shows up in the caller's assertions.
        Sounds.WaitUntil(() => !installer.IsDownloading || installer.IsError);
    }

    /// <summary>
    /// Publishes the catalogue before the installer exists, then returns once it has initialised.
    /// Calling it again replaces the catalogue for the whole process.
    /// </summary>
    private AudioFileInstaller Installer(params AudioFileInfo[] files)
    {
        Assets.Put("AudioCatalog", new AudioCatalogAsset { audioCatalogTable = [.. files] });
        var installer = Service<AudioFileInstaller>();
        installer.OverwriteSourceUrl(_server.HttpAddress.TrimEnd('/'));
        Sounds.WaitUntil(() => installer.IsInitialized);
        return installer;
    }

    /// <summary>
    /// Describes the bytes stored under `like`, or under the file name when `like` is null. A
    /// missing key throws, so a file that the server shall not have needs `like`.
    /// </summary>
    private AudioFileInfo Entry(string id, string fileName, string? like = null)
    {
        var content = _files[like ?? fileName];
        // Crc32.Of reads from a path, so the bytes go through a temporary file. It is deleted at
        // once because tests list everything in this folder.
        var path = Path.Combine(_data, "crc");
        File.WriteAllBytes(path, content);
        var crc = Crc32.Of(path);
        File.Delete(path);
        return new() { id = id, fileName = fileName, fileSize = content.Length, crc = crc, hash = Convert.ToHexStringLower(MD5.HashData(content)) };
    }

    private byte[] Package(params string[] files)
    {
        using var content = new MemoryStream();
        // The archive writes its directory of entries when it is disposed, so this block has to
        // end before the bytes are taken. ToArray still works on the stream that the archive has
        // closed.
        using (var archive = new ZipArchive(content, ZipArchiveMode.Create))
        {
            foreach (var file in files)
            {
                archive.CreateEntryFromFile(Sounds.Find(file)!, file);
            }
        }
        return content.ToArray();
    }
}
