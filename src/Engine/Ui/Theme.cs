namespace Tempolane.Engine;

/// <summary>The look of the game in one place: colours and kinds of text by name. The file is called Theme.</summary>
[SceneData]
public sealed class Theme
{
    private static readonly Theme None = new();
    private static Theme? _current;
    private static bool _isReading;

    /// <summary>Colours by name, for scene files and marks in texts.</summary>
    public Dictionary<string, Color> Colors { get; set; } = [];

    public Dictionary<string, TextLook> Texts { get; set; } = [];

    /// <summary>No text shrinks below this size to fit its place.</summary>
    public float SmallestText { get; set; }

    /// <summary>The game's theme; an empty one while there is no file.</summary>
    public static Theme Current
    {
        get
        {
            if (_current != null)
            {
                return _current;
            }

            // The theme's own colours are read by the same code that asks for it.
            if (_isReading || !Assets.Exists<Theme>(nameof(Theme)))
            {
                return None;
            }

            _isReading = true;
            _current = Assets.Get<Theme>(nameof(Theme));
            _isReading = false;
            return _current ?? None;
        }
    }
}

/// <summary>A kind of text, such as a title.</summary>
[SceneData]
public sealed class TextLook
{
    public string Font { get; set; } = "SemiBold";

    public float Size { get; set; } = 32;
}
