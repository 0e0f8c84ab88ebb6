using System.Globalization;
using System.Runtime.CompilerServices;
using Tempolane.Engine;
using Tempolane.Tests;
using Xunit.Sdk;
using Xunit.v3;

// The game's managers are single instances and the frame loop belongs to one thread.
[assembly: Parallelization(Mode = ParallelMode.None)]

internal static class TestSetup
{
    /// <summary>No test asks anybody outside this machine, not even for the time, or touches what a player has saved.</summary>
    [ModuleInitializer]
    internal static void IsolateFromMachine()
    {
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        DataFolder.Path = FreshGame.Folder;
        Log.Written += LoggedErrors.NoteLogLine;
        Console.SetError(new TestLog());
    }
}
