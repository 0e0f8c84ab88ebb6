namespace Vay;

/// <summary>The sounds of the user interface.</summary>
public enum SystemSe
{
    None = 0,
    OK = 1,
    Close = 2,
    Tap = 3,
    StrongCancel = 4,
    ToLive = 5,
    GlobalMenu = 6,
    Select = 7,
    Open = 8,
}
