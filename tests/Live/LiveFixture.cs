using Tempolane.Engine;
using Tempolane.Tests.Models;
using Vay;
using Vay.BeatSync;
using Vay.Ingame;
using Difficulty = Vay.Ingame.ChartPlayer.Difficulty;

namespace Tempolane.Tests.Live;

/// <summary>A live without a window: a chart, hands that do something at set times, and a clock that is stepped.</summary>
public abstract class LiveFixture : ModelsFixture
{
    /// <summary>Real time at which the song is at 0.</summary>
    private double _start;

    protected LiveFixture()
    {
        Input.Reset();
        Object.Add<VolatileContext>();
        Object.Add<BeatSyncManager>();
        Object.Add<ReplayDataManager>();
        IngameSettingsAsset.UseAsset = new IngameSettingsAsset();
        Context.SelectedDifficulty = Difficulty.Normal;
        Context.SelectedSongInfoId = 100100;
        DeckDataModel.Get().GetDeck()[0] = 1003;
        Clock.Initialize(0, 60, 4, 4);
    }

    protected static VolatileContext.Context Context => VolatileContext.Instance;

    protected static MusicTimeInfo Clock => BeatSyncManager.Instance!.CurrentMusicTime;

    /// <summary>A live that waits for its first frame. A beat lasts a second unless the chart has a tempo of its own.</summary>
    protected ChartPlayer Live(ChartDataAsset chart, CameraDataAsset? lanes = null, SceneObject? shownOn = null)
    {
        Input.Reset();
        var live = shownOn ?? new SceneObject("Live");
        live.Add<ComboManager>();
        live.Add<IngameReplayManager>();
        var player = live.Get<ChartPlayer>() ?? live.Add<ChartPlayer>();
        player.Begin(LiveTerms.Take(), Context.Room);
        var record = MasterManager.SongChartMaster.Records[Context.SelectedSongInfoId][Context.SelectedDifficulty];
        player.Setup(record, MasterManager.SongSoundMaster.Records[Context.SelectedSongInfoId].Values.First());
        Clock.ApplySecond(0);
        Finish(player.SetAssets(chart, lanes ?? new CameraDataAsset()));
        player.InitSkillManager();
        player.IsPlayingState = true;
        return player;
    }

    /// <summary>Chooses a song of the game and loads its chart.</summary>
    protected static (ChartDataAsset Chart, CameraDataAsset Lanes) Load(int song, Difficulty difficulty, bool is3D = false)
    {
        Context.SelectedSongInfoId = song;
        Context.SelectedDifficulty = difficulty;
        var record = (is3D ? MasterManager.SongChartMaster.Records : MasterManager.SongChart2DMaster.Records)[song][difficulty];
        BeatSyncManager.Instance!.SetTempoMap(Read(ChartFiles.Tempo, MasterManager.SongSoundMaster.Records[song].Values.First().TempoCodeAsset + ".tempo"));
        return (Read(ChartFiles.Notes, record.ChartDataAsset + ".notes"), Read(ChartFiles.Lanes, record.CameraDataAsset + ".lanes"));

        static T Read<T>(RecordFile<T> kind, string file) where T : class, IStoredRecord, new() => (T)kind.Read(Assets.FindFile(file)!);
    }

    /// <summary>Plays to the end of the chart, or to a second of the song.</summary>
    /// <param name="inputs">What the hands do, by music seconds.</param>
    protected void Play(ChartPlayer player, double framesPerSecond, IReadOnlyList<(double Second, InputEvent Input)> inputs, double until = double.MaxValue, double from = 0)
    {
        _start = GameTime.RealNow - from;
        inputs = [.. inputs.OrderBy(input => input.Second)];
        var next = inputs.Count(input => input.Second <= from);
        for (var frame = (int)(from * framesPerSecond) + 1; !player.IsChartEnded && frame / framesPerSecond <= until; frame++)
        {
            var second = frame / framesPerSecond;
            for (; next < inputs.Count && inputs[next].Second <= second; next++)
            {
                Input.Add(inputs[next].Input with { Time = _start + inputs[next].Second });
            }

            Loop.Current.RunFrame(_start + second - GameTime.RealNow);
            Clock.ApplySecond(second);
            player.UpdateChartPlayer();
        }
    }

    /// <summary>Reads what the hands do: seconds, then a key with + or − for down and up and = while the system repeats it, or a touch of a moment.</summary>
    protected static List<(double Second, InputEvent Input)> Hands(string text)
    {
        var inputs = new List<(double, InputEvent)>();
        foreach (var part in text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            var words = part.Split(' ');
            var second = double.Parse(words[0], System.Globalization.CultureInfo.InvariantCulture);
            foreach (var word in words[1..])
            {
                var key = Enum.Parse<Key>(word.TrimEnd('+', '-', '='));
                if (word.EndsWith('='))
                {
                    inputs.Add((second, new InputEvent(InputKind.KeyDown, 0) { Key = key, IsRepeat = true }));
                    continue;
                }

                if (!word.EndsWith('-'))
                {
                    inputs.Add((second, new InputEvent(InputKind.KeyDown, 0) { Key = key }));
                }

                if (!word.EndsWith('+'))
                {
                    inputs.Add((second + (word.EndsWith('-') ? 0 : 0.03), new InputEvent(InputKind.KeyUp, 0) { Key = key }));
                }
            }
        }

        return [.. inputs.OrderBy(input => input.Item1)];
    }

    /// <summary>A chart at one beat a second. Each note is its kind, its second, and for a long one its length; marks follow.</summary>
    protected static ChartDataAsset Chart(string text)
    {
        var track = new TrackData();
        foreach (var part in text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            var words = part.Split(' ');
            var second = float.Parse(words[1], System.Globalization.CultureInfo.InvariantCulture);
            track.notes.Add(new NoteData
            {
                id = track.notes.Count + 1,
                type = Enum.Parse<NoteData.Type>(words[0]),
                beat = second,
                second = second,
                length = words.Length > 2 && float.TryParse(words[2], System.Globalization.CultureInfo.InvariantCulture, out var length) ? length : 0,
                InputType = words.Contains("both") ? InputType.Both : words.Contains("left") ? InputType.Left : words.Contains("right") ? InputType.Right : InputType.Either,
                isSkillJudgement = words.Contains("skill"),
                isAd_lib = words.Contains("adlib"),
            });
        }

        return new ChartDataAsset { tracks = [track] };
    }

    /// <summary>The grades of each note by their first letters: head, what lies inside, end.</summary>
    protected static string Grades(ChartPlayer player) => string.Join(", ", player.ReplayManager!.Record.notesGradeRecords!.OrderBy(note => note.id).Select(note =>
        Letter(note.startGrade) + string.Concat((note.middleGrade ?? []).Select(Letter)) + Letter(note.endGrade)));

    private static string Letter(NoteControllerBase.Grade grade) => grade switch
    {
        NoteControllerBase.Grade.Perfect => "P",
        NoteControllerBase.Grade.Great => "G",
        NoteControllerBase.Grade.Good => "o",
        NoteControllerBase.Grade.Miss => "-",
        _ => "",
    };
}
