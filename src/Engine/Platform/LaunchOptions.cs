using System.Globalization;

namespace Tempolane.Engine;

/// <summary>What the program was told on its command line.</summary>
public sealed record LaunchOptions
{
    public const string Help = """
        --scene KEY      open this scene or template first
        --offscreen      draw without a window, one sixtieth of a second a frame
        --frames N       end after so many frames
        --capture FILE   write the last frame as a PNG picture
        --data DIR       keep the player's data in this folder
        --size WxH       size of the picture in pixels, 1280x720 unless told
        """;

    public bool Offscreen { get; init; }

    public string? Scene { get; init; }

    public int? Frames { get; init; }

    public string? Capture { get; init; }

    public string? Data { get; init; }

    public int Width { get; init; } = 1280;

    public int Height { get; init; } = 720;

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
                "--frames" => options with { Frames = Number(Value()) },
                "--capture" => options with { Capture = Value() },
                "--data" => options with { Data = Value() },
                "--size" => Size(Value()),
                _ => throw new FormatException($"There is no option \"{name}\""),
            };

            string Value() => ++i < arguments.Count ? arguments[i] : throw new FormatException($"{name} needs a value");
        }

        // A capture or a picture without a window must end by itself.
        return options.Frames == null && (options.Capture != null || options.Offscreen) ? options with { Frames = 60 } : options;

        LaunchOptions Size(string text)
        {
            var parts = text.Split('x');
            return parts.Length == 2 ? options with { Width = Number(parts[0]), Height = Number(parts[1]) } : throw new FormatException($"\"{text}\" is no size such as 1280x720");
        }

        static int Number(string text) =>
            int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var number) && number is > 0 and <= 1_000_000 ? number : throw new FormatException($"\"{text}\" is no number above 0");
    }
}
