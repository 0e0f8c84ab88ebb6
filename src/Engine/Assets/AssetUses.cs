namespace Tempolane.Engine;

/// <summary>The assets that another asset is made of. They stay loaded until this is disposed.</summary>
internal sealed class AssetUses : IDisposable
{
    private readonly List<IDisposable> _uses = [];

    public T? Get<T>(string key) where T : class => Get(typeof(T), key) as T;

    /// <summary>Loads the asset synchronously.</summary>
    public object? Get(Type type, string key)
    {
        _uses.Add(Assets.Use(type, key));
        return Assets.Get(type, key);
    }

    public void Dispose()
    {
        _uses.ForEach(use => use.Dispose());
        _uses.Clear();
    }
}
