/*
 * Queues colours, floats and vectors for material properties and writes them in one pass. Each Add
 * claims the entry for its material, id and value type, then fills in the value. Update writes the
 * entries and drops those not marked to stay, moving them to a spare list that later claims draw
 * from. An Add therefore shows at the next Update, not at once.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay.SLAEditor;

/// <summary>Collects writes to material properties, settles conflicts by priority, and applies them together.</summary>
public sealed class SLAMaterialController
{
    private readonly List<IMaterialControl> materialControlList = [];

    /// <summary>Controls that were applied and removed, kept so that a write every frame allocates nothing.</summary>
    private readonly List<IMaterialControl> _spare = [];

    public IReadOnlyList<IMaterialControl> Controls => materialControlList;

    /// <summary>
    /// A refused claim is null, and the conditional assignment then writes nothing.
    /// </summary>
    public void Add(Material material, int id, Color color, int priority, bool isLeave) => Claim<ColorMaterialControl>(material, id, priority, isLeave)?.color = color;

    public void Add(Material material, int id, float value, int priority, bool isLeave) => Claim<FloatMaterialControl>(material, id, priority, isLeave)?.value = value;

    public void Add(Material material, int id, Vector4 value, int priority, bool isLeave) => Claim<Vector4MaterialControl>(material, id, priority, isLeave)?.value = value;

    /// <summary>
    /// Also ends entries that stay; the other way is a later accepted claim with isLeave off.
    /// </summary>
    public void Remove(Material material) => materialControlList.RemoveAll(control => control.IsEqual(material));

    public void Update()
    {
        foreach (var control in materialControlList)
        {
            control.Do();
            if (!control.isLeave)
            {
                _spare.Add(control);
            }
        }

        // Waits until the loop is done, because a list must not change while it is enumerated.
        materialControlList.RemoveAll(static control => !control.isLeave);
    }

    /// <summary>The control that takes the value; none when one of a higher priority holds the property.</summary>
    private T? Claim<T>(Material material, int id, int priority, bool isLeave) where T : IMaterialControl, new()
    {
        T? found = null;
        for (var i = 0; i < materialControlList.Count && found == null; i++)
        {
            // An entry of another value type becomes null here and the search goes on, so a float
            // and a colour can share one id.
            found = materialControlList[i].IsEqual(material, id) ? materialControlList[i] as T : null;
        }

        if (found == null)
        {
            found = (T?)_spare.FindLast(static control => control is T) ?? new T();
            // Does nothing for a newly made control, which was not in the list.
            _spare.Remove(found);
            materialControlList.Add(found);
        }
        else if (priority < found.priority)
        {
            // Against a held priority of 5, a claim of 3 is refused, while 5 or 7 takes over; on a
            // tie the later call wins.
            return null;
        }

        // Overwrites all that a reused control still holds from its former property.
        found.Init(material, id, priority, isLeave);
        return found;
    }

    public abstract class IMaterialControl
    {
        public Material material = null!;
        public int id;
        public int priority;

        /// <summary>Stays and is written at every update.</summary>
        public bool isLeave;

        public void Init(Material material, int id, int priority, bool isLeave) =>
            (this.material, this.id, this.priority, this.isLeave) = (material, id, priority, isLeave);

        public bool IsEqual(Material material) => this.material == material;

        public bool IsEqual(Material material, int id) => IsEqual(material) && this.id == id;

        public abstract void Do();
    }

    public sealed class ColorMaterialControl : IMaterialControl
    {
        public Color color;

        public override void Do() => material.SetColor(id, color);
    }

    public sealed class FloatMaterialControl : IMaterialControl
    {
        public float value;

        public override void Do() => material.SetFloat(id, value);
    }

    public sealed class Vector4MaterialControl : IMaterialControl
    {
        public Vector4 value;

        public override void Do() => material.SetVector(id, value);
    }
}
