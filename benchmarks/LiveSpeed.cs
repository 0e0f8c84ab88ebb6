using System.Diagnostics;
using R3;
using Tempolane.Engine;
using Vay;
using Vay.Ingame;
using Vay.Network;

namespace Tempolane.Benchmarks;

/// <summary>
/// What the game's code takes in a frame of a live, and what it allocates: the chart with the most notes plays itself at 60
/// frames a second, with lane, notes, stage and the sounds of the notes. Only the drawing is left out.
/// </summary>
internal sealed class LiveSpeed : IFigure
{
    private const int Song = 100900;
    private const ChartPlayer.Difficulty Difficulty = ChartPlayer.Difficulty.ExtraPlus;
    private const double Frame = 1 / 60.0;

    public IEnumerable<(string Name, double Value)> Measure()
    {
        var folder = Directory.CreateTempSubdirectory("tempolane-");
        try
        {
            return Play(SetUp(folder.FullName));
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    private static List<(string, double)> Play(ChartPlayer live)
    {
        var clock = BeatSyncManager.Instance!.CurrentMusicTime;
        const int mostFrames = 20_000;
        var times = new List<double>(mostFrames);
        var bytes = new List<long>(mostFrames);
        for (var frame = 1; !live.IsChartEnded; frame++)
        {
            var allocated = GC.GetAllocatedBytesForCurrentThread();
            var start = Stopwatch.GetTimestamp();
            Loop.Current.RunFrame(Frame);
            clock.ApplySecond((float)(frame * Frame));
            live.UpdateChartPlayer();
            if (frame * Frame > 1)
            {
                times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
                bytes.Add(GC.GetAllocatedBytesForCurrentThread() - allocated);
            }
        }

        times.Sort();
        return
        [
            ("live_code_p50_ms", times[times.Count / 2]),
            ("live_code_p99_ms", times[times.Count * 99 / 100]),
            ("live_alloc_bytes", bytes.Average()),
        ];
    }

    private static ChartPlayer SetUp(string folder)
    {
        DataFolder.Path = folder;
        Loop.Reset();
        ChartFiles.Register();
        Assets.AddFolder(AssetFolder.Find());
        var services = new SceneObject("Services");
        services.Add<PlayerController>();
        services.Add<MasterManager>();
        services.Add<GameHttp>();
        services.Add<VolatileContext>();
        services.Add<BeatSyncManager>();
        services.Add<ReplayDataManager>();
        services.Add<SoundManager>().UseInstalledFiles = false;
        PlayerController.CreatePlayer();
        Finish(MasterManager.LoadMastersFromLocal().LastAsync());
        Finish(PlayerController.Player.PlayerDataAccessorUseCase.LoadPlayerData([]).LastAsync());
        Finish(NewPlayer.PrepareAsync());
        IngameSettingsAsset.UseAsset = Assets.Get<IngameSettingsAsset>("IngameSettings");
        SoundManager.Instance!.LoadBank("SE_NOTES");

        var context = VolatileContext.Instance;
        (context.SelectedSongInfoId, context.SelectedDifficulty) = (Song, Difficulty);
        Assets.Get<SceneTemplate>("LiveStage")!.Instantiate(null);
        new SceneObject("Eye").Add<LaneFlight>();
        var player = Assets.Get<SceneTemplate>("LiveLane")!.Instantiate(null).Get<ChartPlayer>()!;
        player.Object.Add<ComboManager>();
        player.Object.Add<IngameReplayManager>();
        var chart = MasterManager.SongChart2DMaster.Records[Song][Difficulty];
        var sound = MasterManager.SongSoundMaster.Records[Song].Values.First();
        player.Setup(chart, sound);
        Finish(player.LoadAssets(chart.ChartDataAsset, chart.CameraDataAsset, sound.TempoCodeAsset));
        var watch = Stopwatch.StartNew();
        while (SoundManager.Instance.IsBankLoading() && watch.Elapsed.TotalSeconds < 10)
        {
            Loop.Current.RunFrame(Frame);
        }

        player.InitSkillManager();
        player.PlayModeInUserAutoButtonOff = ChartPlayer.PlayMode.APAuto;
        player.IsPlayingState = true;
        return player;
    }

    private static void Finish(Task task)
    {
        while (!task.IsCompleted)
        {
            Loop.Current.RunFrame(Frame);
        }

        task.GetAwaiter().GetResult();
    }
}
