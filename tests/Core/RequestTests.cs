/*
 * Checks the request queue itself and the file and HTTP handlers that answer through observables.
 * The queue test ticks by hand with a request that finishes on command, while the others wait
 * through Answer, which runs frames until the first value arrives. Files go to a temporary folder
 * for each test, and posts to a local server that echoes what it gets.
 */
using System.Text;
using Gpf;
using Gpf.FileAccess;
using Gpf.Net;
using R3;
using Tempolane.Engine;
using Tempolane.Tests.Net;
using Xunit;

namespace Tempolane.Tests.Core;

public sealed class RequestTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("tempolane").FullName;

    public RequestTests() => Loop.Reset();

    /// <summary>
    /// The loop is reset before the folder goes, so that nothing of the test's scene is left
    /// working on files in it.
    /// </summary>
    public void Dispose()
    {
        Loop.Reset();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void The_queue_keeps_its_order_and_its_limit()
    {
        var queue = new AsyncRequestHandler(5);
        var heard = new List<string>();
        // The list is made once, because the same request objects are inspected later.
        var work = Enumerable.Range(0, 8).Select(number => new Work { Parameters = number.ToString() }).ToList();
        var subscriptions = work.ConvertAll(one => queue.Enqueue(one).Subscribe(heard.Add, _ => heard.Add("end")));
        queue.Enqueue(new Work { Parameters = "nobody listens" });
        // Request 1 is given up before the first tick, so the five places go to 0, 2, 3, 4 and 5.
        subscriptions[1].Dispose();
        queue.Tick();
        Assert.Equal("0 2 3 4 5", string.Join(' ', work.Where(one => one.State == AsyncRequestState.Processing).Select(one => one.Parameters)));
        work[2].IsReady = true;
        // This tick lets the request turn to Done, and only the next one delivers its answer and
        // gives the free place to 6.
        queue.Tick();
        Assert.Empty(heard);
        queue.Tick();
        Assert.Equal(["2", "end"], heard);
        Assert.Equal(AsyncRequestState.Processing, work[6].State);
        queue.AbortAllRequests();
        Assert.True(queue.IsEmpty);
        // The answered request 2 is missing here. The others were stopped, whether given up (1),
        // running (0, 3, 4, 5, 6) or still waiting (7). Both sides are sorted, since the order of
        // stopping does not matter.
        Assert.Equal("1 0 3 4 5 6 7".Split(' ').Order(), work.Where(one => one.WasStopped).Select(one => one.Parameters).Order());
        // Aborted requests send neither a value nor an end to their listeners.
        Assert.Equal(2, heard.Count);
    }

    [Fact]
    public void Files_are_saved_loaded_and_deleted_plain_and_compressed()
    {
        var files = new SceneObject("Files").Add<FileAccessRequestHandler>();
        var plain = Path.Combine(_folder, "deep", "Player.txt");
        var packed = plain + ".gz";
        Assert.Equal(LoadRequest.ResponseState.FileNotFound, Answer(files.LoadRequest(plain)).State);
        // The folder "deep" does not exist yet, so saving has to create it.
        Assert.Equal(SaveRequest.ResponseState.Succeeded, Answer(files.SaveRequest(plain, "héros")).State);
        // A read-only file must not keep the next save from replacing it.
        File.SetAttributes(plain, FileAttributes.ReadOnly);
        Assert.Equal(SaveRequest.ResponseState.Succeeded, Answer(files.SaveRequest(plain, "héros 2")).State);
        Assert.Equal(("héros 2", true), (Answer(files.LoadRequest(plain)).DataString, File.Exists(plain)));
        // With a packed path given, the plain file is no substitute, even though it exists.
        Assert.Equal(LoadRequest.ResponseState.FileNotFound, Answer(files.LoadRequest(plain, packed)).State);
        Assert.Equal(SaveRequest.ResponseState.Succeeded, Answer(files.SaveRequest(plain, "packed", packed)).State);
        // Saving packed removes the plain file, so that no older state stays beside the new one.
        Assert.Equal(["Player.txt.gz"], Directory.GetFiles(Path.GetDirectoryName(plain)!).Select(Path.GetFileName));
        Assert.Equal("packed", Answer(files.LoadRequest(plain, packed)).DataString);
        File.WriteAllText(packed, "no archive");
        // A damaged archive is told apart from a missing one.
        Assert.Equal(LoadRequest.ResponseState.Failed, Answer(files.LoadRequest(plain, packed)).State);
        // The other direction differs: a plain save leaves the packed file alone, which is why it
        // is the one still there after the deletions.
        Assert.Equal(SaveRequest.ResponseState.Succeeded, Answer(files.SaveRequest(plain, "plain again")).State);
        Assert.Equal(DeleteRequest.ResponseState.Succeeded, Answer(files.DeleteRequest(plain)).State);
        Assert.Equal(DeleteRequest.ResponseState.FileNotFound, Answer(files.DeleteRequest(plain)).State);
        Assert.Equal([packed], Directory.GetFiles(Path.GetDirectoryName(plain)!));
    }

    [Fact]
    public void Saves_on_one_path_end_in_their_order_also_when_the_program_ends()
    {
        var files = new SceneObject("Files").Add<FileAccessRequestHandler>();
        var path = Path.Combine(_folder, "Player.txt");
        for (var i = 0; i < 8; i++)
        {
            // Each text ends with its number, so the end of the file tells which save was written
            // last.
            files.SaveRequest(path, new string('x', 100_000) + i).Subscribe();
        }

        Loop.Current.RunFrame();
        // After a single frame the handler is gone, and the flush has to finish what is still
        // being written before the file is read.
        files.Object.DestroyNow();
        DataFolder.Flush();
        Assert.EndsWith("x7", File.ReadAllText(path));
        Assert.Null(FileAccessRequestHandler.Instance);
    }

    [Fact]
    public void Posts_answer_with_whatever_came_back()
    {
        using var server = new LocalServer();
        // The method name becomes the path, as in "/bad". A null reply stands for a connection
        // that brings no answer.
        server.OnPost = (path, body) => Task.FromResult<Reply?>(path == "/cut" ? null : new Reply(path == "/bad" ? 500 : 200, body));
        var web = new SceneObject("Web").Add<HttpRequestHandler>();
        var good = Answer(web.HttpRequest_Post_Json(server.HttpAddress, "good", [new HttpHeaderItem { name = "Content-Type", value = "text/plain" }], "{é}"));
        Assert.Equal((200, "{é}", false), (good.statusCode, good.text, good.isTimeOut));
        var bad = Answer(web.HttpRequest_Post_Protobuf(server.HttpAddress, "bad", [], [1, 2]));
        // An error status still hands over the body that came with it.
        Assert.Equal((500, 2), (bad.statusCode, bad.data.Length));
        // Status 0 means that no answer came: here from a request without a reply, below from an
        // address that is none and from a scheme that is not HTTP.
        Assert.Equal(0, Answer(web.HttpRequest_Post_Json(server.HttpAddress, "cut", [], "")).statusCode);
        Assert.Equal(0, Answer(web.HttpRequest_Post_Json("no address", "", [], "")).statusCode);
        Assert.Equal(0, Answer(web.HttpRequest_Post_Json("ftp://localhost", "", [], "")).statusCode);
    }

    /// <summary>
    /// Fails if the stream ends without a value, because FirstAsync then throws.
    /// </summary>
    private static T Answer<T>(Observable<T> stream) => RunFrames.Result(stream.FirstAsync(), seconds: 0.001);

    /// <summary>
    /// A request that stays in processing until the test sets IsReady, and remembers whether it was
    /// disposed of.
    /// </summary>
    private sealed class Work : AsyncRequestBase<string, string>
    {
        public bool IsReady { get; set; }

        public bool WasStopped { get; private set; }

        public override string Parameters { get; set; } = "";

        protected override void StartProcess_Internal() { }

        protected override void UpdateInProcessing_Internal()
        {
            if (IsReady)
            {
                ResponseData = Parameters;
                State = AsyncRequestState.Done;
            }
        }

        protected override void Dispose_Internal() => WasStopped = true;
    }
}
