/*
 * Loads the chart's movie, fits it to the screen, and plays and stops it by the chart's time.
 * SetMovieModelList has to come before GetMovie, which leaves the clip paused on the view behind a
 * cover. From then on TimeCheck calls CheckMovie, which starts playback once and pauses it when
 * the entry's time is over.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

// The chart's movie: only its first entry is used.
public sealed partial class LiveScreenPresenter
{
    [FromScene] private LiveScreenMovieView _movieView;
    [FromScene] private SceneObject _movieBlackView;

    private List<LiveScreenMovieModel> _movieModelList = [];
    /// <summary>
    /// Once this is set, HasContent and IsMoving are true.
    /// </summary>
    private VideoClip? _videoClip;
    private bool _isMovieFirstOnly;
    private bool _isMovieLoadEnded;
    private bool _hasMovieStarted;
    private bool _isPlayMovie;

    /// <summary>A movie that failed to load counts as loaded.</summary>
    public bool IsLoadMovie => _movieModelList.Count == 0 || _isMovieLoadEnded;

    public void SetMovieModelList(List<LiveScreenMovieModel> movieModelList) => _movieModelList = movieModelList;

    public async Task GetMovie()
    {
        var isUsed = !_isMovieFirstOnly && _movieModelList.Count > 0;
        ShowMovieScreen(isUsed);
        _movieBlackView.SetActive(isUsed);
        if (!isUsed)
        {
            return;
        }

        // Raised before the await, so a call made during the load cannot start a second one.
        _isMovieFirstOnly = true;
        _movieView.SetLuminance(GetLuminance(_movieModelList[0].Luminance));
        _videoClip = await Load<VideoClip>(Path.GetFileNameWithoutExtension(_movieModelList[0].MoviePath));
        // Set ahead of the null check, so a missing clip does not hold IsLoadMovie at false.
        _isMovieLoadEnded = true;
        if (_videoClip == null)
        {
            return;
        }

        SetMovieImageSize(_videoClip);
        _movieView.SetClip(_videoClip);
        HideVideoImage(true);

        // Gets the first picture ready under the cover.
        _movieView.Play();
        _movieView.Pause();
    }

    public void MoviePlay()
    {
        if (_movieView.IsMovieClip)
        {
            _movieView.Play();
        }
    }

    public void MoviePause() => _movieView.Pause();

    public void HideVideoImage(bool isHidden) => _movieView.HideVideo(isHidden);

    public void ShowMovieScreen(bool isShown) => _movieView.Object.SetActive(isShown);

    private void SetMovieImageSize(VideoClip clip)
    {
        _movieView.SetRenderTexture();
        var size = new Vector2(clip.Width, clip.Height);
        // A 1440x1080 clip on a 1920x1080 screen has scale 1, so the side is 1440 and PictureShare
        // becomes (1440, 1080) / (1920, 1080) = (0.75, 1).
        var side = Math.Min(ScaleFor(size) * clip.Width, OriginalScreenSize.X);
        _movieView.SetImageSize(new Vector2(side));

        // The square holds the whole movie, with borders.
        PictureShare = Vector2.Min(size / Math.Max(size.X, size.Y) * side / OriginalScreenSize, Vector2.One);
    }

    private void CheckMovie(float second)
    {
        if (!_movieView.IsMovieClip)
        {
            return;
        }

        // _hasMovieStarted stays true, so the paused movie is not started again after its end.
        if (!_hasMovieStarted && !_movieView.IsPlay)
        {
            ShowMovieScreen(true);
            _movieView.Play();
            _hasMovieStarted = _isPlayMovie = true;
        }

        // With Start 2 and Duration 90 the pause comes at 92. Clearing _isPlayMovie makes it
        // happen once.
        if (_isPlayMovie && _movieModelList is [var movie, ..] && second >= movie.Start + movie.Duration)
        {
            _movieView.Pause();
            _isPlayMovie = false;
        }
    }
}
