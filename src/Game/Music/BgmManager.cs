using Tempolane.Engine;

namespace Vay;

/// <summary>Plays the music of the screens, one at a time, and the previews of songs.</summary>
public sealed partial class BgmManager : Component
{
    private readonly List<string> _loadedBankNames = [];
    private SoundManager.PlaybackContext? _bgm;
    private string _pendingBankName = "";
    private string _pendingCueId = "";

    /// <summary>What was set while the music waited for its bank; null leaves it as loud as it starts.</summary>
    private float? _pendingVolume;

    public static BgmManager? Instance { get; private set; }

    protected override int UpdateOrder => UpdateOrders.Music;

    private static SoundManager? Sound => SoundManager.Instance.Alive();

    public void LoadBank(string bankName, bool isStream, bool unloadBanks)
    {
        if (unloadBanks)
        {
            UnloadBank();
        }
        _loadedBankNames.Add(bankName);
        Sound?.LoadBank(bankName, isStream);
    }

    /// <summary>Releases every bank that was loaded here, and that of the previews.</summary>
    public void UnloadBank()
    {
        foreach (var bankName in _loadedBankNames.ToArray())
        {
            UnloadBank(bankName);
        }
        UnloadPreviewBankImmediate();
    }

    /// <summary>Releases the bank once. Its music counts as gone, and one that waits for the bank does not start.</summary>
    public void UnloadBank(string bankName)
    {
        if (_pendingBankName == bankName)
        {
            _pendingBankName = "";
        }
        if (_bgm?.CueSheetName == bankName)
        {
            _bgm = null;
        }
        Sound?.UnloadBank(bankName);
        _loadedBankNames.Remove(bankName);
    }

    /// <summary>Every bank that was loaded here is ready.</summary>
    public bool IsBankLoaded()
    {
        foreach (var bankName in _loadedBankNames)
        {
            if (Sound?.IsBankLoaded(bankName) != true)
            {
                return false;
            }
        }
        return true;
    }

    /// <summary>Plays the music as soon as its bank is ready, unless another music is asked for before.</summary>
    public void LoadBankAndPlayBgm(string bankName, string cueId, bool isStream, bool unloadBanks)
    {
        LoadBank(bankName, isStream, unloadBanks);
        (_pendingBankName, _pendingCueId, _pendingVolume) = (bankName, cueId, null);
    }

    /// <summary>Plays the music in place of the present one; goes on when it is the same.</summary>
    public void PlayBgm(string cueId)
    {
        if (_bgm?.CueName != cueId)
        {
            _bgm?.Stop();
            _bgm = Sound?.PlayByCueId(cueId);
        }
    }

    public void PlayBgm(string cueId, string bankName)
    {
        if (_bgm?.CueName != cueId || _bgm.CueSheetName != bankName)
        {
            _bgm?.Stop();
            _bgm = Sound?.Play(cueId, bankName);
        }
    }

    /// <summary>Music that still waits for its bank doesn't start.</summary>
    public void StopBgm(bool unloadBank)
    {
        _pendingBankName = "";
        _bgm?.Stop();
        _bgm = null;
        if (unloadBank)
        {
            UnloadBank();
        }
    }

    /// <summary>Also for music that still waits for its bank.</summary>
    public void SetVolume(float volume)
    {
        _pendingVolume = volume;
        _bgm?.SetVolume(volume);
    }

    public void SetEnvelopeReleaseTime(float time_ms) => _bgm?.SetEnvelopeReleaseTime(time_ms);

    protected override void OnWake()
    {
        if (Instance.IsAlive())
        {
            Object.Destroy();
            return;
        }
        Instance = this;
        Object.Keep();
    }

    protected override void OnUpdate()
    {
        if (_pendingBankName.Length > 0 && IsBankLoaded())
        {
            _pendingBankName = "";
            PlayBgm(_pendingCueId);
            if (_pendingVolume is { } volume)
            {
                _bgm?.SetVolume(volume);
            }
        }
        UpdatePreviews();
    }

    protected override void OnDestroy()
    {
        if (Instance == this)
        {
            Instance = null;
        }
    }
}
