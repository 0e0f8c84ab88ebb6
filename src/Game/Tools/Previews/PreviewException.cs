namespace Vay;

/// <summary>A preview cannot be shown; the message says why in one line.</summary>
public sealed class PreviewException(string message) : Exception(message);
