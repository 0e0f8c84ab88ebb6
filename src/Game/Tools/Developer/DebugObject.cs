using Tempolane.Engine;

namespace Vay;

/// <summary>Marks an object as a debug aid, which may outlive scenes. The mark removes itself.</summary>
public sealed class DebugObject : Component
{
    [FromScene(Optional = true)] private bool _dontDestroyOnLoad;

    protected override void OnWake()
    {
        if (_dontDestroyOnLoad)
        {
            Object.Keep();
        }

        DestroyComponent();
    }
}
