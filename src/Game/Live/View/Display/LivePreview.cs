using System.Diagnostics;
using System.Globalization;
using R3;
using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay.Ingame;

/// <summary>
/// Shows any moment of a song as the live shows it, without the rest of the live. The notes play themselves from a little earlier
/// on. As "LivePreview?song=100500&amp;difficulty=Extra&amp;second=42" the scene takes its fields from its name; with "to", "step" and
/// "file" it writes a picture every so many seconds and ends the program; with "measure=1" it says how long frames take until "to". "mode" says who plays, "look" chooses the look of the notes, "size" their size in percent, "scale" the size of the stage's picture.
/// </summary>
public sealed class LivePreview : Component
{
    /// <summary>Hits of this time before a picture can still be seen in it.</summary>
    private const float Before = 1;

    [FromScene] private ChartPlayer _chartPlayer;
    [FromScene(Optional = true)] private RenderTargetScaler? _scaler;
    [FromScene(Optional = true)] private SongPlace? _place;
    [FromScene(Optional = true)] private int _song = 100100;
    [FromScene(Optional = true)] private ChartPlayer.Difficulty _difficulty = ChartPlayer.Difficulty.Hard;
    [FromScene(Optional = true)] private float _second = 42;
    [FromScene(Optional = true)] private float _to;
    [FromScene(Optional = true)] private float _step = 2;

    private string _file = "";
    private bool _measures;
    private ChartPlayer.PlayMode _mode = ChartPlayer.PlayMode.APAuto;
    private float _scale = 1;
    private bool _isReady;

    private static MusicTimeInfo Clock => BeatSyncManager.Instance!.CurrentMusicTime;

    protected override void OnWake()
    {
        TakeArguments();
        Prepare().Forget("The preview");
    }

    protected override void OnUpdate()
    {
        if (!_isReady)
        {
            return;
        }

        _chartPlayer.UpdateChartPlayer();
        if (Clock.Second >= _second)
        {
            GameTime.Scale = _file.Length > 0 || _measures ? 1 : 0;
        }
    }

    private static float Number(string name, float otherwise) =>
        float.TryParse(ScenePreview.Arguments.GetValueOrDefault(name), NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : otherwise;

    private void TakeArguments()
    {
        var arguments = ScenePreview.Arguments;
        _song = (int)Number("song", _song);
        _second = Number("second", _second);
        _to = Number("to", Math.Max(_to, _second));
        _step = Math.Max(Number("step", _step), 0.05f);
        _mode = Enum.TryParse<ChartPlayer.PlayMode>(arguments.GetValueOrDefault("mode"), out var mode) ? mode : _mode;
        _scale = Number("scale", 1);
        _measures = arguments.ContainsKey("measure");
        _file = arguments.GetValueOrDefault("file", "");
        if (Enum.TryParse<ChartPlayer.Difficulty>(arguments.GetValueOrDefault("difficulty"), out var difficulty))
        {
            _difficulty = difficulty;
        }
    }

    private async Task Prepare()
    {
        if (PlayerController.Player == null)
        {
            ZRNConfigSceneAsset.Instance ??= new ZRNConfigSceneAsset();
            PlayerController.CreatePlayer();
            await MasterManager.LoadMastersFromLocal().LastAsync(DestroyToken);
            ModelCacheManager.Instance.ClearCacheAll();
            await PlayerController.Player!.PlayerDataAccessorUseCase.LoadPlayerData([]).LastAsync(DestroyToken);
        }

        var config = ConfigDataModel.Get();
        config.NoteShapePattern = (int)Number("look", config.NoteShapePattern);
        config.NoteSize = (int)Number("size", config.NoteSize);
        if (_scaler != null && _scale < 1)
        {
            _scaler.FixedScale = _scale;
            _scaler.Setup();
        }

        IngameSettingsAsset.UseAsset ??= await Assets.Load<IngameSettingsAsset>("IngameSettings", this);
        _chartPlayer.Begin(new LiveTerms { SongId = _song, Difficulty = _difficulty, Deck = DeckDataModel.Get().GetDeckAsCopy() }, new LiveRoom());
        var chart = MasterManager.SongChart2DMaster.Records[_song][_difficulty];
        var sound = MasterManager.SongSoundMaster.Records[_song].Values.First();
        await (_place?.Show(_song) ?? Task.CompletedTask);
        _chartPlayer.Setup(chart, sound);
        await _chartPlayer.LoadAssets(chart.ChartDataAsset, chart.CameraDataAsset, sound.TempoCodeAsset);
        _chartPlayer.InitSkillManager();
        _chartPlayer.PlayModeInUserAutoButtonOff = _mode;
        _chartPlayer.IsPlayingState = true;
        FrameDrawing.Prepare(Transform.Root.Object);
        FastForward(_second - Before);
        _isReady = true;
        if (_file.Length > 0)
        {
            await WritePictures();
        }
        else if (_measures)
        {
            await Measure();
        }
    }

    /// <summary>Plays the song up to a second without drawing it, so that score, combo and fever are what they would be.</summary>
    private void FastForward(float second)
    {
        for (Clock.ApplySecond(0); Clock.Second < second; Clock.AddSecond(0.25f))
        {
            _chartPlayer.UpdateChartPlayer();
        }
    }

    private async Task Measure()
    {
        var process = Process.GetCurrentProcess();
        await Wait.Until(() => Clock.Second >= _second, DestroyToken);
        var (watch, processor, made, frames) = (Stopwatch.StartNew(), process.TotalProcessorTime, GC.GetAllocatedBytesForCurrentThread(), 0);
        var steps = new double[Enum.GetValues<FrameStep>().Length];
        while (Clock.Second < _to)
        {
            await Wait.EndOfFrame(DestroyToken);
            frames++;
            for (var i = 0; i < steps.Length; i++)
            {
                steps[i] += Loop.Current.Spent((FrameStep)i);
            }
        }

        process.Refresh();
        Log.Info(string.Create(CultureInfo.InvariantCulture, $"""
            {frames / watch.Elapsed.TotalSeconds:0.0} frames a second, {(process.TotalProcessorTime - processor).TotalMilliseconds / frames:0.0} ms of all processors a frame, {(GC.GetAllocatedBytesForCurrentThread() - made) / frames} bytes made a frame
            {string.Join(", ", steps.Select((spent, i) => $"{(FrameStep)i} {spent / frames:0.000}"))}
            """));
        GameExit.Quit();
    }

    private async Task WritePictures()
    {
        for (var second = _second; second <= _to + 0.001f; second += _step)
        {
            await Wait.Until(() => Clock.Second >= second, DestroyToken);
            await Wait.EndOfFrame(DestroyToken);
            GraphicsDevice.Current?.Capture(string.Create(CultureInfo.InvariantCulture, $"{_file}{second:000.0}.png"));
        }

        GameExit.Quit();
    }
}
