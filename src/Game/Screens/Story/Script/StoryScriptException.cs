namespace Vay;

/// <summary>A mistake in a story script, found while it is compiled or played.</summary>
public sealed class StoryScriptException(string fileName, int line, string mistake, Exception? cause = null)
    : Exception($"{fileName}, line {line}: {mistake}", cause)
{
    /// <summary>A mistake in a script is told by its place; where the game's code stood tells its author nothing.</summary>
    public override string ToString() => InnerException == null ? Message : base.ToString();
}
