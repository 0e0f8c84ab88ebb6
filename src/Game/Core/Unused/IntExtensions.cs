/*
 * Tests flag bits packed into an int and gives its size as constants.
 */
namespace Vay;

public static class IntExtensions
{
    public const int SizeByte = 4;
    public const int SizeBit = 32;
    /// <summary>
    /// 1 / 32, to multiply by instead of dividing by SizeBit.
    /// </summary>
    public const float InvSizeBit = 0.03125f;

    /// <summary>
    /// A flag of 0 gives true here and false in HasSomeFlag.
    /// </summary>
    public static bool HasAllFlag(this int value, int flag) => (value & flag) == flag;

    public static bool HasSomeFlag(this int value, int flag) => (value & flag) != 0;
}
