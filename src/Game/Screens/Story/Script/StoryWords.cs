using Tempolane.Engine;

namespace Vay;

/// <summary>The names that scripts use in place of numbers.</summary>
[SceneData]
public sealed class StoryWords
{
    public const string Key = "StoryWords";

    public Dictionary<string, int> Heroes = [];
    public Dictionary<string, int> Positions = [];
    public Dictionary<string, int> Turns = [];

    /// <summary>Indexes of the look-at points. A point with the name of a position is where the others look at a hero who stands there.</summary>
    public Dictionary<string, int> Gazes = [];

    public Dictionary<string, CharaFacialController.FacialType> Faces = [];
    public Dictionary<string, int> Poses = [];

    /// <summary>Cues that every hero's voice bank has.</summary>
    public Dictionary<string, string> Voices = [];
}
