/*
 * Plays one song through the beat clock and shows each beat as a count and a flashing lamp. Waking
 * makes sure that both managers exist, starts loading the sound bank and dims the lamps. The first
 * press waits for the tempo data and the bank, then starts the clock, whose beat event calls
 * ShowBeat. Destruction stops the clock before the bank is unloaded.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Plays a song and counts its beats, as they are heard.</summary>
public sealed class GallerySong : Component
{
    private const float DimLamp = 0.2f;
    private const double LampSeconds = 0.35;

    [FromScene] private string _song = "";
    [FromScene] private RichText _count;
    [FromScene] private List<Plate> _lamps;
    private BeatSyncManager _clock = null!;

    /// <summary>Starts the song, halts it, lets it go on.</summary>
    public void PlayOrPause()
    {
        // An ended song is treated like one not yet started, so pressing again plays it from
        // StartAsync rather than unpausing it.
        if (!_clock.IsMusicStarted || _clock.IsMusicEnded)
        {
            StartAsync().Forget("The gallery's song");
        }
        else if (_clock.IsPaused)
        {
            _clock.UnPause();
        }
        else
        {
            _clock.Pause();
        }
    }

    protected override void OnWake()
    {
        // The gallery can be opened alone, before the game has made its services.
        _ = SoundManager.Instance.Alive() ?? new SceneObject(nameof(SoundManager)).Add<SoundManager>();
        _clock = BeatSyncManager.Instance.Alive() ?? new SceneObject(nameof(BeatSyncManager)).Add<BeatSyncManager>();
        SoundManager.Instance!.LoadBank(_song, isStreamingType: true);
        _lamps.ForEach(lamp => lamp.Alpha = DimLamp);
    }

    protected override void OnDestroy()
    {
        _clock.Stop();
        _clock.ResetSettings();
        // The manager may already be gone during teardown, so unloading is skipped then.
        SoundManager.Instance.Alive()?.UnloadBank(_song);
    }

    private async Task StartAsync()
    {
        var tempo = await Assets.Load<TempoCodeAsset>(_song + "_Tempo", this);
        await Wait.While(() => SoundManager.Instance!.IsBankLoading(_song), DestroyToken);
        // The reset comes before the tempo map and the handler are set, so both are given to a
        // clock already reset.
        _clock.ResetSettings();
        // A missing tempo asset does not prevent playing; the clock then starts without a map from
        // here.
        if (tempo != null)
        {
            _clock.SetTempoMap(tempo);
        }
        _clock.Event_OnBeat += ShowBeat;
        _clock.PlayStart(_song);
    }

    private void ShowBeat(int beat)
    {
        var time = _clock.CurrentMusicTime;
        var inMeasure = (int)time.BeatToMeasureBeat(beat);
        // Measure and beat count from zero here and are shown from one: measure 1, beat 1 reads
        // "2.2" and lights the second lamp.
        _count.Text = $"{(int)time.BeatToMeasure(beat) + 1}.{inMeasure + 1}";
        // The remainder reuses lamps when a measure has more beats than there are lamps: with
        // four, beat index 5 lights lamp index 1.
        var lamp = _lamps[inMeasure % _lamps.Count];
        lamp.Alpha = 1;
        Tween.Alpha(lamp, DimLamp, LampSeconds).With(Ease.InQuad);
    }
}
