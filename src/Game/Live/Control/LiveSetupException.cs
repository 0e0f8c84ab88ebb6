namespace Vay.Ingame;

/// <summary>Something that a live needs is missing. The player is told and led home.</summary>
internal sealed class LiveSetupException(string message) : Exception(message);
