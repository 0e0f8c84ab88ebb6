using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>A drawn word at a hit. It chooses the cell of its <see cref="LaneGlyph"/>, whose material shows the sheet GradeWords.</summary>
public sealed class GradeWord : Component
{
    /// <summary>In the order of the sheet's cells.</summary>
    private static readonly string[] Words = ["PERFECT", "GREAT", "GOOD", "MISS", "LUCKY", "SAFE"];

    [FromScene] public string Text { get; set; } = "";

    protected override void OnWake() => Get<LaneGlyph>()!.Cell = Array.IndexOf(Words, Text);
}
