using Tempolane.Engine;

namespace Tempolane.Tests.Audio;

/// <summary>Every sound bank of the game must load with all its cues.</summary>
public sealed class BankFileTests : IDisposable
{
    private readonly List<string> _complaints = [];

    public BankFileTests()
    {
        Loop.Reset();
        AudioSystem.Reset();
        Assets.AddFolder(AssetFolder.Find());
        Log.Written += Hear;
    }

    public void Dispose()
    {
        Log.Written -= Hear;
        AudioSystem.Reset();
        Loop.Reset();
    }

    [Fact]
    public void All_cues_have_their_sounds()
    {
        var names = Assets.FilesEndingWith(SoundBank.FileEnding).Select(file => file[..^SoundBank.FileEnding.Length]).ToList();
        var banks = names.ConvertAll(name => AudioSystem.Current.Load(name));
        while (banks.Exists(bank => bank.Status == BankStatus.Loading))
        {
            Loop.Current.RunFrame();
            Thread.Sleep(1);
        }

        Assert.Empty(_complaints);
        Assert.All(banks, bank => Assert.NotEmpty(bank.Cues));
    }

    private void Hear(LogLevel level, string text)
    {
        if (level != LogLevel.Info)
        {
            _complaints.Add(text);
        }
    }
}
