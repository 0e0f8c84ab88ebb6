/*
 * Keeps the latest 60 touches in a fixed ring, where At counts from the oldest and Add overwrites
 * the oldest once the ring is full.
 */
using System.Numerics;

namespace Vay.Ingame;

/// <summary>Where a finger was at a moment of real time.</summary>
public readonly record struct TouchData(Vector2 Position, double Time);

/// <summary>The latest places of a finger.</summary>
public sealed class TouchDataHistory
{
    public const int MaxLength = 60;

    private readonly TouchData[] _ringBuffer = new TouchData[MaxLength];
    private int _startIndex;

    public int Length { get; private set; }

    public TouchData Last => At(Length - 1);

    public void Add(in TouchData touch)
    {
        var slot = (_startIndex + Length) % MaxLength;
        // In a full ring the next slot is the oldest touch, so the start moves on: with start 0
        // and 60 held, slot is 0 and the start becomes 1.
        if (Length > 0 && slot == _startIndex)
        {
            _startIndex = (_startIndex + 1) % MaxLength;
        }

        _ringBuffer[slot] = touch;
        Length = Math.Min(Length + 1, MaxLength);
    }

    /// <summary>The oldest is at 0.</summary>
    public TouchData At(int index) =>
        index >= 0 && index < Length ? _ringBuffer[(_startIndex + index) % MaxLength] : throw new IndexOutOfRangeException();

    /// <summary>
    /// Needs at least one touch: on an empty history the index comes to -1 and the array throws.
    /// </summary>
    public void ReplaceLast(in TouchData touch) => _ringBuffer[(_startIndex + Length - 1) % MaxLength] = touch;

    public void Reset() => _startIndex = Length = 0;
}
