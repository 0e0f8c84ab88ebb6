namespace Vay;

/// <summary>One beat of the click track.</summary>
public sealed record AdjustmentNoteController(int Index, float JustSecond)
{
    /// <returns>0 before the window, 1 inside it, 2 after it.</returns>
    public int IsInTimeWindow(float second, float window, out float diff)
    {
        diff = second - JustSecond;
        return second < JustSecond - window ? 0 : second > JustSecond + window ? 2 : 1;
    }
}
