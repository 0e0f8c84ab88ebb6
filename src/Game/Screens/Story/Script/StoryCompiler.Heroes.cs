using FacialType = Vay.CharaFacialController.FacialType;
using Id = Vay.ZRNStoryCommandId;
using Param = Vay.ZRNStoryCommandParamId;

namespace Vay;

// Hero commands, and the lips and looks that go with a spoken line.
public sealed partial class StoryCompiler
{
    private const int LookAhead = -1;

    private readonly Dictionary<int, Actor> _actors = [];

    /// <summary>One mouth shape for every three characters, which is the pace of the text at its usual speed.</summary>
    private static List<int> LipsFor(string text, FacialType rest)
    {
        var shapes = new List<int>();
        foreach (var letters in text.ToLowerInvariant().Chunk(3))
        {
            shapes.Add((int)(Array.Find(letters, letter => "aeiouy".Contains(letter, StringComparison.Ordinal)) switch
            {
                'a' => FacialType.FT_voice_A,
                'e' => FacialType.FT_voice_E,
                'i' or 'y' => FacialType.FT_voice_I,
                'o' => FacialType.FT_voice_O,
                'u' => FacialType.FT_voice_U,
                _ => rest,
            }));
        }

        shapes.Add((int)rest);
        return shapes;
    }

    private bool TryCompileHero(string verb, StoryLine line)
    {
        Action<Actor>? compile = verb switch
        {
            "show" => hero => Show(hero, line),
            "hide" => hero => Hide(hero, line.Milliseconds(0.4f)),
            "face" => hero => AddHero(Param.Face, hero, (int)(hero.Face = line.Name(_words.Faces, "face"))),
            "eyes" => hero => AddHero(Param.Eye, hero, (int)line.Name(_words.Faces, "face")),
            "mouth" => hero => AddHero(Param.Mouth, hero, (int)line.Name(_words.Faces, "face")),
            "pose" => hero => AddHero(Param.Pose, hero, line.Name(_words.Poses, "pose"), line.Take("instant") ? 1 : 0),
            "turn" => hero => AddHero(Param.Orientation, hero, line.Name(_words.Turns, "turn")),
            "look" => hero => Look(hero, line),
            "item" => hero => AddHero(Param.Item, hero, line.Take("all") ? -1 : line.Integer(), line.Either("on", "off") ? 1 : 0).param05 = line.Milliseconds(0),
            "load" => hero => Load(hero, line),
            "unload" => hero => AddHero(Param.Unload, hero, hero.Costume),
            _ => null,
        };
        compile?.Invoke(Hero(line));
        return compile != null;
    }

    private void Show(Actor hero, StoryLine line)
    {
        var position = line.Name(_words.Positions, "position");
        hero.Position = _words.Positions.First(entry => entry.Value == position).Key;
        hero.Face = line.Take(_words.Faces, out var face) ? face : FacialType.FT_default;
        line.Take(_words.Poses, out var pose);
        ReadCostume(hero, line);
        if (!hero.LoadsItself)
        {
            Prepare(new() { commandId = ZRNStoryPrepareCommandId.HeroLoad, param01 = hero.Id, param02 = hero.Costume });
        }

        var show = AddHero(Param.Show, hero, hero.Costume, position);
        (show.param05, show.param06, show.param07) = (pose, (int)hero.Face, (int)Param.On);

        // Heroes at the sides stand turned towards the middle.
        AddHero(Param.Orientation, hero, _words.Turns.GetValueOrDefault(position < 0 ? "right" : position > 0 ? "left" : "front"));
    }

    private void Hide(Actor hero, int milliseconds)
    {
        AddHero(Param.Hide, hero, milliseconds);
        hero.Position = null;
    }

    private void Load(Actor hero, StoryLine line)
    {
        ReadCostume(hero, line);
        hero.LoadsItself = true;
        AddHero(Param.Load, hero, hero.Costume, (int)Param.On);
    }

    private static void ReadCostume(Actor hero, StoryLine line) => hero.Costume = line.Take("costume") ? line.Integer() : hero.Costume;

    private void Look(Actor hero, StoryLine line)
    {
        AddHero(Param.LookAt, hero, line.Take(_words.Heroes, out var other) ? GazeAt(_actors.GetValueOrDefault(other)) : line.Name(_words.Gazes, "place to look at"));
        hero.HoldsGaze = true;
    }

    /// <summary>The speaker moves the lips and looks at the addressee or the reader; the others look at the speaker.</summary>
    private void StageSpeech(Actor speaker, Actor? addressee, string text)
    {
        if (speaker.Position == null)
        {
            return;
        }

        AddHero(Param.Face, speaker, (int)speaker.Face).lipsync = LipsFor(text, speaker.Face);
        foreach (var actor in _actors.Values.Where(actor => actor.Position != null))
        {
            if (!actor.HoldsGaze)
            {
                AddHero(Param.LookAt, actor, GazeAt(actor == speaker ? addressee : speaker));
            }

            actor.HoldsGaze = false;
        }
    }

    private int GazeAt(Actor? other) => _words.Gazes.GetValueOrDefault(other?.Position ?? "", LookAhead);

    private Actor Hero(StoryLine line)
    {
        var id = line.Name(_words.Heroes, "hero");
        return _actors.TryGetValue(id, out var actor) ? actor : _actors[id] = new Actor(id);
    }

    private ZRNStoryCommandData AddHero(Param action, Actor hero, int param03, int param04 = 0) => Add(Id.Hero, (int)action, hero.Id, param03, param04);

    /// <summary>What the script has said about a hero so far, read from top to bottom.</summary>
    private sealed class Actor(int id)
    {
        public int Id { get; } = id;

        public int Costume { get; set; } = 1;

        public FacialType Face { get; set; }

        /// <summary>Null while off the stage.</summary>
        public string? Position { get; set; }

        /// <summary>The script loads this hero during play, so it takes no place at the start.</summary>
        public bool LoadsItself { get; set; }

        /// <summary>A <c>look</c> command overrides the automatic gaze for the next spoken line.</summary>
        public bool HoldsGaze { get; set; }
    }
}
