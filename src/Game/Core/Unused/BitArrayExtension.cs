/*
 * Adds short questions about the bits of a BitArray, and a Flip that changes the array in place.
 */
using System.Collections;

namespace Vay;

public static class BitArrayExtension
{
    public static bool Any(this BitArray bits) => bits.HasAnySet();

    /// <summary>
    /// An empty array gives true here and in None, but false in Any.
    /// </summary>
    public static bool All(this BitArray bits) => bits.HasAllSet();

    public static bool None(this BitArray bits) => !bits.HasAnySet();

    /// <summary>Turns one bit over.</summary>
    public static void Flip(this BitArray bits, int index) => bits[index] = !bits[index];
}
