using R3;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>The title card on the way into a live: jacket, title, artist and a line about the song.</summary>
public sealed partial class SongOpeningController : Component
{
    private const string FadeoutCue = "SE_System_Transition02";

    /// <summary>The card's animation ends long before; this only keeps a broken one from holding the player.</summary>
    private const double LongestOpening = 10;

    [FromScene] private UIImage _jacket;
    [FromScene] private UIVayText _songTitle;
    [FromScene] private UIVayText _songComposer;
    [FromScene] private UIVayText _songDescription;
    private bool _isActive;

    public bool IsActive => _isActive;

    /// <summary>
    /// Shows the card until its animation fades out, then covers the screen. The card is gone on every way out;
    /// its last picture stays before the cover, as the stage can take seconds to load.
    /// </summary>
    public async Task DoOpeningAsync(FadeTransition outTransition, CancellationToken cancellationToken)
    {
        try
        {
            StartOpening();
            TransitionManager.InAsync()?.Subscribe();
            var latest = GameTime.Now + LongestOpening;
            await Wait.Until(() => !_isActive || GameTime.Now > latest, cancellationToken);
            if (outTransition.Get<CoverPicture>() is { } picture)
            {
                await picture.HoldAsync(cancellationToken);
            }

            if (TransitionManager.OutAsync(outTransition) is { } cover)
            {
                await cover.LastOrDefaultAsync(cancellationToken: cancellationToken);
            }
        }
        finally
        {
            EndOpening();
        }
    }

    public void StartOpening()
    {
        Object.SetActive(true);
        _isActive = true;
        var song = SongModel.Get(VolatileContext.Instance.SelectedSongInfoId);
        _songTitle.SetTextDirect(song.Title);
        _songComposer.Object.SetActive(song.Artist.Length > 0);
        _songComposer.SetTextDirect($"{song.ArtistTypeText}: {song.Artist}");
        _songDescription.SetTextDirect(song.Description);
        _songTitle.Go(timeFlg: true);
        _songComposer.Go(timeFlg: true);
        _songDescription.Go(timeFlg: true);
        _jacket.LoadImage(song.JacketImageAsset);
    }

    public void EndOpening()
    {
        _isActive = false;
        if (this.IsAlive())
        {
            Object.SetActive(false);
            _jacket.CancelAndReleaseImage();
        }
    }

    /// <summary>Called by the card's animation.</summary>
    public void OnFadeoutStart()
    {
        SoundManager.Instance.Alive()?.PlayByCueId(FadeoutCue);
        _isActive = false;
    }
}
