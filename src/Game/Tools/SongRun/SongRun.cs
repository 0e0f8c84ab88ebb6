using System.Globalization;
using Tempolane.Engine;
using Vay.Ingame;
using PlayState = Vay.Ingame.IngameControllerBase.PlayState;

namespace Vay;

/// <summary>
/// Plays one song at once, as the command line asks, and tells how it went. Without a window it plays as fast as the
/// machine can, and the program ends with the song.
/// </summary>
internal sealed class SongRun
{
    /// <summary>Time for the result to come to rest before its picture is taken.</summary>
    private const double ResultSeconds = 7;

    /// <summary>Whoever asks for a song at once is ready; its first bars give time enough to find the keys.</summary>
    private const float CountDownSeconds = 1;
    private const double LoadingFrame = 1.0 / 240;

    /// <summary>Without a window only the last frames are drawn, when somebody wants a picture of them.</summary>
    private const int DrawnFrames = 10;

    private readonly LaunchOptions _options;
    private readonly TouchFile? _touches;
    private readonly GradeFile? _grades;
    private readonly FrameFigures _figures = new();
    private ChartPlayer? _chart;
    private int _framesLeft = int.MaxValue;
    private double _endedAt;
    private bool _isOver;
    private bool _hasPlayed;

    /// <summary>Files that cannot be read or written are reported before the game starts.</summary>
    public SongRun(LaunchOptions options)
    {
        _options = options;
        _touches = options.Inputs == null ? null : TouchFile.Read(options.Inputs);
        _grades = options.Grades == null ? null : new GradeFile(options.Grades);
    }

    /// <summary>0 when the song was played to its end and recorded, 2 when it could not be asked for.</summary>
    public int ExitCode { get; private set; } = 1;

    private static IngameControllerBase? Live => SceneSystem.Instance.Alive()?.CurrentMainScene as IngameControllerBase;

    public void Begin()
    {
        GameInstance.InsteadOfHome = EnterLiveAsync;
        FrameDrawing.IsSuspended = _options.Offscreen;
        Loop.Current.On(FrameStep.Input, Prepare, order: -500);
        Loop.Current.On(FrameStep.EndOfFrame, Watch, order: 1000);
        SceneLoader.Load(SceneKeyDef._StartupScene)?.Start();
    }

    /// <summary>Lets the game load, so that frames count from the song's own count-down on.</summary>
    public void RunUntilReady()
    {
        while (!_isOver && Live is not { State: >= PlayState.CountDown })
        {
            // Short frames: files take as long as ever, and nobody shall think that the game hangs meanwhile.
            Loop.Current.RunFrame(LoadingFrame);
            Thread.Sleep(1);
        }

        _framesLeft = _options.Frames ?? int.MaxValue;
    }

    public void End() => _grades?.Dispose();

    private async Task EnterLiveAsync()
    {
        if (FindSong() is not var (songId, vocalIndex) || FindDifficulty(songId) is not { } difficulty)
        {
            ExitCode = Program.WrongArguments;
            Leave();
            return;
        }

        var context = VolatileContext.Instance;
        context.IsInGame = true;
        context.Terms = new LiveTerms
        {
            SongId = songId,
            VocalIndex = vocalIndex,
            Difficulty = difficulty,
            Is2D = !_options.Is3D,

            // The difficulty is chosen already, as when a song is played again.
            IsRetry = true,

            // What a program plays does not stand among the player's own records, only in a folder that was given for it.
            IsSolo = (_options.Auto || _touches != null) && _options.Data == null,
        };
        context.IngameSceneKey = _options.Is3D ? GameInstance.Instance!.GetIngameSceneKey(GameInstance.Instance.GetSongStageMasterRecord(songId)) : SceneKeyDef.MVModeStage;
        if (!IngameControllerBase.IsOfflinePlay && !await GameInstance.Instance!.StartLiveMatchingAsync(consumeBoost: 0, isBuyBoostPoint: false, isAutoLive: false, CancellationToken.None))
        {
            Leave();
            return;
        }

        PlayerController.Player.DebugGameConfigUseCase.Model!.IngamePlayMode = _options.Auto ? ChartPlayer.PlayMode.APAuto : ChartPlayer.PlayMode.Casual;
        GlobalCanvasManager.Instance!.SetBootUpScreenActive(false);
        var entry = GameInstance.Instance!.CreateBasicIngameEntryParam(songId, context.SelectedVocalIndex);
        if (await SceneSystem.Instance!.ChangeMainSceneAsync<Gpf.SceneBase>(context.IngameSceneKey, entry) == null)
        {
            Leave();
        }
        else if (Live?.Stage is { } stage)
        {
            stage.CountDownSeconds = CountDownSeconds;
        }
    }

    /// <summary>A song, or one of its other vocals: 100500_101.</summary>
    private (int SongId, int VocalIndex)? FindSong()
    {
        var name = Path.GetFileNameWithoutExtension(_options.Play!).Replace("Song_", "", StringComparison.OrdinalIgnoreCase);
        var songs = MasterManager.SongInfoMaster.Records;
        var words = name.Split('_');
        var vocalIndex = SongSoundMaster.DefaultVocalIndex;
        if (int.TryParse(words[0], NumberStyles.None, CultureInfo.InvariantCulture, out var id)
            && (words.Length == 1 || int.TryParse(words[1], NumberStyles.None, CultureInfo.InvariantCulture, out vocalIndex))
            && songs.ContainsKey(id) && MasterManager.SongSoundMaster.GetRecord(id, vocalIndex) != null)
        {
            return (id, vocalIndex);
        }

        var known = songs.Keys.Select(SongModel.Get).OrderBy(song => song.SortOrder).Select(song => $"{song.Id} ({song.Title})");
        TableCheck.Report();
        Terminal.Report($"There is no song \"{_options.Play}\". There are: {string.Join(", ", known)}");
        return null;
    }

    private ChartPlayer.Difficulty? FindDifficulty(int songId)
    {
        var charts = MasterManager.SongChart2DMaster.Records.GetValueOrDefault(songId);
        if (Enum.TryParse<ChartPlayer.Difficulty>(_options.Difficulty.Replace(" ", "").Replace("+", "Plus"), ignoreCase: true, out var difficulty) && charts?.ContainsKey(difficulty) == true)
        {
            return difficulty;
        }

        Terminal.Report($"This song has no difficulty \"{_options.Difficulty}\". There are: {string.Join(", ", charts?.Keys ?? [])}");
        return null;
    }

    /// <summary>Before each frame: what the hands do in it, by the time of the song that it will show.</summary>
    private void Prepare()
    {
        if (_options is { Offscreen: true, Capture: not null } && (--_framesLeft < DrawnFrames || (_endedAt > 0 && GameTime.Now > _endedAt + ResultSeconds - 1)))
        {
            FrameDrawing.IsSuspended = false;
        }

        if (_touches != null && Live is { State: PlayState.Playing } && BeatSyncManager.Instance is { } clock)
        {
            _touches.PlayUpTo(clock.CurrentMusicTime.Second + GameTime.RealDelta);
        }
    }

    private void Watch()
    {
        if (_isOver)
        {
            if (_endedAt > 0 && GameTime.Now > _endedAt + ResultSeconds)
            {
                GraphicsDevice.Current?.Capture(_options.Capture!);
                Leave();
            }

            return;
        }

        if (_options.Offscreen && FindStandstill() is { } reason)
        {
            Terminal.Report(reason);
            Leave();
            return;
        }

        if (Live is not { } live)
        {
            return;
        }

        if (_chart == null && live.State >= PlayState.CountDown && live.Get<ChartPlayer>() is { } chart)
        {
            _chart = chart;
            chart.Judged += judged => _grades?.Write(judged);
        }

        if (live.State == PlayState.Playing)
        {
            _hasPlayed = true;
            _figures.Count();
        }
        else if (live.State == PlayState.Close)
        {
            Finish(live);
        }
    }

    /// <summary>What waits for a player, who is not there without a window.</summary>
    private static string? FindStandstill() => Live switch
    {
        { State: PlayState.Pause } => "A touch paused the song, and touches are timed by the song: it cannot go on.",
        null when NewDialogManager.I is { AnyShowingEmergencyDialog: true } => "The game stopped before the song began.",
        _ => null,
    };

    private void Finish(IngameControllerBase live)
    {
        _isOver = true;

        // In a window the player goes on from here, with their own hands.
        PlayerController.Player.DebugGameConfigUseCase.Model!.IngamePlayMode = ChartPlayer.PlayMode.Casual;
        if (_hasPlayed && _chart is { IsChartEnded: true } && !live.isGameRetired)
        {
            ExitCode = live is IngameNormalStageController { IsResultLost: true } ? 1 : 0;
            try
            {
                Print(_chart);
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                ExitCode = 1;
                Terminal.Report($"The figures could not be written: {failure.Message}");
            }
        }

        if (_options is { Offscreen: true, Capture: not null, Frames: null } && ExitCode == 0)
        {
            _endedAt = GameTime.Now;
        }
        else if (_options.Offscreen)
        {
            Leave();
        }
    }

    private void Print(ChartPlayer chart)
    {
        var score = chart.ScoreManager;
        var rank = new ResultScoreData { Score = score.Score, RankBorder = score.RankBorder }.GetRankId();
        Print("perfect", score.Count_Perfect);
        Print("great", score.Count_Great);
        Print("good", score.Count_Good);
        Print("miss", score.Count_Miss);
        Print("combo", chart.ComboManager.BestComboCount);
        Print("score", score.Score);
        Console.WriteLine($"rank: {"DCBAS"[Math.Clamp(rank, 1, 5) - 1]}");
        foreach (var (name, value) in _figures.Read())
        {
            Print(name, value);
        }
    }

    private void Leave()
    {
        _isOver = true;
        _endedAt = 0;
        GameExit.Quit();
    }

    private static void Print(string name, double value) => Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name}: {value}"));
}
