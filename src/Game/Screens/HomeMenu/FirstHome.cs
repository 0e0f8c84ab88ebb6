using Tempolane.Engine;

namespace Vay;

/// <summary>Knows whether the home is entered for the first time since the game was started.</summary>
public sealed class FirstHome : Component
{
    private static FirstHome? _instance;
    private bool _isFirst = true;

    public static FirstHome? Instance => _instance.Alive();

    /// <summary>True for the first who asks.</summary>
    public bool First
    {
        get
        {
            var isFirst = _isFirst;
            _isFirst = false;
            return isFirst;
        }
    }

    protected override void OnWake()
    {
        if (_instance.IsAlive())
        {
            Object.Destroy();
            return;
        }

        Object.Keep();
        _instance = this;
    }
}
