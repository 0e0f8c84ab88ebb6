namespace Vay;

/// <summary>Shows pages inside the game.</summary>
public sealed partial class WebViewController
{
    /// <summary>Hides every page while it lives.</summary>
    public sealed class HiddenLock : IDisposable
    {
        public void Dispose() { }
    }
}
