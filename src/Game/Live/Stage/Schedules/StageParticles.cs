using Tempolane.Engine;

namespace Vay.BeatSync;

/// <summary>A particle system of a stage object, with the colour that it was created with.</summary>
public sealed record ParticleData(ParticleSystem createdParticle, ParticleColor baseStartColor);

public static class StageParticles
{
    public static List<ParticleData> GetParticleDataList(SceneObject instance) =>
        instance.GetAllInChildren<ParticleSystem>(includeInactive: true).ConvertAll(system => new ParticleData(system, system.StartColors));

    public static ParticleColor[] FromColors(Color[] colors) => Array.ConvertAll(colors, color => new ParticleColor(color));

    public static Color[] ToColors(ParticleColor[] colors) => Array.ConvertAll(colors, color => color.First);

    /// <summary>Tints a pooled effect, keeping its alpha, and lets it switch itself off when it has ended.</summary>
    public static void TintForPool(SceneObject instance, Color color)
    {
        foreach (var system in instance.GetAllInChildren<ParticleSystem>(includeInactive: true))
        {
            system.StopAction = ParticleStopAction.Deactivate;
            system.StartColors = color.WithAlpha(system.StartColor.A);
        }
    }

    /// <summary>Activates the first free copy of a pool; when all are busy the pool grows.</summary>
    public static SceneObject TakeFromPool(List<SceneObject> pool, SceneObject original, Transform? parent)
    {
        foreach (var copy in pool)
        {
            if (copy.IsAlive() && !copy.ActiveSelf)
            {
                copy.SetActive(true);
                return copy;
            }
        }

        pool.Add(original.Copy(parent));
        pool[^1].SetActive(true);
        return pool[^1];
    }

    public static List<SceneObject> CreatePool(SceneObject original, Transform? parent, int count)
    {
        var pool = Enumerable.Range(0, count).Select(_ => original.Copy(parent)).ToList();
        pool.ForEach(copy => copy.SetActive(false));
        return pool;
    }
}
