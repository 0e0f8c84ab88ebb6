using Tempolane.Engine;

namespace Vay;

/// <summary>A pick list. Its owner shows and hides it.</summary>
public class PhotoARObjectMenuBase : Component
{
    [FromScene] private SceneTemplate _menuItem;
    [FromScene] private Transform _listRoot;

    /// <summary>Index 0 asks for removal, index n for entry n - 1.</summary>
    public void InitMenu(IReadOnlyList<SceneTemplate?> models, Action<int> onSelectItem) => AddItems(models.Select(NameOf).Prepend(MasterManager.GetFixedText("消す")), onSelectItem);

    public void ClearMenu()
    {
        for (var i = _listRoot.ChildCount - 1; i >= 0; i--)
        {
            _listRoot.Children[i].Object.DestroyNow();
        }
    }

    /// <summary>Whoever opens the list by keys goes on inside it, and returns to the button when it closes.</summary>
    protected override void OnEnable()
    {
        if (_listRoot.ChildCount > 0)
        {
            KeyboardFocus.Set(_listRoot.Children[0].Object);
        }
    }

    protected static string NameOf(SceneTemplate? model) => model?.Root.Name ?? "-----";

    protected void AddItems(IEnumerable<string> labels, Action<int> onSelected)
    {
        foreach (var (i, label) in labels.Index())
        {
            _menuItem.Instantiate<PhotoARObjectMenuItem>(_listRoot).Init(label, i, onSelected);
        }
    }
}

/// <summary>A pick list that also reports the hero slot for which it was opened.</summary>
public class PhotoARObjectMenuChara : PhotoARObjectMenuBase
{
    private int _nowSlot = -1;
    private Action<int, int>? _onSelectItem;

    public virtual void InitMenu(IReadOnlyList<SceneTemplate?> models, Action<int, int> onSelectItem)
    {
        _onSelectItem = onSelectItem;
        InitMenu(models, OnSelectItem);
    }

    public void OnSelectItem(int index) => _onSelectItem?.Invoke(_nowSlot, index);

    public void SetSlot(int slot) => _nowSlot = slot;

    /// <summary>A list without the entry for removal.</summary>
    protected void InitLabels(IEnumerable<string> labels, Action<int, int> onSelectItem)
    {
        _onSelectItem = onSelectItem;
        AddItems(labels, OnSelectItem);
    }
}

public sealed class PhotoARObjectMenuCostume : PhotoARObjectMenuChara
{
    public override void InitMenu(IReadOnlyList<SceneTemplate?> models, Action<int, int> onSelectItem) => InitLabels(models.Select(NameOf), onSelectItem);
}

/// <summary>Serves poses, expressions and voices.</summary>
public sealed class PhotoARObjectMenuPose : PhotoARObjectMenuChara
{
    public void InitMenu(IReadOnlyList<string> labels, Action<int, int> onSelectItem) => InitLabels(labels, onSelectItem);
}
