namespace Vay;

public partial class ZRNAvatar
{
    /// <summary>What an avatar does while it stands there.</summary>
    public enum AnimationType
    {
        Normal,
        Anim1,
        Anim2,
        Anim3,
        Anim4,
        Walking,
    }
}
