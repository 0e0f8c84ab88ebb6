namespace Vay.ZRNAvatar;

/// <summary>Places in the colour tables that mean something by themselves.</summary>
public enum PartsColor
{
    Invalid,
    Default,
}
