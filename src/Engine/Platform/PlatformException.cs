namespace Tempolane.Engine;

/// <summary>The machine lacks something the game cannot run without.</summary>
public sealed class PlatformException(string message, string? detail = null)
    : Exception(string.IsNullOrEmpty(detail) ? message : $"{message}: {detail}");
