namespace Vay.Network;

/// <summary>Published when the player asked for something that only a server can answer, and there is none.</summary>
public readonly record struct NoServerMessage(string Path);
