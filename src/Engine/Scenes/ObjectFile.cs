namespace Tempolane.Engine;

/// <summary>A file of objects. It stays loaded with its pictures and sounds while a copy of its objects lives.</summary>
public abstract class ObjectFile : IDisposable
{
    private protected ObjectFile(string key) => Key = key;

    public string Key { get; }

    private protected IDisposable? Uses { get; init; }

    /// <summary>Called when nobody uses the file any more.</summary>
    public void Dispose()
    {
        Uses?.Dispose();
        GC.SuppressFinalize(this);
    }

    internal void KeepFor(SceneObject copy)
    {
        copy.File = this;
        if (Assets.Exists(GetType(), Key))
        {
            copy.Transform.Own(Assets.Use(GetType(), Key));
        }
    }
}
