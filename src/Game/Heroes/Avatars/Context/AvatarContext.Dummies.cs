/*
 * Turns any integer into a repeatable look by indexing small id tables. GetDummy starts from
 * nothing, while SetDummy works on the caller's reference and leaves it set. The same number gives
 * the same clothes and colours, since nothing random is involved.
 */
using System.Diagnostics.CodeAnalysis;

namespace Vay.ZRNAvatar;

// Passers-by who stand on the home stage while there is nobody else.
public sealed partial class AvatarContext
{
    public const int DummyPartsFaceAddition = 100000;
    public const int DummyPartsHairAddition = 200000;
    public const int DummyPartsTopsAddition = 300000;
    public const int DummyPartsBottomsAddition = 400000;

    private const int DummyFaces = 4;

    public static IReadOnlyList<int> DummyColorEyeIds { get; } = [1, 4, 8];

    public static IReadOnlyList<int> DummyColorHairIds { get; } = [7, 10, 9, 2, 13, 15, 16, 4, 6];

    public static IReadOnlyList<int> DummyPartsLowerIds { get; } = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11];

    public static AvatarContext GetDummy(int dummyId)
    {
        AvatarContext? context = null;
        SetDummy(ref context, dummyId);
        return context;
    }

    public static void SetDummy([NotNull] ref AvatarContext? context, int dummyId)
    {
        var count = DummyPartsLowerIds.Count;
        // The second modulo lifts negative remainders, so i stays within 0 to 10. For -1, i is 10
        // and lower is 11: face 100003 (10 % 4 is 2), hair 200011, skin colour 2, hair colour 10,
        // eye colour 4.
        var i = (dummyId % count + count) % count;
        var lower = DummyPartsLowerIds[i];
        Begin(ref context).SetClothes(
            DummyPartsLowerIds[i % DummyFaces] + DummyPartsFaceAddition, lower + DummyPartsHairAddition, lower + DummyPartsTopsAddition, lower + DummyPartsBottomsAddition);
        context.SetColors(i / 2 % 2 + 1, DummyColorHairIds[i % DummyColorHairIds.Count], DummyColorEyeIds[i % DummyColorEyeIds.Count]);
    }
}
