namespace Vay;

/// <summary>The looks of a dialog.</summary>
public enum CommonDialogDesign
{
    Standard,
    Warning,
    Error,
    Standard_S,
    Standard_SS,
}
