using Vay.BeatSync;

namespace Vay.Ingame;

// Plays the song's timed entries: video, graphics and jacket. They share the lowest level, so ordering one withdraws the others.
public sealed partial class ScreenContentsController
{
    private List<MainMonitorData>? _mainDataList;
    private int _mainMonitorCategoryIndex;
    private float _musicSecond;

    /// <summary>A video was asked for and is still being prepared. Any later request ends the wait.</summary>
    private bool _isVideoAwaited;

    public bool FixedJacket { get; private set; }

    public void UpdateByBeatSync(float musicSecond)
    {
        _musicSecond = musicSecond;
        if (_mainDataList == null || FixedJacket)
        {
            return;
        }

        for (var i = _mainMonitorCategoryIndex; i < _mainDataList.Count; i++)
        {
            if (musicSecond >= _mainDataList[i].second)
            {
                ActiveCategoryByStage(_mainDataList[i]);
                _mainMonitorCategoryIndex++;
            }
        }
    }

    /// <summary>Moves the cursor to the last entry that is due, which the next update applies again.</summary>
    public void SearchListIndex(float second, IReadOnlyList<MainMonitorData>? list = null)
    {
        if ((list ?? _mainDataList) is { } entries)
        {
            _mainMonitorCategoryIndex = StageSchedule.IndexOfLastStarted(entries, second);
        }
    }

    void IMusicFollower.Seek(float second) => SearchListIndex(second);

    public void FroceChangeMonitorJacket(bool isFixed)
    {
        FixedJacket = isFixed;
        if (!isFixed)
        {
            SearchListIndex(_musicSecond);
            return;
        }

        DeactivateCharaCamera();
        DeactivateVideo();
        DeactivateGraphics();
        ActivateJacket(null);
    }

    public void ActiveCategoryByStage(MainMonitorData entry)
    {
        switch (entry.category)
        {
            case ScreenContensCategory.Video:
                ActivateVideo(entry.videoData);
                break;
            case ScreenContensCategory.Graphics:
                ActivateGraphics(entry.graphicData);
                DeactivateVideo();
                DeactivateJacket();
                break;
            case ScreenContensCategory.Jacket:
                ActivateJacket(entry.jacketData);
                break;
        }
    }

    public void DeactiveCategoryByStage(ScreenContensCategory category)
    {
        if (category == ScreenContensCategory.Video)
        {
            StopAwaitingVideo();
        }

        DeactivateContents(category);
    }

    /// <summary>The monitor keeps its content until the video is prepared, and for good when it fails. Where there is none, the jacket stands in.</summary>
    public void ActivateVideo(VideoData? videoData)
    {
        if (!FixedJacket)
        {
            VideoHandler?.ChangeVideoFilePath(videoData);
            _isVideoAwaited = true;
            ShowAwaitedVideo();
        }
    }

    public void ActivateGraphics(GraphicData? graphicData)
    {
        if (!FixedJacket)
        {
            StopAwaitingVideo();
            ActivateContents(ScreenContensCategory.Graphics);
            GraphicsHandler?.SetMaterialParam(graphicData);
        }
    }

    public void ActivateJacket(JacketData? jacketData)
    {
        StopAwaitingVideo();
        ActivateContents(ScreenContensCategory.Jacket);
        JacketHandler?.SetMaterialParam(jacketData);
    }

    public void DeactivateVideo() => DeactiveCategoryByStage(ScreenContensCategory.Video);

    public void DeactivateGraphics() => DeactivateContents(ScreenContensCategory.Graphics);

    public void DeactivateJacket() => DeactivateContents(ScreenContensCategory.Jacket);

    protected override void OnUpdate() => ShowAwaitedVideo();

    private void ShowAwaitedVideo()
    {
        if (!_isVideoAwaited || VideoHandler is { isPrepared: false, HasFailed: false })
        {
            return;
        }

        if (VideoHandler is not { HasFailed: true })
        {
            ActivateContents(ScreenContensCategory.Video);
        }
        else if (_playingStateHierarchies[^1].OrderedCategory == ScreenContensCategory.None)
        {
            ActivateJacket(null);
        }

        StopAwaitingVideo();
    }

    /// <summary>A new file starts by itself once it is prepared, which is wasted work while nobody sees it.</summary>
    private void StopAwaitingVideo()
    {
        if (_isVideoAwaited && VideoHandler is { IsActive: false })
        {
            VideoHandler.PauseVideo();
        }

        _isVideoAwaited = false;
    }
}
