namespace Vay.ZRNAvatar;

/// <summary>What a face can say: nothing special, sad, happy, thrilled, and with its eyes closed.</summary>
public enum FaceType
{
    N,
    S,
    H,
    G,
    D,
}
