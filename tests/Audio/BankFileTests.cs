/*
 * Starts loading all sound banks among the game files at once, runs frames until none is loading,
 * and then expects an empty log and at least one cue in each bank. Loop is reset before and after
 * the test.
 */
using Tempolane.Engine;

namespace Tempolane.Tests.Audio;

/// <summary>Every sound bank of the game must load with all its cues.</summary>
public sealed class BankFileTests : IDisposable
{
    private readonly LogRecorder _log;

    public BankFileTests()
    {
        Loop.Reset();
        GameFiles.Add();
        _log = new LogRecorder(LogLevel.Warning);
    }

    public void Dispose()
    {
        _log.Dispose();
        Loop.Reset();
    }

    [Fact]
    public void All_cues_have_their_sounds()
    {
        // Load takes the bank's name, so the file ending is cut off.
        var names = Assets.FilesEndingWith(SoundBank.FileEnding).Select(file => file[..^SoundBank.FileEnding.Length]).ToList();
        var banks = names.ConvertAll(name => AudioSystem.Current.Load(name));
        RunFrames.Until(() => !banks.Exists(bank => bank.Status == BankStatus.Loading), "the banks");

        Assert.Empty(_log.Lines);
        Assert.All(banks, bank => Assert.NotEmpty(bank.Cues));
    }
}
