namespace Vay;

/// <summary>Owns the players' avatars and the pictures that are made of them.</summary>
public sealed partial class ZRNAvatarManager
{
    public static void DestoryAvatar() { }

    public static void ClearAllAvatarObjects() { }
}
