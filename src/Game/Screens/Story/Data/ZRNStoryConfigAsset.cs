using Tempolane.Engine;

namespace Vay;

/// <summary>How fast story texts are revealed.</summary>
[SceneData]
public sealed class ZRNStoryConfigAsset
{
    /// <summary>Seconds per character, for each step of the player's text speed setting.</summary>
    public float[] textDurationPerChar = [];

    /// <summary>A saved setting may be outside the table: it counts as the nearest step.</summary>
    public float DurationAt(int textSpeed) => textDurationPerChar[Math.Clamp(textSpeed, 0, textDurationPerChar.Length - 1)];
}
