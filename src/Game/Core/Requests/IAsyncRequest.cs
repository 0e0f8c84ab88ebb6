namespace Gpf;

public enum AsyncRequestState
{
    /// <summary>Made; nobody has subscribed.</summary>
    None,

    /// <summary>Subscribed and not started.</summary>
    Waiting,
    Processing,

    /// <summary>The response is ready and not yet handed over.</summary>
    Done,
    Canceled,
}

/// <summary>A request as its queue sees it.</summary>
public interface IAsyncRequest
{
    AsyncRequestState State { get; }

    void StartProcess();

    void UpdateInProcessing();

    void PostDone();

    void Abort();
}

public interface ITickable
{
    void Tick();
}
