using System.Globalization;

namespace Tempolane.Engine;

/// <summary>What the program was told on its command line.</summary>
public sealed record LaunchOptions
{
    public const string Help = """
        --scene KEY      preview a screen, dialog or template with sample data, which KEY?name=value overrides;
                         nothing is saved unless --data is given
        --offscreen      draw without a window, one sixtieth of a second a frame
        --frames N       end after so many frames
        --capture FILE   write the last frame as a PNG picture
        --data DIR       keep the player's data in this folder
        --server URL     play online against this server: https, or http on this machine
        --size WxH       size of the picture, 1280x720 unless told; a window then follows the display's scale

        --play SONG         play this song at once and tell how it went; songs are called as in assets/songs
        --difficulty NAME   Easy, Normal, Hard, VeryHard, VeryHardPlus, Extra or ExtraPlus
        --3d                play on the stage with the dancing heroes
        --auto              every note is hit perfectly
        --inputs FILE       play these touches: second of the song, finger, "began", "moved" or "ended", x and y
                            as shares of the screen from the lower left, one touch a line
        --grades FILE       write every judgement: note, kind, second, grade, combo, score
        """;

    /// <summary>The largest picture that common graphics drivers draw.</summary>
    private const int LongestSide = 16384;

    public bool Offscreen { get; init; }

    public string? Scene { get; init; }

    public int? Frames { get; init; }

    public string? Capture { get; init; }

    public string? Data { get; init; }

    /// <summary>The address of the game API; null plays offline.</summary>
    public string? Server { get; init; }

    /// <summary>The song to play at once.</summary>
    public string? Play { get; init; }

    public string Difficulty { get; init; } = "Normal";

    /// <summary>The song is played on its 3D stage.</summary>
    public bool Is3D { get; init; }

    /// <summary>The song plays itself.</summary>
    public bool Auto { get; init; }

    /// <summary>A file of touches to play the song with.</summary>
    public string? Inputs { get; init; }

    /// <summary>Where to write the judgements.</summary>
    public string? Grades { get; init; }

    public int Width { get; init; } = 1280;

    public int Height { get; init; } = 720;

    /// <summary>The size was asked for; otherwise a window follows its display.</summary>
    public bool HasSize { get; init; }

    /// <summary>Reads the arguments; what is wrong with them comes as a <see cref="FormatException"/> that a person can act on.</summary>
    public static LaunchOptions Parse(IReadOnlyList<string> arguments)
    {
        var options = new LaunchOptions();
        for (var i = 0; i < arguments.Count; i++)
        {
            var name = arguments[i];
            options = name switch
            {
                "--offscreen" => options with { Offscreen = true },
                "--scene" => options with { Scene = Value() },
                "--frames" => options with { Frames = Number(Value(), 1_000_000) },
                "--capture" => options with { Capture = Value() },
                "--data" => options with { Data = Value() },
                "--server" => options with { Server = Value() },
                "--size" => Size(Value()),
                "--play" => options with { Play = Value() },
                "--difficulty" => options with { Difficulty = Value() },
                "--3d" => options with { Is3D = true },
                "--auto" => options with { Auto = true },
                "--inputs" => options with { Inputs = Value() },
                "--grades" => options with { Grades = Value() },
                _ => throw new FormatException($"There is no option \"{name}\""),
            };

            string Value() => ++i < arguments.Count && !string.IsNullOrWhiteSpace(arguments[i]) ? arguments[i] : throw new FormatException($"{name} needs a value");
        }

        if (options is { Play: null } and ({ Auto: true } or { Is3D: true } or { Inputs: not null } or { Grades: not null }))
        {
            throw new FormatException("--3d, --auto, --inputs and --grades belong to --play");
        }

        if (options is { Auto: true, Inputs: not null })
        {
            throw new FormatException("A song is played by --auto or by --inputs, not by both");
        }

        // A capture or a picture without a window must end by itself; a song does.
        return options is { Frames: null, Play: null } && (options.Capture != null || options.Offscreen) ? options with { Frames = 60 } : options;

        LaunchOptions Size(string text)
        {
            var parts = text.Split('x');
            return parts.Length == 2 ? options with { Width = Number(parts[0], LongestSide), Height = Number(parts[1], LongestSide), HasSize = true } : throw new FormatException($"\"{text}\" is no size such as 1280x720");
        }

        static int Number(string text, int most) =>
            int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var number) && number > 0 && number <= most ? number : throw new FormatException($"\"{text}\" is no number from 1 to {most}");
    }
}
