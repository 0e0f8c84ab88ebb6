/*
 * Supplies table capacities and error texts for the stored collections. GetPrime looks up a
 * requested minimum in a fixed list, and ExpandPrime doubles a capacity, handles overflow and
 * leaves the rest to GetPrime. Neither keeps any state.
 */
namespace SerializableCollections;

/// <summary>The capacities that the tables of stored collections grow by.</summary>
public static class HashHelpers
{
    /// <summary>The largest capacity that growth gives.</summary>
    public const int MaxPrimeArrayLength = 2146435069;

    /// <summary>
    /// Must stay ascending: GetPrime takes the first entry that is large enough, and GetMinPrime
    /// relies on the smallest being first.
    /// </summary>
    private static readonly int[] primes =
    [
        3, 7, 11, 17, 23, 29, 37, 47, 59, 71, 89, 107, 131, 163, 197, 239, 293, 353, 431, 521, 631, 761, 919, 1103, 1327, 1597, 1931, 2333, 2801, 3371,
        4049, 4861, 5839, 7013, 8419, 10103, 12143, 14591, 17519, 21023, 25229, 30293, 36353, 43627, 52361, 62851, 75431, 90523, 108631, 130363, 156437,
        187751, 225307, 270371, 324449, 389357, 467237, 560689, 672827, 807403, 968897, 1162687, 1395263, 1674319, 2009191, 2411033, 2893249, 3471899,
        4166287, 4999559, 5999471, 7199369, 8639249, 10367101, 12440537, 14928671, 17914409, 21497293, 25796759, 30956117, 37147349, 44576837, 53492207,
        64190669, 77028803, 92434613, 110921543, 133105859, 159727031, 191672443, 230006941, 276008387, 331210079, 397452101, 476942527, 572331049,
        686797261, 824156741, 988988137, 1186785773, 1424142949, 1708971541, 2050765853, MaxPrimeArrayLength,
    ];

    public static int GetMinPrime() => primes[0];

    /// <summary>The first capacity that is not below the minimum.</summary>
    public static int GetPrime(int min)
    {
        // A doubling that overflowed can arrive here as a negative number, as when ExpandPrime is
        // given MaxPrimeArrayLength.
        if (min < 0)
        {
            throw new ArgumentException(SR.Arg_HTCapacityOverflow);
        }

        foreach (var prime in primes)
        {
            if (prime >= min)
            {
                return prime;
            }
        }

        // Only a minimum above MaxPrimeArrayLength gets this far, and it is returned unchanged.
        return min;
    }

    public static int ExpandPrime(int oldSize)
    {
        // Read as uint, a doubling past int.MaxValue is a large number instead of a negative one,
        // so it is cut to MaxPrimeArrayLength: 1186785773 doubles to 2373571546 and is capped,
        // while 7 doubles to 14 and gives 17. An old size already at the maximum skips the cap,
        // and GetPrime throws.
        var doubled = unchecked(oldSize * 2);
        return (uint)doubled > MaxPrimeArrayLength && oldSize < MaxPrimeArrayLength ? MaxPrimeArrayLength : GetPrime(doubled);
    }
}

/// <summary>Texts of the errors that stored collections raise.</summary>
public static class SR
{
    /// <summary>
    /// The texts are the constants' own names, so renaming one also changes its message.
    /// </summary>
    public const string InvalidOperation_EnumFailedVersion = nameof(InvalidOperation_EnumFailedVersion);
    public const string InvalidOperation_EnumOpCantHappen = nameof(InvalidOperation_EnumOpCantHappen);
    public const string ArgumentOutOfRange_Index = nameof(ArgumentOutOfRange_Index);
    public const string Argument_InvalidArrayType = nameof(Argument_InvalidArrayType);
    public const string NotSupported_ValueCollectionSet = nameof(NotSupported_ValueCollectionSet);
    public const string Arg_RankMultiDimNotSupported = nameof(Arg_RankMultiDimNotSupported);
    public const string Arg_ArrayPlusOffTooSmall = nameof(Arg_ArrayPlusOffTooSmall);
    public const string Arg_NonZeroLowerBound = nameof(Arg_NonZeroLowerBound);
    public const string NotSupported_KeyCollectionSet = nameof(NotSupported_KeyCollectionSet);
    public const string Arg_WrongType = nameof(Arg_WrongType);
    public const string Arg_HTCapacityOverflow = nameof(Arg_HTCapacityOverflow);
    public const string Argument_AddingDuplicate = nameof(Argument_AddingDuplicate);
}
