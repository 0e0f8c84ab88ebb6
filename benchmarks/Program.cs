using System.Globalization;
using Tempolane.Benchmarks;

if (args is [StartTime.Child])
{
    StartTime.Run();
    return;
}

// Prints one "name: value" a line. Arguments pick figures by their class, such as ClockError; none means all.
IFigure[] figures =
[
    new StartTime(),
    new TablesTime(),
    new ClockError(),
    new AnimationTime(),
    new ListSpeed(),
    new SocialLists(),
    new CardListSpeed(),
    new HeroSpeed(),
    new SceneTimes(),
    new LiveSpeed(),
    new LiveFrames("live_fps", graphicLevel: 1),
    new LiveFrames("live_level4_fps", graphicLevel: 4),
    new ShowSpeed(),
    new LiveFrames("live3d_fps", graphicLevel: 0, scene: "VayStg101_d"),
    new StoryFrames(),
    new SongWheelSpeed(),
    new HiddenTools(),
];

foreach (var figure in figures)
{
    if (args.Length > 0 && !args.Contains(figure.GetType().Name, StringComparer.OrdinalIgnoreCase))
    {
        continue;
    }

    foreach (var (name, value) in figure.Measure())
    {
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name}: {value:0.###}"));
    }
}
