/*
 * Runs the benchmark figures one after another, each in a child process of this same executable.
 * The parent walks the table, starts a child with the index of each picked figure and waits for it
 * before going on. The child measures that one figure, prints its values and returns 0, or 1 if
 * there were none. One failed child doesn't stop the others, but makes the parent return 1.
 */
using System.Diagnostics;
using System.Globalization;
using Tempolane.Benchmarks;

// Prints one "name: value" a line. Arguments pick figures by their class, such as ClockError; none means all. "--once" only tries them.
const string Once = "--once";
Measuring.IsOnce = args.Contains(Once);

// The position in this array is what the parent hands to its child. Each process constructs the
// whole array, though a child measures one entry.
IFigure[] figures =
[
    new StartTime(isPressedAway: true),
    new StartTime(isPressedAway: false),
    new HomeAtRest(),
    new TablesTime(),
    new ClockError(),
    new AnimationTime(),
    new ListSpeed(),
    new SocialLists(),
    new CardListSpeed(),
    new HeroSpeed(),
    new FirstHero("first_hero_login_bonus_ms", "ZRNLoginBonus"),
    new FirstHero("first_hero_level_up_ms", "ZRNPlayerLevelUp"),
    new FirstHero("first_hero_event_ms", "ZRNEvent", secondsAtHome: 2),
    new FirstHero("first_hero_costume_ms", "ZRNHeroCostume", secondsAtHome: 2),
    new FirstHero("first_hero_story_ms", "ZRNStoryPlay", secondsAtHome: 2),
    new IntoSong("song2d", is2D: true),
    new IntoSong("song3d", is2D: false),
    new SceneTimes(),
    new LiveSpeed(),
    new LiveFrames("live_fps", graphicLevel: 1),
    new LiveFrames("live_level4_fps", graphicLevel: 4),
    new ShowSpeed(),
    new LiveFrames("live3d_fps", graphicLevel: 0, scene: "VayStg101_d"),
    new StoryFrames(),
    new SongWheelSpeed(),
    new HiddenTools(),
    new MenuTimes(),
    new MemoryGrowth(),
];

// Each figure runs in a process of its own: memory and first-use times would otherwise depend on the figures before it.
const string Child = "--figure";
if (args is [Child, var number, ..])
{
    var values = 0;
    foreach (var (name, value) in figures[int.Parse(number, CultureInfo.InvariantCulture)].Measure())
    {
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name}: {value:0.###}"));
        values++;
    }

    return values > 0 ? 0 : 1;
}

var exitCode = 0;
// Names match classes, not entries, so "FirstHero" picks all five of its entries.
var picked = args.Except([Once]).ToList();
foreach (var (index, figure) in figures.Index())
{
    var name = figure.GetType().Name;
    if (picked.Count == 0 || picked.Contains(name, StringComparer.OrdinalIgnoreCase))
    {
        // The parent's own arguments follow the index, so that the child sees "--once" too.
        using var child = Process.Start(Environment.ProcessPath!, [Child, index.ToString(CultureInfo.InvariantCulture), .. args]);
        child.WaitForExit();
        if (child.ExitCode != 0)
        {
            Console.Error.WriteLine($"{name} failed or gave no figure");
            exitCode = 1;
        }
    }
}

return exitCode;
