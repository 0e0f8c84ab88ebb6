/*
 * Shows the centred song in full and turns presses into the wheel's callbacks. The wheel calls
 * SetSongId, which skips a repeated song and vocal and otherwise lets ApplyStatus redraw the face,
 * members, buttons and lock. The vocal comes from the header, so the header must be up to date
 * before that call. Each redraw also restarts the timer after which the song stops being new.
 */
using R3;
using Tempolane.Engine;
using static Vay.SongSelect.Utils;

namespace Vay;

/// <summary>The large cell in the wheel's centre: the current song, its members and the buttons that decide it.</summary>
public sealed partial class ZRNSongSelectSelectedSongCell : Component
{
    private const string UnlockSeCueId = "SE_SongSelect_Unlock";

    [FromScene] private ZRNSongSelectHeader _header;
    [FromScene] private ZRNSongSelectScrollView _scrollView;
    [FromScene] private SongCellFace _face;
    [FromScene] private Animator _nudge;
    [FromScene] private SceneObject _disabled;
    [FromScene] private Transform _lock;
    [FromScene] private SceneObject _lockIcon;
    [FromScene] private ParticleSystem _unlockEffectTemplate;
    [FromScene] private List<UIImage> _heroImageList;
    [FromScene] private UIButton _selectButton;
    [FromScene] private UIButton _challengeButton;
    [FromScene] private UIButton _frameButton;
    [FromScene] private UIButton _songInfoButton;
    [FromScene] private string _buttonTextLocked = "";
    [FromScene] private string _buttonTextUnlocked = "";
    [FromScene] private Image _buttonImage;
    [FromScene] private Sprite _buttonImageLocked;
    [FromScene] private Sprite _buttonImageUnlocked;
    [FromScene] private ZRNSongInformation _songInfoTemplate;
    [FromScene] private RichText _scoreBonusHeroText;

    private int _songId;
    /// <summary>
    /// The vocal last drawn; null matches no vocal and so forces a redraw.
    /// </summary>
    private int? _vocalIndex;
    private bool _isScoreRankingToggle;
    /// <summary>
    /// Belongs to the song now shown; replaced on every redraw and dropped when the cell is
    /// disabled.
    /// </summary>
    private IDisposable? _newTimer;
    private ZRNSongInformation? dialog;

    public Action<int>? OnSelectSong { get; set; }

    public Action<int>? OnScoreRankingSelect { get; set; }

    public Action? OnSongInfoSelect { get; set; }

    /// <summary>While set, the buttons do nothing.</summary>
    public bool IsUnlockingSong { get; set; }

    public bool IsIdRoom { get; set; }

    /// <summary>
    /// Setting this redraws nothing; ChangeScoreRankingButtonVisible has to follow, as in the
    /// wheel's SetIsPractice.
    /// </summary>
    public bool IsPractice { get; set; }

    public EventModel? CurrentEvent { get; set; }

    public ScoreRankingEventModel? CurrentScoreRankingEvent { get; set; }

    public void SetScoreRankingToggle(bool isOn) => _isScoreRankingToggle = isOn;

    /// <summary>Lets the next <see cref="SetSongId"/> redraw even the same song.</summary>
    public void Invalidate() => _vocalIndex = null;

    public void SetSongId(int songId)
    {
        // The vocal counts as well, because the lock depends on it: the same song with another
        // vocal is drawn again.
        if (songId == _songId && _header.VocalIndex == _vocalIndex)
        {
            return;
        }

        (_songId, _vocalIndex) = (songId, _header.VocalIndex);
        // An open information dialog follows the wheel to the new song. A change of vocal alone
        // leaves it as it is.
        if (dialog.IsAlive() && dialog.SongId != songId)
        {
            dialog.Setup(songId, _scrollView);
        }

        ApplyStatus();
        _nudge.Play("SongCellNudge");
    }

    /// <summary>What a press on the whole cell does.</summary>
    public void Decide() => Raise(_isScoreRankingToggle ? OnScoreRankingSelect : OnSelectSong);

    public void ChangeScoreRankingButtonVisible()
    {
        // The random entry has no ranking. With null, both comparisons below come out false and
        // hide the button and the hero's name.
        var ranking = _songId == RandomSongId ? null : CurrentScoreRankingEvent;
        _challengeButton.SetActive(ranking?.SongInfo.Id == _songId && !IsInLiveTutorial() && !IsPractice && !IsIdRoom);
        _scoreBonusHeroText.Object.SetActive(ranking?.IsScoreBonusSong(_songId) == true);
        if (_scoreBonusHeroText.Object.ActiveSelf)
        {
            _scoreBonusHeroText.Text = HeroModel.Get(ranking!.TargetHeroInfoId).HeroShortName;
        }
    }

    /// <summary>
    /// Asks for the song together with the header's vocal, so it has to run again when either
    /// changes. The random entry is never locked.
    /// </summary>
    public void LockCheck()
    {
        var isLocked = _songId != RandomSongId && CheckIsLocked(_songId, _header.VocalIndex);
        _lockIcon.SetActive(isLocked);
        _disabled.SetActive(isLocked);
        _selectButton.SetButtonTextById(isLocked ? _buttonTextLocked : _buttonTextUnlocked);
        _buttonImage.Sprite = isLocked ? _buttonImageLocked : _buttonImageUnlocked;
    }

    /// <summary>Bursts the lock. The stream emits when the effect is over; the global guard stays up for the jacket's effect.</summary>
    public Observable<Unit> UnlockSong()
    {
        // Raised before anything plays, so no press gets in during the effect. This method does
        // not lower it; that is left to the caller.
        GlobalCanvasManager.Instance!.InputGuard.Activate();
        SoundManager.Instance.Alive()?.PlayByCueId(UnlockSeCueId);
        var effect = _unlockEffectTemplate.Copy(_lock);
        // The copy removes itself when it has finished, so no reference to it is kept.
        effect.StopAction = ParticleStopAction.Destroy;
        effect.Play();
        // Redraws at once, under the burst, so the song must already count as unlocked when
        // UnlockSong is called.
        ApplyStatus();
        return Observable.Timer(TimeSpan.FromSeconds(effect.Duration));
    }

    protected override void OnWake()
    {
        _selectButton.OnAcceptedClickAsObservable().Subscribe(_ => Raise(OnSelectSong)).AddTo(this);
        _challengeButton.OnAcceptedClickAsObservable().Subscribe(_ => Raise(OnScoreRankingSelect)).AddTo(this);
        // The frame follows the score ranking toggle through Decide, while the two buttons above
        // each have a fixed action.
        _frameButton.OnAcceptedClickAsObservable().Subscribe(_ => Decide()).AddTo(this);
        _songInfoButton.OnAcceptedClickAsObservable().Subscribe(_ => OpenInformation()).AddTo(this);
    }

    /// <summary>
    /// A song hidden before its time is up keeps its new mark.
    /// </summary>
    protected override void OnDisable() => _newTimer?.Dispose();

    private void Raise(Action<int>? action)
    {
        if (!IsUnlockingSong)
        {
            action?.Invoke(_songId);
        }
    }

    private void OpenInformation()
    {
        dialog = NewDialogManager.I.OpenDialogOverlay(_songInfoTemplate).SetDisableLifetimeParent(Object);
        dialog.Setup(_songId, _scrollView);
        // Raised after the dialog is set up; the wheel answers by scrolling to its selected entry.
        OnSongInfoSelect?.Invoke();
    }

    private void ApplyStatus()
    {
        _face.Show(_songId, "TXT_UI@SongSelect_Random", CurrentEvent, CurrentScoreRankingEvent);
        var heroes = SongAvailability.HeroesOf(_songId);

        // The first member is the large face.
        for (var i = 0; i < _heroImageList.Count; i++)
        {
            // Slot 0 shows the second hero, slot 1 the third. Slots beyond the song's heroes get
            // the default value, which replaces the face of the song before.
            ApplyHeroFaceImage(_heroImageList[i], heroes.ElementAtOrDefault(i + 1));
        }

        _songInfoButton.SetActive(_songId != RandomSongId);
        ChangeScoreRankingButtonVisible();
        LockCheck();
        // The old timer must go first, or it would mark the new song as seen too early, since
        // UpdateNew reads the current id.
        _newTimer?.Dispose();
        if (_songId != RandomSongId)
        {
            // Divided as a double to keep fractions: 1500 milliseconds become 1.5 seconds.
            _newTimer = After(CommonInfoModel.GetInt("SONG_NEW_OFF_MILLISECOND") / 1000.0, UpdateNew);
        }
    }

    /// <summary>A song that stayed in the centre for a while is no longer new.</summary>
    private void UpdateNew()
    {
        // Saves and refreshes the wheel's marks only if MarkSeen returns true.
        if (SongAvailability.MarkSeen(_songId))
        {
            SongDataModel.SaveLocalData();
            _scrollView.UpdateNew();
        }
    }
}
