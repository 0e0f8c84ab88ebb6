/*
 * Decides whether a guest hero may be shown, by mapping the hero's id to one or two profile labels
 * and asking whether the player owns them.
 */
namespace Vay.Utils;

/// <summary>Guest heroes show themselves only to players who own their profile labels.</summary>
public static class ExtraHeroCheck
{
    public enum ExtraHeroId
    {
        GuestA = 1001,
        GuestB = 1002,
        GuestC = 1003,
        GuestD = 1004,
    }

    public enum ExtraHeroFrame
    {
        GuestA = 50110,
        GuestB = 50120,
        GuestD = 50312,
        GuestC = 50512,
    }

    public static bool IsExtraHero(int id) => Enum.IsDefined((ExtraHeroId)id);

    /// <summary>
    /// Heroes without a case are shown unconditionally: 1003 (GuestC) and ids outside the enum both
    /// give true.
    /// </summary>
    public static bool IsShowExtraHero(int heroID) => (ExtraHeroId)heroID switch
    {
        ExtraHeroId.GuestA or ExtraHeroId.GuestB => IsShowGuestPair(),
        ExtraHeroId.GuestD => IsShowHero((int)ExtraHeroFrame.GuestD),
        _ => true,
    };

    /// <summary>The first two guests come together: one label is enough.</summary>
    public static bool IsShowGuestPair() =>
        Label(ExtraHeroFrame.GuestA) is { } first && Label(ExtraHeroFrame.GuestB) is { } second && (first.Inventory.Owned || second.Inventory.Owned);

    /// <summary>
    /// Takes the label's id, not the hero's: 50312 for GuestD, not 1004.
    /// </summary>
    public static bool IsShowHero(int frameID) => Label((ExtraHeroFrame)frameID) is { Inventory.Owned: true };

    /// <summary>
    /// Turns an empty label into null, so a missing label hides its hero. For the pair both labels
    /// must exist, though owning one is enough.
    /// </summary>
    private static ProfileLabelModel? Label(ExtraHeroFrame frame) => ProfileLabelModel.Get((int)frame) is { IsEmpty: false } label ? label : null;
}
