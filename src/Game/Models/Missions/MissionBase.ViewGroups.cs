namespace Vay;

/// <summary>Missions that share one place in the list, in the order in which they take it.</summary>
public abstract partial class MissionBase<TModel>
{
    public static Dictionary<int, List<TModel>> ViewGroupList { get; } = ModelCacheManager.Register(new Dictionary<int, List<TModel>>());

    public static void Remove(int id)
    {
        Get(id).RemoveOwnViewGroup();
        Key1ModelCache<TModel>.Remove(id);
    }

    public void RemoveOwnViewGroup()
    {
        if (!ViewGroupList.TryGetValue(ViewGroup, out var group))
        {
            return;
        }

        group.RemoveAll(IsSame);
        if (group.Count == 0)
        {
            ViewGroupList.Remove(ViewGroup);
        }
    }

    /// <summary>Takes the place of an earlier model of the same mission. A mission without a group stands alone.</summary>
    public void AddOwnViewGroup()
    {
        if (ViewGroup == 0)
        {
            return;
        }

        if (!ViewGroupList.TryGetValue(ViewGroup, out var group))
        {
            ViewGroupList.Add(ViewGroup, group = []);
        }

        var index = group.FindIndex(IsSame);
        if (index < 0)
        {
            group.Add((TModel)this);
        }
        else
        {
            group[index] = (TModel)this;
        }
    }

    protected static void SortViewGroups()
    {
        foreach (var group in ViewGroupList.Values)
        {
            group.Sort((left, right) => left.ViewOrder.CompareTo(right.ViewOrder));
        }
    }

    private bool IsSame(TModel other) => other.Record.MissionInfoId == Record.MissionInfoId;
}
