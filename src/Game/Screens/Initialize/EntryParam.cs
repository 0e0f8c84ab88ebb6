namespace Vay.Initialize;

/// <summary>How the initialize scene starts.</summary>
public sealed class EntryParam : VaySceneEntryParamBase
{
    /// <summary>Removes downloaded content, sounds and web files first.</summary>
    public bool IsCacheClear { get; set; }
}
