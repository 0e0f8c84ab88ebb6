using Tempolane.Engine;

namespace Vay;

/// <summary>What the medal page and the costume page share.</summary>
internal static class HeroPaging
{
    /// <summary>An empty list has one page.</summary>
    public static int PageCount(int items, int perPage) => Math.Max(1, (items + perPage - 1) / perPage);

    public static int Wrap(int index, int count) => (index % count + count) % count;

    /// <summary>Moves the first <paramref name="count"/> cells into the page and the others back into the pool.</summary>
    public static void Deal(IReadOnlyList<Component> cells, int count, Transform root, Transform pool)
    {
        foreach (var (place, cell) in cells.Index())
        {
            var parent = place < count ? root : pool;
            if (cell.Transform.Parent != parent)
            {
                cell.Transform.SetParent(parent);
            }

            cell.Transform.SetAsLastSibling();
        }
    }
}
