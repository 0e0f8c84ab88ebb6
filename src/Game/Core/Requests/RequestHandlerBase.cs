using Tempolane.Engine;

namespace Gpf;

/// <summary>The one handler of a kind of requests: it runs a few of them at once and looks after them once a frame.</summary>
public abstract class RequestHandlerBase<T> : Component where T : RequestHandlerBase<T>
{
    private const int MaxRequests = 5;

    private protected readonly AsyncRequestHandler asyncRequestHandler = new(MaxRequests);

    public static T? Instance { get; private set; }

    protected override void OnWake()
    {
        if (Instance.IsAlive())
        {
            DestroyComponent();
            return;
        }

        Instance = (T)this;
    }

    protected override void OnUpdate() => asyncRequestHandler.Tick();

    protected override void OnDestroy()
    {
        if (Instance == this)
        {
            Instance = null;
        }
    }
}
