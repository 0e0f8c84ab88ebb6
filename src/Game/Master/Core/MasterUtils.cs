/*
 * Splits a cell at a separator and turns the pieces into numbers or enum values. Both public
 * methods hand their own piece reader to TryRead, which holds the rule for failure. The list they
 * give is never null, so a caller may ignore the returned bool and go on with an empty list.
 */
using System.Globalization;
using Tempolane.Engine;

namespace Vay.Utils;

/// <summary>Reads cells that hold several values. One bad piece empties the whole list.</summary>
public static class MasterUtils
{
    public static bool TryDeserializeIntSerial(string serial, char separator, out List<int> result)
        => TryRead(serial, separator, TryReadInt, out result);

    /// <summary>Takes the exact names of the values, not their numbers.</summary>
    public static bool TryDeserializeEnumSerial<T>(string serial, char separator, out List<T> result)
        where T : struct, Enum
        => TryRead(serial, separator, TryReadName, out result);

    private delegate bool Reader<T>(string piece, out T value);

    private static bool TryRead<T>(string serial, char separator, Reader<T> read, out List<T> result)
    {
        result = [];
        foreach (var piece in serial.Split(separator))
        {
            // Spaces around a piece do not matter, but an empty piece fails: "1, 2" gives 1 and 2,
            // while "1,,2" and an empty cell give false and no values.
            if (!read(piece.Trim(), out var value))
            {
                result.Clear();
                return false;
            }

            result.Add(value);
        }

        return true;
    }

    private static bool TryReadInt(string piece, out int value)
        => int.TryParse(piece, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out value);

    private static bool TryReadName<T>(string piece, out T value)
        where T : struct, Enum
    {
        value = default;
        // The name check comes first and minds upper and lower case, so digits do not get as far
        // as the parser.
        return Enum.IsDefined(typeof(T), piece) && EnumText.TryParse(piece, out value);
    }
}
