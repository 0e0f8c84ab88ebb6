using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>The particle effects of an episode. The script calls them by the numbers under which they were prepared.</summary>
/// <param name="effect3dRoot">The parent of effects on heroes. It is outside the canvas, whose scale would change their size.</param>
internal sealed class StoryEffects(Transform effectRoot, Transform effect3dRoot)
{
    private readonly Dictionary<int, ZRNStoryEffectManager?> _effect2dPools = [];
    private readonly Dictionary<int, ZRNStoryEffectManager?> _effect3dPools = [];

    /// <summary>The 2D effect that was started last.</summary>
    private ParticleSystem? _currentEffect;

    /// <summary>Loads an effect that <see cref="Play2D"/> plays.</summary>
    /// <param name="assetKey">Without one, the number stands for no effect.</param>
    /// <param name="count">How many are made ahead.</param>
    public Task Prepare2DAsync(int index, string? assetKey, int count) => PrepareAsync(_effect2dPools, index, assetKey, count, effectRoot);

    /// <summary>Loads an effect that <see cref="Play3D"/> plays.</summary>
    public Task Prepare3DAsync(int index, string? assetKey, int count) => PrepareAsync(_effect3dPools, index, assetKey, count, effect3dRoot);

    /// <param name="id">Stops it later.</param>
    public void Play2D(int index, int id, Vector2 position, float scale)
    {
        if (_effect2dPools.Prepared(index, "effect")?.Rent(id) is { } effect)
        {
            _currentEffect = effect;
            effect.Transform.LocalPosition = new Vector3(position, effect.Transform.LocalPosition.Z);
            Play(effect, scale);
        }
    }

    public void Stop2D(int index, int id)
    {
        if (_effect2dPools.Prepared(index, "effect") is { } pool)
        {
            pool.Return(id);
            _currentEffect = null;
        }
    }

    /// <param name="position">In the world.</param>
    public void Play3D(int index, int id, Vector3 position, float scale)
    {
        if (_effect3dPools.Prepared(index, "effect")?.Rent(id) is { } effect)
        {
            effect.Transform.Position = position;
            Play(effect, scale);
        }
    }

    public void Stop3D(int index, int id) => _effect3dPools.Prepared(index, "effect")?.Return(id);

    /// <summary>Holds the newest 2D effect, or lets it go on.</summary>
    public void SetPaused(bool isPaused)
    {
        if (isPaused && _currentEffect is { IsPlaying: true })
        {
            _currentEffect.Pause();
        }
        else if (!isPaused && _currentEffect is { IsPaused: true })
        {
            _currentEffect.Play();
        }
    }

    public void Release()
    {
        foreach (var pool in _effect2dPools.Values.Concat(_effect3dPools.Values))
        {
            pool?.Dispose();
        }

        _effect2dPools.Clear();
        _effect3dPools.Clear();
        _currentEffect = null;
    }

    private static void Play(ParticleSystem effect, float scale)
    {
        effect.Transform.LocalScale = new Vector3(scale);
        effect.Play();
    }

    private static async Task PrepareAsync(Dictionary<int, ZRNStoryEffectManager?> pools, int index, string? assetKey, int count, Transform root)
    {
        pools.Add(index, null);
        if (!string.IsNullOrEmpty(assetKey))
        {
            var pool = pools[index] = new ZRNStoryEffectManager(root);
            await pool.LoadTemplateAsync(assetKey);
            root.DestroyToken.ThrowIfCancellationRequested();
            await pool.PreloadAsync(count, threshold: 1);
        }
    }
}
