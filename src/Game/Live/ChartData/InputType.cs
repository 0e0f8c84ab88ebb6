namespace Vay;

/// <summary>The hand side that a note asks for.</summary>
public enum InputType
{
    Either = 0,
    Left = 1,
    Right = 2,
    Both = 3,
}
