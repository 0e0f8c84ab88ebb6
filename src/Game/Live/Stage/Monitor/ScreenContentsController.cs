/*
 * Keeps at most one kind of content playing on the monitor, chosen from three levels of priority.
 * A request is recorded in the level that holds its category; ActivateContents and
 * DeactivateContents then walk the levels from highest to lowest to find which category stops and
 * which starts, and Switch passes that pair to the handlers. A level pushed aside by a higher one
 * keeps its request and comes back when those above it fall silent.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay.Ingame;

/// <summary>Decides by fixed priorities what the main monitor of the stage shows.</summary>
public sealed partial class ScreenContentsController : Component, IMusicFollower
{
    [FromScene(Optional = true)] private Renderer? _screenMeshRenderer;
    [FromScene] private IngameScreenSongInfoController _screenSongInfoController;
    [FromScene] private Material _screenSimpleSwicherMT;
    [FromScene(Optional = true)] private VideoPlayerController? _videoPlayerController;
    [FromScene(Optional = true)] private Vector2 _screenRTBaseSize = new(730, 270);

    /// <summary>
    /// The order is the priority, highest first. Video, Graphics and Jacket share a level, so
    /// asking for one drops the request for another instead of keeping it for later.
    /// </summary>
    private readonly ScreenContentsPlayingState[] _playingStateHierarchies =
    [
        new(ScreenContensCategory.SongInfo),
        new(ScreenContensCategory.CharaCamera),
        new(ScreenContensCategory.Video, ScreenContensCategory.Graphics, ScreenContensCategory.Jacket),
    ];

    private Material _screenSimpleSwicherMTIns = null!;

    /// <summary>Pixels a unit of the pages; counts from the next set-up on.</summary>
    [FromScene(Optional = true)] public float ScreenScaleFactor { get; set; } = 1;

    /// <summary>
    /// These are the live objects: calling their methods from outside changes the state without
    /// telling a handler.
    /// </summary>
    public IReadOnlyList<ScreenContentsPlayingState> PlayingStateHierarchies => _playingStateHierarchies;

    public ScreenSongInfoHandler? SongInfoHandler { get; private set; }

    public ScreenCharaCameraHandler? CharaCameraHandler { get; private set; }

    public ScreenVideoHandler? VideoHandler { get; private set; }

    public ScreenGraphicsHandler? GraphicsHandler { get; private set; }

    public ScreenJacketHandler? JacketHandler { get; private set; }

    /// <summary>Takes what the live is played for; again when the player has chosen the difficulty.</summary>
    public void Begin(LiveTerms terms) => _screenSongInfoController.Begin(terms);

    public void ActivateSongInfo_Songinfo()
    {
        ActivateContents(ScreenContensCategory.SongInfo);
        SongInfoHandler?.ChangeScreen_SongInfo();
    }

    public void ActivateSongInfo_CountDown()
    {
        ActivateContents(ScreenContensCategory.SongInfo);
        SongInfoHandler?.ChangeScreen_CountDown();
    }

    public void SetCountDownText(int count) => SongInfoHandler?.SetCountDownText(count);

    public void DeactivateSongInfo() => DeactivateContents(ScreenContensCategory.SongInfo);

    public void ActivateCharaCamera()
    {
        // With FixedJacket the request is dropped, not remembered, so the camera does not appear
        // later because of it.
        if (!FixedJacket)
        {
            ActivateContents(ScreenContensCategory.CharaCamera);
        }
    }

    public void DeactivateCharaCamera() => DeactivateContents(ScreenContensCategory.CharaCamera);

    public void SetVideoTime(float second) => VideoHandler?.SetTimeIfActive(second, restart: true);

    public void PlayVideo() => VideoHandler?.PlayIfActive();

    public void PauseVideo() => VideoHandler?.PauseIfActive();

    protected override void OnWake()
    {
        _screenMeshRenderer?.Enabled = false;
        _screenSimpleSwicherMTIns = new Material(_screenSimpleSwicherMT);
    }

    /// <summary>
    /// With Video playing, a request for CharaCamera gives started CharaCamera and stopped Video,
    /// and Video stays requested. While SongInfo plays, the same request is noted but starts
    /// nothing.
    /// </summary>
    private void ActivateContents(ScreenContensCategory category)
    {
        var (stopped, started, above) = (ScreenContensCategory.None, ScreenContensCategory.None, false);
        foreach (var level in _playingStateHierarchies)
        {
            if (level.ContainsCategory(category))
            {
                level.SetOrderedCategory(category, ref stopped);
                if (!above)
                {
                    level.PlayOrderedCategory(ref started);
                }
            }
            else if (above)
            {
                level.StopAnyway(clear: false, ref stopped);
            }

            // Taken after the level is handled, so a level that has just started silences those
            // below it in the same pass. Hence at most one level plays, and a single stopped and
            // started value are enough.
            above |= level.IsPlaying;
        }

        Switch(stopped, started);
    }

    private void DeactivateContents(ScreenContensCategory category)
    {
        var (stopped, started, above) = (ScreenContensCategory.None, ScreenContensCategory.None, false);
        foreach (var level in _playingStateHierarchies)
        {
            if (level.ContainsCategory(category))
            {
                // Clearing forgets the request even if the level was not playing, so it cannot
                // come back later. If another category of this level is the requested one, nothing
                // changes.
                level.Stop(category, clear: true, ref stopped);
            }
            else if (level != _playingStateHierarchies[0] && !above)
            {
                // The first silent level with a request resumes: ending CharaCamera while Video is
                // still requested gives stopped CharaCamera and started Video.
                level.PlayOrderedCategory(ref started);
            }

            above |= level.IsPlaying;
        }

        Switch(stopped, started);
    }

    private void Switch(ScreenContensCategory stopped, ScreenContensCategory started)
    {
        // The old content goes before the new one comes. None has no handler, so an unchanged side
        // does nothing.
        OnCategoryDeactivated(stopped);
        OnCategoryActivated(started);
    }

    private void OnCategoryDeactivated(ScreenContensCategory category) => GetContentHandlerFromCategory(category)?.Deactivate();

    private void OnCategoryActivated(ScreenContensCategory category) => GetContentHandlerFromCategory(category)?.Activate();

    private ScreenContentHandlerBase? GetContentHandlerFromCategory(ScreenContensCategory category) => category switch
    {
        ScreenContensCategory.SongInfo => SongInfoHandler,
        ScreenContensCategory.CharaCamera => CharaCameraHandler,
        ScreenContensCategory.Video => VideoHandler,
        ScreenContensCategory.Graphics => GraphicsHandler,
        ScreenContensCategory.Jacket => JacketHandler,
        _ => null,
    };
}
