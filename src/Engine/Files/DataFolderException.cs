namespace Tempolane.Engine;

/// <summary>The data folder is not writable, or another game uses it.</summary>
public sealed class DataFolderException(string message) : Exception(message);
