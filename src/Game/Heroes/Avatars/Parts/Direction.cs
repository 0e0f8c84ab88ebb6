namespace Vay.ZRNAvatar;

/// <summary>Where an avatar looks. For a piece of it, none means that it shows either way.</summary>
public enum Direction
{
    None,
    Left,
    Right,
}
