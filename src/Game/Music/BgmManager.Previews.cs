namespace Vay;

public sealed partial class BgmManager
{
    private readonly List<PreviewContext> _stoppedPreviews = [];
    private readonly HeldBanks _previewBank = new();
    private PreviewContext? _preview;
    private string _previewCueSheet = "";
    private bool _isUnloadRequested;
    private string? _reservedCueId;
    private int _reservedVocalIndex;
    private float _previewVolume = 1;

    public void LoadPreviewBank(string bankName)
    {
        _isUnloadRequested = false;
        _previewCueSheet = bankName;
        _previewBank.Load(bankName, isStreamingType: true);
    }

    /// <summary>Releases the bank of the previews once the last one has faded.</summary>
    public void UnloadPreviewBank() => _isUnloadRequested = true;

    public void UnloadPreviewBankImmediate()
    {
        _isUnloadRequested = false;
        _previewBank.Release();
        _preview = null;
        _reservedCueId = null;
    }

    /// <summary>Plays a song's preview in place of the present one; waits for the bank when it isn't ready.</summary>
    public void PlayMusicPreview(int songInfoId, int vocalIndex)
    {
        if (MasterManager.SongSoundMaster.GetRecord(songInfoId, vocalIndex) is not { } record)
        {
            return;
        }
        if (Sound?.IsBankLoaded(_previewCueSheet) != true)
        {
            (_reservedCueId, _reservedVocalIndex) = (record.PreviewCueId, vocalIndex);
            return;
        }
        if (_preview?.cueId != record.PreviewCueId || _preview.vocalIndex != vocalIndex)
        {
            Begin(record.PreviewCueId, vocalIndex);
        }
    }

    /// <summary>Also gives up a preview that still waits for its bank.</summary>
    public void StopMusicPreview()
    {
        _reservedCueId = null;
        if (_preview != null)
        {
            _preview.Stop();
            _stoppedPreviews.Add(_preview);
            _preview = null;
        }
    }

    /// <summary>For this preview and all that follow.</summary>
    public void SetPreviewVolume(float volume)
    {
        _previewVolume = volume;
        _preview?.SetVolume(volume);
    }

    /// <summary>For whoever needs silence or plays other music. Previews that begin meanwhile are silent too; while one plays, it keeps the screens' music silent itself.</summary>
    public void SetMuted(bool isMuted)
    {
        var volume = isMuted ? 0 : 1;
        SetPreviewVolume(volume);
        if (!IsPlayingPreview() || IsPreviewOver)
        {
            SetVolume(volume);
        }
    }

    /// <summary>Also while it waits for its bank.</summary>
    public bool IsPlayingPreview() => _preview != null || _reservedCueId != null;

    /// <summary>The preview has sounded to its end; it stays the present one until it is stopped.</summary>
    public bool IsPreviewOver => _preview is { IsFinished: true };

    private void UpdatePreviews()
    {
        _preview?.Update();
        for (var i = _stoppedPreviews.Count - 1; i >= 0; i--)
        {
            _stoppedPreviews[i].Update();
            if (!_stoppedPreviews[i].IsSounding)
            {
                _stoppedPreviews.RemoveAt(i);
            }
        }
        if (_isUnloadRequested && _stoppedPreviews.Count == 0 && _preview is not { IsSounding: true })
        {
            UnloadPreviewBankImmediate();
        }
        if (_reservedCueId is { } cueId && Sound?.IsBankLoaded(_previewCueSheet) == true)
        {
            Begin(cueId, _reservedVocalIndex);
        }
    }

    private void Begin(string cueId, int vocalIndex)
    {
        StopMusicPreview();
        _preview = new PreviewContext(cueId, vocalIndex);
        _preview.SetVolume(_previewVolume);
    }

    /// <summary>One preview, from its start until its sound has ended.</summary>
    public sealed class PreviewContext
    {
        private SoundManager.PlaybackContext? _playback;

        public PreviewContext(string cueId, int vocalIndex)
        {
            this.cueId = cueId;
            this.vocalIndex = vocalIndex;
            _playback = Sound?.PlayByCueId(cueId);
        }

        public string cueId { get; }
        public int vocalIndex { get; }
        public bool IsFinished { get; private set; }

        internal bool IsSounding => _playback != null;

        public void Stop(bool souldUnloadBank = false) => _playback?.Stop();

        public void SetVolume(float volume) => _playback?.SetVolume(volume);

        internal void Update()
        {
            if (_playback is { IsPlayEnd: true })
            {
                IsFinished = true;
                _playback = null;
            }
        }
    }
}
