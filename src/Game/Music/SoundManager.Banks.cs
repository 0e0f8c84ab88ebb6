using Tempolane.Engine;

namespace Vay;

public sealed partial class SoundManager
{
    private readonly List<Bank> _banks = [];
    private readonly Dictionary<string, string> _cueTable = [];

    internal IReadOnlyList<Bank> Banks => _banks;

    /// <summary>Starts to load a bank, or adds a reference to one that is there. It can be played some frames later.</summary>
    public void LoadBank(string bankName, bool isStreamingType = false)
    {
        if (FindBank(bankName) is { } bank)
        {
            bank.referenceCount++;
            return;
        }
        _banks.Add(new Bank(InstalledPackages(bankName, isStreamingType) is { } packages
            ? AudioSystem.Current.LoadPackage(bankName, packages, isStreamingType)
            : AudioSystem.Current.Load(bankName, isStreamingType)));
    }

    public void LoadBankById(string bankId) => LoadBank(bankId);

    /// <summary>Drops one reference; the bank goes with the last one.</summary>
    public void UnloadBank(string bankName)
    {
        if (FindBank(bankName) is { } bank && --bank.referenceCount <= 0)
        {
            Drop(bank);
            foreach (var cue in _cueTable.Where(entry => entry.Value == bankName).Select(entry => entry.Key).ToList())
            {
                _cueTable.Remove(cue);
            }
            // A cue of the same name in a bank that stays can be played by its name again.
            _banks.ForEach(AddToCueTable);
        }
    }

    public void UnloadBankById(string bankId) => UnloadBank(bankId);

    public bool IsBankLoaded(string bankName) => FindBank(bankName) is { isLoaded: true };

    public bool IsBankLoading(string bankName) => FindBank(bankName) is { isLoading: true };

    public bool IsBankLoading() => _banks.Exists(static bank => bank.isLoading);

    public IReadOnlyList<string> GetCueIds(string bankName) =>
        FindBank(bankName) is { isLoaded: true } bank ? [.. bank.CueSheet.Cues.Select(cue => cue.Name)] : [];

    public bool ContainsCueId(string cueId, string bankName) => FindCue(cueId, bankName) != null;

    /// <summary>Loads the bank and decodes the cue's beginning for the answer, as the files may be missing or damaged.</summary>
    public async Task<bool> CanPlayAsync(string cueId, string bankName, bool isStreamingType)
    {
        LoadBank(bankName, isStreamingType);
        await Wait.Unless(() => !IsBankLoading(bankName), DestroyToken);
        using var player = new AudioPlayer(AudioSystem.Current);
        if (FindCue(cueId, bankName) is { } cue)
        {
            player.Prepare(cue);
            await Wait.Unless(() => player.Latest is not { Status: PlaybackStatus.Preparing }, DestroyToken);
        }

        var canPlay = player.Latest is { Status: PlaybackStatus.Playing };
        UnloadBank(bankName);
        return canPlay;
    }

    /// <summary>Decodes cues of a streamed bank ahead of their first use, as soon as the bank is loaded.</summary>
    public async Task PrefetchAsync(string bankName, params string[] cueNames)
    {
        await Wait.Unless(() => !IsBankLoading(bankName), DestroyToken);
        foreach (var cue in cueNames.Select(name => FindCue(name, bankName)).OfType<SoundCue>())
        {
            cue.Bank.Prefetch(cue);
        }
    }

    /// <summary>Stops everything and drops all banks, however many still hold them.</summary>
    public void ForceUnloadBankAll()
    {
        StopAll();
        while (_banks.Count > 0)
        {
            Drop(_banks[^1]);
        }
    }

    internal SoundCue? FindCue(string cueName, string bankName) =>
        FindBank(bankName) is { isLoaded: true } bank ? bank.CueSheet.Find(cueName) : null;

    /// <summary>The downloaded files of a bank; none for a bank that the game is shipped with or that no catalogue knows.</summary>
    private IReadOnlyList<string>? InstalledPackages(string bankName, bool isStreamingType)
    {
        if (!UseInstalledFiles || _builtinFileIds.Contains(bankName) || _builtinFileIds.Contains(bankName + AudioCatalogAsset.StreamingPostfix)
            || AudioFileInstaller.Instance.Alive()?.GetFilePath(bankName) is not { } path)
        {
            return null;
        }
        return isStreamingType ? [path, Path.ChangeExtension(path, PresentFiles.StreamEnding)] : [path];
    }

    private Bank? FindBank(string bankName)
    {
        foreach (var bank in _banks)
        {
            if (bank.cueSheetName == bankName)
            {
                return bank;
            }
        }
        return null;
    }

    private void Drop(Bank bank)
    {
        _banks.Remove(bank);
        AudioSystem.Current.Unload(bank.CueSheet);
    }

    private void FinishBanks()
    {
        for (var i = _banks.Count - 1; i >= 0; i--)
        {
            var bank = _banks[i];
            if (bank.isError)
            {
                Drop(bank);
            }
            else if (!bank.completeLoadBankSequence && bank.CueSheet.Status == BankStatus.Loaded)
            {
                bank.completeLoadBankSequence = true;
                AddToCueTable(bank);
            }
        }
    }

    private void AddToCueTable(Bank bank)
    {
        if (bank.isLoaded)
        {
            foreach (var cue in bank.CueSheet.Cues)
            {
                _cueTable.TryAdd(cue.Name, bank.cueSheetName);
            }
        }
    }

    /// <summary>A bank with the number of those who asked for it.</summary>
    public sealed class Bank(SoundBank cueSheet)
    {
        public int referenceCount = 1;
        public bool completeLoadBankSequence;

        public SoundBank CueSheet { get; } = cueSheet;
        public string cueSheetName => CueSheet.Name;
        public bool isLoading => !completeLoadBankSequence && !isError;
        public bool isLoaded => completeLoadBankSequence && CueSheet.Status == BankStatus.Loaded;
        public bool isError => CueSheet.Status == BankStatus.Failed;
    }
}
