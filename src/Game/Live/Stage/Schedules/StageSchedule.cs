using System.Numerics;
using Tempolane.Engine;
using Vay.SLAEditor;

namespace Vay.BeatSync;

/// <summary>What the controllers of timed stage objects share.</summary>
public static class StageSchedule
{
    /// <summary>Room for the entries that are active at once, so that no list grows during a song.</summary>
    public const int Capacity = 64;

    /// <summary>Null for an empty name, and for a missing asset, which the loader logs.</summary>
    public static async Task<T?> LoadAsync<T>(string? name, Component owner) where T : class =>
        string.IsNullOrEmpty(name) ? null : await ResourceManager.RequestLoadAssetAsync<T>(name, owner);

    /// <summary>0 where the second of two overlapping entries starts, 1 where the first one ends.</summary>
    public static float CrossfadeRate(SLAData first, SLAData next, float second)
    {
        var overlap = first.EndSecond - next.second;
        return overlap <= 0 || MathfUtils.Equal(first.EndSecond, next.second) ? 1 : Math.Clamp((second - next.second) / overlap, 0, 1);
    }

    /// <summary>The index of the last entry of a sorted list that has started; 0 before the first.</summary>
    public static int IndexOfLastStarted(IEnumerable<SLAData> entries, float second) => Math.Max(entries.TakeWhile(entry => entry.second <= second).Count() - 1, 0);

    /// <summary>The index before the first entry that has started. For a sorted list that is its beginning.</summary>
    public static int IndexBeforeFirstStarted<T>(List<T> entries, float second) where T : SLAData => Math.Max(entries.FindIndex(entry => entry.second <= second) - 1, 0);

    public static void Place(SceneObject instance, Vector3 localPosition, Vector3 scale, Vector3 angles) =>
        (instance.Transform.LocalPosition, instance.Transform.LocalScale, instance.Transform.LocalAngles) = (localPosition, scale, angles);

    /// <summary>Shows the objects for one frame, so that their first real appearance costs nothing.</summary>
    public static async Task CompileShaders(List<SceneObject> instances, Component owner)
    {
        instances.ForEach(instance => instance.SetActive(true));
        await Wait.Frame(owner.DestroyToken);
        instances.ForEach(instance => instance.SetActive(false));
    }
}
