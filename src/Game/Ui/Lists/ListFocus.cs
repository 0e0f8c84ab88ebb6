using Tempolane.Engine;

namespace Vay;

public static class ListFocus
{
    /// <summary>Starts the keyboard on a row's first usable button, once the list has been laid out.</summary>
    public static void FocusRow(this ListScroller list, int dataIndex) => FocusAsync(list, dataIndex).Forget("Moving the keyboard into a list");

    private static async Task FocusAsync(ListScroller list, int dataIndex)
    {
        await Wait.Frame(list.DestroyToken);
        if (list.GetCellViewAtDataIndex(dataIndex)?.Object.GetAllInChildren<Button>().FirstOrDefault(button => button.Interactable) is { } first)
        {
            KeyboardFocus.Set(first.Object);
        }
    }
}
