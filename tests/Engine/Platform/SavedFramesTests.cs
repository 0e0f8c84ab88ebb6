/*
 * Runs seeded random saves and deletions against DataFolder, copies the folder's files whenever
 * DataFolder calls Settle, and later starts from each copy as if the process had been killed
 * there. What such a start finds must be one whole frame, no older than the last one reported as
 * saved. Block makes writes fail for a while by taking their file names, ReadAll takes the copies,
 * and StartFrom puts one back and lets DataFolder finish it. The path and the Settle hook are
 * static, so the fields keep their former values and Dispose restores them.
 */
using System.Text;
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Platform;

/// <summary>Frames that save, save again and delete a few files in any order, while some of these cannot be written for a while.</summary>
public sealed class SavedFramesTests : IDisposable
{
    private static readonly string[] Names = ["cards", "items", "scores", "songs"];
    private readonly string _before = DataFolder.Path;
    private readonly Action<string> _settle = DataFolder.Settle;
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("tempolane-frames-");

    public void Dispose()
    {
        DataFolder.Settle = _settle;
        DataFolder.Path = _before;
        _folder.Delete(recursive: true);
    }

    [Fact]
    public async Task A_kill_at_any_moment_leaves_one_whole_frame_and_none_older_than_what_was_told_as_saved()
    {
        for (var seed = 0; seed < 5; seed++)
        {
            foreach (var entry in _folder.GetFileSystemInfos())
            {
                entry.Delete();
            }

            DataFolder.Path = _folder.FullName;
            // frames[0] is the empty folder, so that frames[n] is the state after frame n. told is
            // the newest frame whose save answered true; while it is 0, a start may find nothing.
            var (random, frames, told, kills) = (new Random(seed), new List<string> { "" }, 0, new List<(Dictionary<string, byte[]> Files, int Told)>());
            // Each call is a moment at which the process could die, kept together with what had
            // been told by then.
            DataFolder.Settle = _ =>
            {
                lock (kills)
                {
                    kills.Add((ReadAll(), told));
                }
            };
            var now = new SortedDictionary<string, string>();
            for (var frame = 1; frame <= 6; frame++)
            {
                // The name is kept for the removal below, which also finds an obstacle that an
                // earlier frame left under it.
                var obstacle = Path.Combine(_folder.FullName, random.GetItems(Names, 1)[0] + ".new");
                if (random.Next(3) == 0)
                {
                    Block(obstacle);
                }

                var answer = Task.FromResult(true);
                // A name can be drawn twice in one frame. Its last save counts then, and a null
                // text deletes the file.
                foreach (var name in random.GetItems(Names, random.Next(1, 4)))
                {
                    var text = random.Next(4) == 0 ? null : $"{name} {random.Next(3)}";
                    answer = DataFolder.Save(Path.Combine(_folder.FullName, name), () => text == null ? null : Encoding.UTF8.GetBytes(text));
                    now.Remove(name);
                    if (text != null)
                    {
                        now[name] = text;
                    }
                }

                // The values follow their sorted names, which is the order of Names, so this text
                // can equal the one from StartFrom.
                frames.Add(string.Join(", ", now.Values));
                DataFolder.SaveFrame();
                if (random.Next(2) == 0 && await answer)
                {
                    told = frame;
                }

                // Waits first, so that the saves meet the obstacle instead of racing with its
                // removal.
                if (random.Next(2) == 0 && Directory.Exists(obstacle))
                {
                    await DataFolder.WhenIdle();
                    Directory.Delete(obstacle);
                }
            }

            await DataFolder.WhenIdle();
            Array.ForEach(_folder.GetDirectories(), static obstacle => obstacle.Delete());
            // With the obstacles gone, nothing may remain unsaved: the copy taken next must give
            // the last frame, index 6 of 7.
            Assert.True(DataFolder.Flush());
            kills.Add((ReadAll(), frames.Count - 1));
            foreach (var (files, least) in kills.ToArray())
            {
                kills.Clear();
                var found = StartFrom(files);
                // Frames can be equal, hence the last index: if frames 2 and 5 are the same and 4
                // was told, the text still passes. A text that is no frame gives -1 and fails.
                Assert.True(frames.LastIndexOf(found) >= least, $"Seed {seed}: \"{found}\" is none of {string.Join(" | ", frames.Skip(least))}");

                // The start may be killed, too.
                Assert.All(kills.ToArray(), kill => Assert.Equal(found, StartFrom(kill.Files)));
            }
        }
    }

    /// <summary>Puts a folder where the next file would be written. One that is being written at this moment gets its own name first.</summary>
    private static void Block(string path)
    {
        while (!Directory.Exists(path))
        {
            try
            {
                Directory.CreateDirectory(path);
            }
            catch (IOException)
            {
                // That file is still there.
            }
        }
    }

    private string StartFrom(Dictionary<string, byte[]> files)
    {
        Array.ForEach(_folder.GetFiles(), static file => file.Delete());
        foreach (var (path, content) in files)
        {
            File.WriteAllBytes(path, content);
        }

        DataFolder.Path = _folder.FullName;
        DataFolder.FinishSaves();
        return string.Join(", ", Names.Select(name => Path.Combine(_folder.FullName, name)).Where(File.Exists).Select(File.ReadAllText));
    }

    /// <summary>
    /// Starts over as a whole when a file vanishes between listing and reading.
    /// </summary>
    private Dictionary<string, byte[]> ReadAll()
    {
        while (true)
        {
            try
            {
                return _folder.GetFiles().ToDictionary(static file => file.FullName, static file => File.ReadAllBytes(file.FullName));
            }
            catch (Exception change) when (change is FileNotFoundException or UnauthorizedAccessException)
            {
                // Another file got its name meanwhile, and perhaps an obstacle took its place.
            }
        }
    }
}
