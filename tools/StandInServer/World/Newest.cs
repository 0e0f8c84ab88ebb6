using System.Collections.ObjectModel;

namespace Tempolane.StandIn;

/// <summary>A list that begins with the newest and forgets the oldest, so that no save and no start gets slower over the years.</summary>
public class Newest<T> : Collection<T>
{
    private const int Most = 100;

    public void AddNewest(T item) => Insert(0, item);

    protected override void InsertItem(int index, T item)
    {
        base.InsertItem(index, item);
        if (Count > Most)
        {
            RemoveAt(Most);
        }
    }
}
