namespace Vay.ZRNAvatar;

/// <summary>What an avatar does while it stands there: it waits, sways, dances, cheers, hangs its head, or walks.</summary>
public enum AnimationType
{
    Normal,
    Anim1,
    Anim2,
    Anim3,
    Anim4,
    Walking,
}
