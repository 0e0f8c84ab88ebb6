namespace Vay.Sandbox.Ingame;

/// <summary>Made-up answers for trying screens without a server. Whoever sets up a trial registers them.</summary>
public abstract class DummyDataAsset
{
    protected bool IsDestroyed { get; private set; }

    /// <summary>A destroyed asset no longer counts as registered.</summary>
    public void Destroy() => IsDestroyed = true;
}
