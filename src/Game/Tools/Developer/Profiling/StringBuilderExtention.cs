/*
 * Scales a time to a whole number of ten-thousandths of a millisecond, then takes the decimals off
 * it by division.
 */
using System.Text;

namespace MLProfiling;

/// <summary>Appends times as milliseconds with three decimals, cut off and without allocating.</summary>
public static class StringBuilderExtention
{
    public static StringBuilder AddMsecFromSec(this StringBuilder text, float seconds)
    {
        // 0.0166667 s becomes 166667 and is written as 16.666; the fourth decimal is held but not
        // written. The int has room for about 214 seconds.
        var value = (int)(seconds * 1000 * GetPow10(4));
        text.Append(value / GetPow10(4)).Append('.');
        for (var digit = 3; digit > 0; digit--)
        {
            text.Append(value / GetPow10(digit) % 10);
        }

        return text;
    }

    public static StringBuilder AddMsecFromNanosec(this StringBuilder text, long nanoseconds) => text.AddMsecFromSec(nanoseconds / 1_000_000_000f);

    public static int GetPow10(int n) => n < 1 ? 1 : 10 * GetPow10(n - 1);
}
