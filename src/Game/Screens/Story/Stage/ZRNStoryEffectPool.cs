/*
 * Keeps switched-off copies of one particle template in a queue, so that they can be used again
 * instead of being copied anew. LoadTemplateAsync has to finish first, because CreateInstance
 * copies the template and gives null without one. Rent takes an idle copy or makes one; Return
 * switches it off and queues it. Rented copies are not tracked here, so Clear and Dispose reach
 * only the idle ones.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The idle instances of one particle effect.</summary>
public sealed class ZRNStoryEffectPool(Transform parent) : IDisposable
{
    private readonly Transform _parent = parent;
    private readonly Queue<ParticleSystem> _idle = new();
    private ResourceAssetHandle<SceneTemplate>? _asset;
    private ParticleSystem? _template;
    private bool _isDisposed;

    public async Task LoadTemplateAsync(string assetKey)
    {
        _asset = ResourceManager.RequestLoadAssetAsync<SceneTemplate>(assetKey);
        var loaded = await _asset;
        // Dispose may have run during the wait; the template then stays null, so no copies are
        // made from a released asset.
        _template = _isDisposed ? null : loaded?.Root.Get<ParticleSystem>();
    }

    /// <summary>Fills the pool over several frames, with at most <paramref name="threshold"/> new instances in each.</summary>
    public async Task PreloadAsync(int preloadCount, int threshold)
    {
        for (var made = 1; _idle.Count < preloadCount && CreateInstance() is { } instance; made++)
        {
            Return(instance);
            // With a threshold of 3 the loop pauses for a frame after copies 3, 6 and so on; zero
            // or less counts as 1.
            if (made % Math.Max(1, threshold) == 0)
            {
                await Wait.Frame(_parent.DestroyToken);
            }
        }
    }

    /// <summary>An active instance, or null while the effect is not loaded.</summary>
    public ParticleSystem? Rent()
    {
        ObjectDisposedException.ThrowIf(_isDisposed, this);
        var instance = _idle.TryDequeue(out var idle) ? idle : CreateInstance();
        instance?.Object.SetActive(true);
        return instance;
    }

    public void Return(ParticleSystem instance)
    {
        instance.Object.SetActive(false);
        _idle.Enqueue(instance);
    }

    /// <summary>Destroys the idle instances.</summary>
    public void Clear()
    {
        while (_idle.TryDequeue(out var instance))
        {
            instance.Alive()?.Object.Destroy();
        }
    }

    public void Dispose()
    {
        _isDisposed = true;
        Clear();
        _template = null;
        _asset?.CancelAndRelease();
        _asset = null;
    }

    private ParticleSystem? CreateInstance()
    {
        var instance = _template?.Object.Copy(_parent).Get<ParticleSystem>();
        instance?.StopAction = ParticleStopAction.Deactivate;
        return instance;
    }
}
