namespace Vay;

/// <summary>A model of a list's row that can be used again.</summary>
public interface IListPoolModel
{
    /// <summary>Goes back to its blank state.</summary>
    void Reset();
}

/// <summary>Lets scrolling lists use their models again instead of making new ones.</summary>
public static class ListPoolUtils
{
    public static void ResizeDataList<T>(List<T> resizeTargetList, Stack<T> pool, int newSizeCount) where T : IListPoolModel, new() =>
        ResizeDataList(resizeTargetList, pool, newSizeCount, () => pool.TryPop(out var used) ? used : new T());

    /// <summary>Gives the end of the list back to the pool, or fills it up from <paramref name="create"/>.</summary>
    public static void ResizeDataList<T>(List<T> resizeTargetList, Stack<T> pool, int newSizeCount, Func<T> create) where T : IListPoolModel
    {
        for (var i = resizeTargetList.Count - 1; i >= newSizeCount; i--)
        {
            resizeTargetList[i].Reset();
            pool.Push(resizeTargetList[i]);
            resizeTargetList.RemoveAt(i);
        }

        while (resizeTargetList.Count < newSizeCount)
        {
            resizeTargetList.Add(create());
        }
    }
}
