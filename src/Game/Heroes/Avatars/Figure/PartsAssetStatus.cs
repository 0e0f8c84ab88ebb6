namespace Vay.ZRNAvatar;

/// <summary>How far one object of a part has come.</summary>
public sealed class PartsAssetStatus
{
    public LoadState LoadState { get; private set; }

    public bool IsLoading => LoadState == LoadState.Loading;

    public bool IsLoaded => LoadState == LoadState.Loaded;

    public void SetLoading() => LoadState = LoadState.Loading;

    public void SetLoaded() => LoadState = LoadState.Loaded;

    public void Reset() => LoadState = LoadState.None;
}
