/*
 * Starts the test program a second time as a writer, kills it in the middle of its work and checks
 * that the files left behind can be read. The environment variable hands the writer this fixture's
 * folder, so both processes work on the same files. The rounds share that folder, so a later
 * writer starts from what the killed one left.
 */
using System.Diagnostics;
using Tempolane.Engine;
using Vay;
using Xunit;

namespace Tempolane.Tests.PlayerData;

/// <summary>Ends a program for good while it writes, and looks at what it left behind.</summary>
public sealed class KilledWriterTests : PlayerDataFixture
{
    private const string FolderVariable = "TEMPOLANE_KILLED_WRITER";

    [Fact]
    public void Whatever_was_being_written_is_the_old_text_or_the_new_one()
    {
        for (var round = 0; round < 3; round++)
        {
            var start = new ProcessStartInfo(Environment.ProcessPath!, ["-class", typeof(Writer).FullName!, "-explicit", "only"])
            {
                RedirectStandardOutput = true,
                RedirectStandardError = true,
            };
            start.Environment[FolderVariable] = Folder;
            using var writer = Process.Start(start)!;

            // The settings are the last file of each of the writer's turns.
            var last = PathOf("ConfigData");
            // For a missing file this is a fixed date in 1601 and no exception, so the first round
            // notices the creation of the file as a change.
            var before = File.GetLastWriteTimeUtc(last);
            var writes = SpinWait.SpinUntil(() => File.GetLastWriteTimeUtc(last) != before || writer.HasExited, TimeSpan.FromMinutes(3)) && !writer.HasExited;
            // Waits 50, 87 and 124 milliseconds, so that the rounds end at different points of the
            // writer's work.
            Thread.Sleep(50 + round * 37);
            writer.Kill();
            writer.WaitForExit();
            // The output is read even when the assertion holds, so this has to come after the
            // process has ended; before that ReadToEnd would block.
            Assert.True(writes, "The writer does not write: " + writer.StandardOutput.ReadToEnd());

            DataFolder.FinishSaves();
            Restart();
            Assert.NotEmpty(ServerDataSave.Read<JsonPlayLog>("PlayLog").heroFavoList);
            // Loading sets an unreadable file aside under such a name, so none may exist.
            Assert.Empty(Directory.GetFiles(Folder, "*.damaged*", SearchOption.AllDirectories));
            // The writer gives both settings the same number, so a mixture of two turns would show
            // as a difference.
            Assert.Equal(ConfigDataModel.Get().NoteSize, ConfigDataModel.Get().LaneDotSize);
        }
    }

    /// <summary>Runs only in the program that is going to be killed.</summary>
    public sealed class Writer
    {
        [Fact(Explicit = true)]
        public void Writes_until_it_is_killed()
        {
            // Without the variable the test ends at once instead of looping forever.
            if (Environment.GetEnvironmentVariable(FolderVariable) is not { } folder)
            {
                return;
            }

            _ = new Scene(folder);
        }

        private sealed class Scene : PlayerDataFixture
        {
            public Scene(string folder)
                : base(folder)
            {
                Load();
                for (var i = 1; ; i++)
                {
                    // The remainder keeps the hero ids within 0 to 299, so the document stops
                    // growing.
                    ServerDataSave.UpdateHeroFavo(i % 300);
                    ConfigDataModel.Get().NoteSize = ConfigDataModel.Get().LaneDotSize = i;
                    ConfigDataModel.SaveLocalData();
                    Loop.Current.RunFrame(0.001);
                }
            }
        }
    }
}
