using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Hands out the instances of one effect under ids that the script chooses, so that it can stop them later.</summary>
public sealed class ZRNStoryEffectManager(Transform parent) : IDisposable
{
    private readonly ZRNStoryEffectPool _pool = new(parent);
    private readonly Dictionary<int, ParticleSystem> _rentedEffects = [];
    private readonly CompositeDisposable _disposable = [];
    private bool _disposed;

    public Task LoadTemplateAsync(string assetKey)
    {
        ThrowIfDisposed();
        return _pool.LoadTemplateAsync(assetKey);
    }

    public Task PreloadAsync(int preloadCount, int threshold) => _pool.PreloadAsync(preloadCount, threshold);

    /// <summary>The caller places and plays the instance. It returns to the pool when it has ended.</summary>
    public ParticleSystem? Rent(int id)
    {
        ThrowIfDisposed();
        if (_pool.Rent() is not { } effect)
        {
            return null;
        }

        _rentedEffects[id] = effect;
        IDisposable? watch = null;
        effect.Finished += OnFinished;
        _disposable.Add(watch = Disposable.Create(() =>
        {
            effect.Finished -= OnFinished;

            // A looping effect must not outlive its episode.
            if (_disposed)
            {
                effect.Alive()?.Object.Destroy();
            }
        }));
        return effect;

        void OnFinished()
        {
            _disposable.Remove(watch!);
            _pool.Return(effect);
            _rentedEffects.Remove(id);
        }
    }

    /// <summary>Stops the effect of this id at once, if there is one.</summary>
    public void Return(int id)
    {
        ThrowIfDisposed();
        _rentedEffects.GetValueOrDefault(id)?.Stop(withChildren: true, clear: true);
    }

    public void Clear()
    {
        ThrowIfDisposed();
        _pool.Clear();
        _rentedEffects.Clear();
    }

    public void Dispose()
    {
        _disposed = true;
        _disposable.Dispose();
        _pool.Dispose();
    }

    private void ThrowIfDisposed()
    {
        if (_disposed)
        {
            throw new ObjectDisposedException(null, "ZRNStoryEffectManager was already disposed.");
        }
    }
}
