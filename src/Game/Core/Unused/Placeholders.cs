using Tempolane.Engine;

namespace Vay;

// Named by trial scenes; they do nothing of their own.

public sealed class MatchingClientManager
{
    private static MatchingClientManager? instance;

    public static MatchingClientManager Instance => instance ??= new MatchingClientManager();
}

public sealed class CheckHealth : Component;

public sealed class FromServerTime : Component;

/// <summary>The texts on which a trial scene shows what a matching server said.</summary>
public sealed class MatchingDisplayController : Component
{
    [FromScene(Optional = true)] private RichText? _songIdFromServer;
    [FromScene(Optional = true)] private RichText? _roomIdFromServer;
    [FromScene(Optional = true)] private RichText? _startTimeFromServer;
    [FromScene(Optional = true)] private RichText? _playerIdsFromServer;
    [FromScene(Optional = true)] private SceneObject? _testSkillObj;
}
