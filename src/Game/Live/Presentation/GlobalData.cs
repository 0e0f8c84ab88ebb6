namespace Vay;

/// <summary>The set-up of the prototype lives that a developer's menu starts. The game itself reads only its two modes, which stay off.</summary>
public sealed class GlobalData
{
    private static GlobalData? _instance;

    private GlobalData()
    {
    }

    public enum gameType
    {
        prototype,
        prototype_2,
        prototype_3,
    }

    public static GlobalData Instance => _instance ??= new GlobalData();

    public gameType GameType { get; set; }

    public int difficultData { get; set; }

    public bool isResultMode { get; set; }

    public int typeInGame { get; set; }
}
