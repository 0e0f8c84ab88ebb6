/*
 * Turns the text of a .song file into a SongScore in two passes. ReadFile hands each head and the
 * lines below it to ReadHead and ReadLineBelow, which fill the score and keep figures, beats and
 * sections as plain text. Build then runs a SectionBuilder over the sections in written order,
 * once the whole text is known, so a section may use a figure that stands below it. A version
 * first reads its song into the same reader and then changes parts of it. _written tells repeats
 * from rewrites, and the places let a fault name its line.
 */
using System.Globalization;
using Tempolane.Songs.Synth;
using static Tempolane.Songs.Score.TextBlocks;

namespace Tempolane.Songs.Score;

/// <summary>Reads a .song file. What its lines mean stands in docs/music.md.</summary>
public sealed class ScoreReader
{
    private readonly SongScore _score;
    private readonly Dictionary<string, string> _figures = [];
    private readonly Dictionary<string, Dictionary<string, string>> _beats = [];
    private readonly List<WrittenSection> _sections = [];

    /// <summary>Lines that stand in the file being read, as against those that a version takes over from its song.</summary>
    private readonly HashSet<(object, string)> _written = [];

    /// <summary>File and line of what stands in a section.</summary>
    private readonly Dictionary<(object, string), string> _places = [];
    /// <summary>
    /// Place of the line being read, set by TextBlocks.Read before it hands the line on.
    /// </summary>
    private string _place = "";
    /// <summary>
    /// Kept from the "preview" line, since its section can only be looked for once all sections are
    /// read.
    /// </summary>
    private string _previewPlace = "";

    private ScoreReader(string name) => _score = new SongScore { Name = name };

    public static SongScore Read(string path)
    {
        var reader = new ScoreReader(Path.GetFileNameWithoutExtension(path));
        reader.ReadFile(path);
        reader.Build();
        return reader._score;
    }

    /// <summary>The scores of a song's other versions.</summary>
    public static IEnumerable<SongScore> VersionsOf(string song) =>
        Directory.GetFiles(Folders.Songs, song + "_*.song").Order(StringComparer.Ordinal).Select(Read);

    private void ReadFile(string path)
    {
        var folder = Path.GetDirectoryName(path)!;
        TextBlocks.Read(path, head =>
        {
            if (head[0] == "of")
            {
                // The song goes into this same reader, so that the lines after "of" find its
                // voices, figures, beats and sections to change. VersionOf is set only afterwards,
                // because the song's own sections must still be added as new ones. Clearing
                // _written lets the version say again what the song has said.
                ReadFile(Path.Combine(folder, head[1] + ".song"));
                _score.VersionOf = head[1];
                _written.Clear();
                return null;
            }

            // Only "beat" and "section" give a dictionary; under other heads the block is null,
            // and an indented line there is a fault. In a beat the first word is a drum and goes
            // through Kit.KnownDrum.
            return ReadHead(head, string.Join(' ', head[1..])) is { } lines ? words => ReadLineBelow(lines, head[0] == "beat" ? [Kit.KnownDrum(words[0]), .. words[1..]] : words) : null;
        }, place => _place = place);
    }

    private void ReadLineBelow(Dictionary<string, string> lines, string[] words)
    {
        // "words lead la la" is stored under "words lead", so that a voice can have words beside
        // its notes.
        var key = words[0] == "words" ? "words " + words[1] : words[0];
        var rest = string.Join(' ', words[(words[0] == "words" ? 2 : 1)..]);
        _places[(lines, key)] = _place;
        // The first line with a key in this file replaces what is there, which may come from the
        // song; further ones are added to it. "drums a" and "drums b" in one section give "a b".
        // Dictionaries compare by reference, so the same key in two sections stays apart.
        lines[key] = _written.Add((lines, key)) ? rest : lines[key] + " " + rest;
    }

    private Dictionary<string, string>? ReadHead(string[] words, string rest)
    {
        switch (words[0])
        {
            case "title": _score.Title = rest; break;
            case "artist": _score.Artist = rest; break;
            case "tempo": _score.Tempo.Add(0, Number(words[1])); break;
            case "meter": _score.BeatsPerBar = ReadMeter(words[1]); break;
            case "key": _score.Key = Key.Parse(words[1..]); break;
            case "form": _score.Form = rest; break;
            case "swing": _score.Swing = Number(words[1]); break;
            case "loudness": _score.Loudness = Number(words[1]); break;
            case "bank": _score.Bank = (words[1], words[2]); break;
            case "loops": _score.Loops = true; break;
            case "room": _score.RoomSeconds = Number(words[1]); break;
            case "echo": _score.EchoBeats = Number(words[1]); break;
            case "melody": _score.Melody = words[1..]; break;
            case "preview":
                _previewPlace = _place;
                (_score.PreviewSection, _score.PreviewSeconds) = (words[1], Number(words[2]));
                break;
            case "kit":
                _score.Kit = Kit.Known(words[1]);
                // The drums get a Line as a voice does, but with no patch and outside score.Lines.
                _score.Drums = ReadLine("drums", "", words[2..]);
                break;
            case "transpose": _score.Transposed = WholeNumber(words[1]); break;
            case "without": Array.ForEach(words[1..], Leave); break;
            case "voice": _score.Lines[Own("voice", words[1])] = ReadLine(words[1], words[2], words[3..]) with { Place = _place }; break;
            case "figure": _figures[Own("figure", words[1])] = string.Join(' ', words[2..]); break;
            // Starts empty even in a version, so a beat written there replaces the song's whole
            // beat and not single drums of it.
            case "beat": return _beats[words[1]] = [];
            case "section": return ReadSection(words).Lines;
            default: throw new FormatException($"\"{words[0]}\" begins no line of a song");
        }

        return null;
    }

    /// <summary>
    /// Gives 3 for "3/4". The count must be above zero because bars and strengths are reckoned by
    /// dividing by it.
    /// </summary>
    private static int ReadMeter(string text) => text.Split('/') is [var beats, "4"] && int.TryParse(beats, CultureInfo.InvariantCulture, out var count) && count > 0 ? count
        : throw new FormatException($"\"{text}\" is no number of quarters, such as 3/4; bars in triplets, 6/8 or 12/8, need no meter but three signs in each beat");

    /// <summary>A version may write anew what its song has; a song says everything once.</summary>
    private string Own(string kind, string name) => _written.Add((kind, name)) ? name : throw new FormatException($"there are two of {kind} \"{name}\"");

    /// <summary>
    /// Takes the voice out of each section's own lines too, as a line left behind would stop
    /// SectionBuilder with an unknown voice. Its "words" lines may stay, since the builder passes
    /// over them, but a "wide" or "opens" line that names the voice has to be written anew.
    /// </summary>
    private void Leave(string voice)
    {
        if (!_score.Lines.Remove(voice))
        {
            throw new FormatException($"there is no voice \"{voice}\"");
        }

        _sections.ForEach(section => section.Lines.Remove(voice));
    }

    private WrittenSection ReadSection(string[] words)
    {
        // A version adds no section: it gets the song's own one and changes it in place. Sections
        // that are "like" it see the change too, because AllLines is gathered only in Build.
        if (_score.VersionOf != null)
        {
            return SectionAbove(words[1]);
        }

        var section = new WrittenSection(words[1], words is [_, _, "like", var other, ..] ? SectionAbove(other) : null);
        _sections.Add(section);
        return section;
    }

    /// <summary>
    /// Searches only what has been read so far, so "like" cannot lead in a circle.
    /// </summary>
    private WrittenSection SectionAbove(string name) =>
        _sections.Find(section => section.Name == name) ?? throw new FormatException($"there is no section \"{name}\" above");

    /// <summary>
    /// After the decibels come pairs of a name and a number: "-6 pan 30 octave -1" gives Decibels
    /// -6, Pan 0.3 and Octave -1.
    /// </summary>
    private static Line ReadLine(string name, string patch, string[] words)
    {
        var line = new Line(name, patch) { Decibels = Number(words[0]) };
        for (var i = 1; i + 1 < words.Length; i += 2)
        {
            var value = Number(words[i + 1]);
            switch (words[i])
            {
                case "pan": line.Pan = value / 100; break;
                case "room": line.Room = value; break;
                case "echo": line.Echo = value; break;
                case "chorus": line.Chorus = value; break;
                case "duck": line.Duck = value; break;
                case "octave": line.Octave = (int)value; break;
                case "gate": line.Gate = value; break;
                case "above": line.Above = value; break;
                case "below": line.Below = value; break;
                default: throw new FormatException($"\"{words[i]}\" is nothing that a voice has");
            }
        }

        return line;
    }

    private void Build()
    {
        if (_score.Tempo.Changes.Count == 0)
        {
            throw new FormatException($"{_score.Name}.song has no \"tempo\"");
        }

        if (_score.PreviewSection.Length > 0 && !_sections.Exists(section => section.Name == _score.PreviewSection))
        {
            throw new FormatException($"{_previewPlace}: there is no section \"{_score.PreviewSection}\"");
        }

        var beat = 0.0;
        for (var i = 0; i < _sections.Count; i++)
        {
            var name = _sections[i].Name;
            // The next section is not built yet, so its written lines are passed on; a bass may
            // need its first chord to lead into.
            var following = i + 1 < _sections.Count ? _sections[i + 1].AllLines() : null;
            var builder = new SectionBuilder(_score, name, _sections[i].AllLines(), following, _figures, _beats);
            try
            {
                var section = builder.Build();
                // Sections follow without gaps: after 8 bars of 4 beats, the next one starts at
                // beat 32.
                section.StartBeat = beat;
                if (section.Tempo is { } tempo)
                {
                    // Holds through the following sections until one gives another tempo. Adding
                    // in order of beats keeps Tempo.Changes sorted.
                    _score.Tempo.Add(beat, tempo);
                }

                _score.Sections.Add(section);
                beat += section.Beats;
            }
            catch (Exception fault) when (IsSlip(fault))
            {
                throw At($"{PlaceOf(_sections[i], builder.Reading)}section {name}", fault);
            }
        }
    }

    /// <summary>
    /// A line that is not in the section itself may come from the one it is like, so the search
    /// climbs until it finds a place. For a line written nowhere, such as missing chords, only the
    /// file name is left.
    /// </summary>
    private string PlaceOf(WrittenSection? section, string key) =>
        section == null ? $"{_score.Name}.song, " : _places.TryGetValue((section.Lines, key), out var place) ? place + ", " : PlaceOf(section.Like, key);

    /// <summary>A section as it is written, and the one that it resembles.</summary>
    private sealed record WrittenSection(string Name, WrittenSection? Like)
    {
        public Dictionary<string, string> Lines { get; } = [];

        public Dictionary<string, string> AllLines()
        {
            // What is taken over goes in first, so that the section's own lines win, each
            // replacing the whole text of its key. The dictionary is new on each call, so
            // gathering changes no section.
            var all = Like?.AllLines() ?? [];
            foreach (var (key, text) in Lines)
            {
                all[key] = text;
            }

            return all;
        }
    }
}
