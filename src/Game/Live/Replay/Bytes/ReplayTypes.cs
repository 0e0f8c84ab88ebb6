namespace Vay;

/// <summary>How the types of a replay are called in its stream.</summary>
internal static class ReplayTypes
{
    public const string Manager = "Vay.ReplayDataManager+";
    public const string Grade = "Vay.Ingame.NoteControllerBase+Grade";

    /// <summary>The library of the game's classes. Whoever exchanges records must call it the same.</summary>
    public const string GameLibrary = "Tempolane, Version=0.0.0.0, Culture=neutral, PublicKeyToken=null";

    private const string Int32 = "System.Int32, mscorlib, Version=4.0.0.0, Culture=neutral, PublicKeyToken=b77a5c561934e089";

    public static readonly string ListOfNumbers = $"System.Collections.Generic.List`1[[{Int32}]]";

    public static readonly string LiveInputs = $"System.Collections.Generic.Dictionary`2[[{Int32}],[Vay.Ingame.IngameInputManager+InputInfo, {GameLibrary}]]";

    public static string ListOf(string name) => $"System.Collections.Generic.List`1[[{name}, {GameLibrary}]]";
}
