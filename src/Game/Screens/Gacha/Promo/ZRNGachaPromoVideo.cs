/*
 * Loads a video from a relative address or through the file cache, prepares the player and shows
 * its picture in a RawImage. LoadAndPlayVideoAsync returns false for the failures it expects, so
 * the caller only has to wait for it. Handlers must be attached before that call, since the start
 * is reported inside it. A downloaded clip belongs to this component, which disposes it when
 * another replaces it, on reset and on destruction.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Plays the video behind the promotion panel and reports its start and each loop.</summary>
public sealed partial class ZRNGachaPromoVideo : Component
{
    [FromScene] private VideoPlayer _videoPlayer;
    [FromScene] private RawImage _rawImage;

    /// <summary>
    /// Owned here and disposed by DropClip; null while no downloaded clip is held.
    /// </summary>
    private VideoClip? _downloadedClip;

    public event Action? OnVideoStarted;

    public event Action? OnVideoLoopPointReached;

    /// <summary>True once the video plays. Without a server the address is relative and names a video that ships with the game.</summary>
    public async Task<bool> LoadAndPlayVideoAsync(string url, CancellationToken cancellationToken)
    {
        _rawImage.Enabled = false;
        try
        {
            // A relative address goes straight to the player, while others pass through the cache
            // and are read into a clip first.
            if (WebUrlHelper.GetUriKind(url) == UriKind.Relative)
            {
                _videoPlayer.Url = url;
            }
            else if (!await DownloadAsync(url, cancellationToken))
            {
                return false;
            }

            _videoPlayer.Prepare();
            // Waits for failure as well, or a video that cannot be prepared would hold the caller
            // until cancellation.
            await Wait.Until(() => _videoPlayer.IsPrepared || _videoPlayer.HasFailed, cancellationToken);
        }
        catch (Exception failure) when (failure is OperationCanceledException or IOException or InvalidDataException or FormatException)
        {
            return false;
        }

        if (!_videoPlayer.IsPrepared)
        {
            return false;
        }

        _videoPlayer.TargetImage = _rawImage;
        _rawImage.Texture = _videoPlayer.Texture;
        _rawImage.Enabled = true;
        _videoPlayer.Time = 0;
        _videoPlayer.Play();
        OnVideoStarted?.Invoke();
        return true;
    }

    public void ResetComponent()
    {
        _rawImage.Enabled = false;
        _rawImage.Texture = null;
        // Playback stops before DropClip disposes the clip that the player may be using.
        Stop();
        DropClip();
        ClearAllActions();
    }

    /// <summary>
    /// Drops the handlers of all subscribers at once. The link to the player made in OnWake stays,
    /// as it looks up the event anew at each loop.
    /// </summary>
    public void ClearAllActions() => OnVideoStarted = OnVideoLoopPointReached = null;

    public void Stop()
    {
        if (_videoPlayer.IsPrepared)
        {
            _videoPlayer.Stop();
        }
    }

    protected override void OnWake() => _videoPlayer.EndReached += _ => OnVideoLoopPointReached?.Invoke();

    protected override void OnDestroy() => DropClip();

    private async Task<bool> DownloadAsync(string url, CancellationToken cancellationToken)
    {
        var (isCached, path) = await WebFileCache.CacheFileAsync(url, WebFileCache.FileType.Video, cancellationToken);
        if (!isCached)
        {
            return false;
        }

        // The read ignores cancellation so that its clip comes back here, where it is disposed if
        // nobody wants it any more.
        var clip = await Task.Run(() => ReadOrDelete(path), CancellationToken.None);
        if (cancellationToken.IsCancellationRequested)
        {
            clip.Dispose();
            return false;
        }

        // The former clip goes first, because DropClip would otherwise dispose the new one.
        DropClip();
        _videoPlayer.Clip = _downloadedClip = clip;
        return true;
    }

    /// <summary>A damaged film is fetched anew the next time.</summary>
    private static VideoClip ReadOrDelete(string path)
    {
        try
        {
            return VideoClip.Read(path);
        }
        catch (Exception damage) when (damage is InvalidDataException or FormatException)
        {
            Log.Warning($"{path} is no film: {damage.Message}");
            File.Delete(path);
            // Passed on so that LoadAndPlayVideoAsync catches it and returns false.
            throw;
        }
    }

    private void DropClip()
    {
        _videoPlayer.Url = "";
        // The player lets go of the clip before it is disposed.
        _videoPlayer.Clip = null;
        _downloadedClip?.Dispose();
        _downloadedClip = null;
    }
}
