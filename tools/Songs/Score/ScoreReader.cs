using System.Globalization;
using Tempolane.Songs.Synth;

namespace Tempolane.Songs.Score;

/// <summary>Reads a .song file. What its lines mean stands in docs/music.md.</summary>
public sealed class ScoreReader
{
    private readonly SongScore _score;
    private readonly Dictionary<string, string> _figures = [];
    private readonly Dictionary<string, Dictionary<string, string>> _beats = [];
    private readonly List<(string Name, Dictionary<string, string> Lines)> _sections = [];

    /// <summary>Lines that a section wrote itself, as against those that it took over from another.</summary>
    private readonly HashSet<(object, string)> _written = [];

    private ScoreReader(string name) => _score = new SongScore { Name = name };

    public static SongScore Read(string path)
    {
        var reader = new ScoreReader(Path.GetFileNameWithoutExtension(path));
        TextBlocks.Read(path, head => reader.ReadHead(head, string.Join(' ', head[1..])) is { } lines ? words => reader.ReadLineBelow(lines, words) : null);
        reader.Build();
        return reader._score;
    }

    private void ReadLineBelow(Dictionary<string, string> lines, string[] words)
    {
        var key = words[0] == "words" ? "words " + words[1] : words[0];
        var rest = string.Join(' ', words[(words[0] == "words" ? 2 : 1)..]);
        lines[key] = _written.Add((lines, key)) ? rest : lines[key] + " " + rest;
    }

    private Dictionary<string, string>? ReadHead(string[] words, string rest)
    {
        switch (words[0])
        {
            case "title": _score.Title = rest; break;
            case "artist": _score.Artist = rest; break;
            case "tempo": _score.Tempo.Add(0, Number(words[1])); break;
            case "meter": _score.BeatsPerBar = int.Parse(words[1].Split('/')[0], CultureInfo.InvariantCulture); break;
            case "key": _score.Key = Key.Parse(words[1..]); break;
            case "form": _score.Form = rest; break;
            case "swing": _score.Swing = Number(words[1]); break;
            case "loudness": _score.Loudness = Number(words[1]); break;
            case "bank": _score.Bank = (words[1], words[2]); break;
            case "loops": _score.Loops = true; break;
            case "room": _score.RoomSeconds = Number(words[1]); break;
            case "echo": _score.EchoBeats = Number(words[1]); break;
            case "melody": _score.Melody = words[1..]; break;
            case "preview": (_score.PreviewSection, _score.PreviewSeconds) = (words[1], Number(words[2])); break;
            case "kit":
                _score.Kit = words[1];
                _score.Drums = ReadLine("drums", "", words[2..]);
                break;
            case "voice": _score.Lines.Add(words[1], ReadLine(words[1], words[2], words[3..])); break;
            case "figure": _figures.Add(words[1], string.Join(' ', words[2..])); break;
            case "beat": return _beats[words[1]] = [];
            case "section":
                var lines = words.Length > 3 && words[2] == "like"
                    ? new Dictionary<string, string>(_sections.Find(section => section.Name == words[3]).Lines
                        ?? throw new FormatException($"there is no section \"{words[3]}\" above"))
                    : [];
                _sections.Add((words[1], lines));
                return lines;
            default: throw new FormatException($"\"{words[0]}\" begins no line of a song");
        }

        return null;
    }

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
        var beat = 0.0;
        for (var i = 0; i < _sections.Count; i++)
        {
            var (name, lines) = _sections[i];
            try
            {
                var following = i + 1 < _sections.Count ? _sections[i + 1].Lines : null;
                var section = new SectionBuilder(_score, name, lines, following, _figures, _beats).Build();
                section.StartBeat = beat;
                if (section.Tempo is { } tempo)
                {
                    _score.Tempo.Add(beat, tempo);
                }

                _score.Sections.Add(section);
                beat += section.Beats;
            }
            catch (FormatException fault)
            {
                throw new FormatException($"{_score.Name}, section {name}: {fault.Message}", fault);
            }
        }
    }

    private static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);
}
