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
            if (copy.IsAlive() && IsFree(copy))
            {
                copy.SetActive(true);
                return copy;
            }
        }

        pool.Add(original.Copy(parent));
        pool[^1].SetActive(true);
        return pool[^1];
    }

    /// <summary>Plays an effect as a whole, with the systems that switched themselves off when it last ended.</summary>
    public static void PlayAll(Transform effect)
    {
        if (effect.Object.Get<ParticleSystem>() is { } system)
        {
            effect.Object.SetActive(true);
            system.Play(withChildren: false);
        }

        for (var i = 0; i < effect.ChildCount; i++)
        {
            PlayAll(effect.Children[i]);
        }
    }

    public static List<SceneObject> CreatePool(SceneObject original, Transform? parent, int count)
    {
        var pool = Enumerable.Range(0, count).Select(_ => original.Copy(parent)).ToList();
        pool.ForEach(copy => copy.SetActive(false));
        return pool;
    }

    /// <summary>Where systems lie side by side, each switches itself off and nobody the object above them.</summary>
    private static bool IsFree(SceneObject effect)
    {
        var (running, ended) = (0, 0);
        CountSystems(effect.Transform, ref running, ref ended);
        return !effect.ActiveSelf || (running == 0 && ended > 0);
    }

    private static void CountSystems(Transform at, ref int running, ref int ended)
    {
        if (at.Object.Get<ParticleSystem>() != null)
        {
            _ = at.Object.ActiveSelf ? running++ : ended++;
        }

        for (var i = 0; i < at.ChildCount; i++)
        {
            CountSystems(at.Children[i], ref running, ref ended);
        }
    }
}
