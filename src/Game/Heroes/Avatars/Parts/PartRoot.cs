namespace Vay.ZRNAvatar;

/// <summary>The bone that a part hangs on.</summary>
public enum PartRoot
{
    Base,
    Head,
    Body,
    FrontArm,
    BackArm,
    FrontLeg,
    BackLeg,
    FrontHand,
    BackHand,
    FloorItem,
}
