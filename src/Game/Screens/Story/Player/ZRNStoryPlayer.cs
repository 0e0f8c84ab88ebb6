using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Loads one episode of a story and plays it.</summary>
public sealed partial class ZRNStoryPlayer : Component
{
    /// <summary>Milliseconds that automatic play waits unless the script says otherwise.</summary>
    public const int AutoPlayWaitTime = 2000;

    /// <summary>The end code that leaves for the plain home screen and does not mark the episode as read.</summary>
    public const int EndCodePlainHome = 1;

    public const string ConfigKey = "StoryDataConfig";

    public static readonly string StoryDataNamePrefix = "StoryData_";
    public static readonly string StoryTextDataNamePrefix = "StoryText_";

    private readonly CompositeDisposable _playingCompositeDisposable = [];
    private readonly StorySounds _sounds = new();

    [FromScene] private ZRNStoryTouchDetector _touchDetector;
    [FromScene] private ZRNStoryMessageWindow _messageWindow;
    [FromScene] private ZRNStoryMonologue _monologue;
    [FromScene] private ZRNStoryChoice _choice;
    [FromScene] private FadeTransition _monologueBack;
    [FromScene] private ZRNStoryTitle _title;
    [FromScene] private ZRNStoryMenu _menu;
    [FromScene] private ZRNStoryTextManager _textManager;
    [FromScene] private ZRNStoryLogWindow _logWindow;

    public bool IsLoaded { get; private set; }

    public bool IsPlaying { get; private set; }

    /// <summary>The end code of the last <c>End</c> command.</summary>
    public int _storyEndCommand { get; private set; }

    // The banks belong to managers that outlive the scene, so they are released also when it is left in mid-episode.
    protected override void OnDestroy()
    {
        Abort();
        _playingCompositeDisposable.Clear();
        Effects.Release();
        _sounds.Release();
    }
}
