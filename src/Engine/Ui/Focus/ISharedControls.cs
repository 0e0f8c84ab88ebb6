namespace Tempolane.Engine;

/// <summary>Stands above controls that stay while one screen replaces another, such as a header's. The focus remembers them for each screen.</summary>
public interface ISharedControls
{
    /// <summary>The screen that they belong to at the moment.</summary>
    string? Screen { get; }
}
