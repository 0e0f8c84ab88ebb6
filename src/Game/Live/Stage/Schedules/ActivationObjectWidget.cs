/*
 * Looks stage objects up by number with a linear search that returns the first match, or null for
 * an unknown number.
 */
using Tempolane.Engine;

namespace Vay.BeatSync;

/// <summary>Numbers the objects of a stage that songs may switch on and off.</summary>
public sealed class ActivationObjectWidget : Component
{
    [FromScene(Optional = true)] private List<ActivationObjectData> _objectList = [];

    public List<ActivationObjectData> ObjectList => _objectList;

    public SceneObject? GetObject(int index) => Find(index)?.obj;

    /// <summary>
    /// A number already in the list gets the new object in its existing record, so adding never
    /// makes a second record for one number; the passed data itself is then not kept.
    /// </summary>
    public void AddObjectData(ActivationObjectData data)
    {
        if (Find(data.objectIndex) is { } known)
        {
            known.obj = data.obj;
        }
        else
        {
            _objectList.Add(data);
        }
    }

    public void RemoveObjectData(ActivationObjectData data) => _objectList.Remove(data);

    private ActivationObjectData? Find(int index)
    {
        foreach (var data in _objectList)
        {
            if (data.objectIndex == index)
            {
                return data;
            }
        }

        return null;
    }

    public sealed class ActivationObjectData : StageRecord
    {
        public int objectIndex;
        public SceneObject? obj;
    }
}
