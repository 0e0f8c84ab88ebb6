using Tempolane.Engine;

namespace Vay;

/// <summary>The scenes that the developer's menu offers.</summary>
[SceneData]
public sealed class BootSceneList
{
    public List<string> SceneKeys = [];
}

/// <summary>A row of the developer's menu and what it stands for.</summary>
public abstract class BootMenuRow<T> : Component
{
    [FromScene] private RichText _itemName;
    [FromScene] private Button _itemButton;
    private T _value = default!;
    private Action<T>? _callback;

    public RichText ItemName => _itemName;
    public Button ItemButton => _itemButton;

    public void Init(T value, string label, Action<T>? callback)
    {
        (_value, _callback, _itemName.Text) = (value, callback, label);
        _itemButton.Clicked.Add(OnSelected);
    }

    public void OnSelected() => _callback?.Invoke(_value);
}

/// <summary>Stands for a scene, by its key.</summary>
public sealed class BootMenuListItem : BootMenuRow<string>;

/// <summary>Stands for a place in a list.</summary>
public sealed class BootMenuListIndexItem : BootMenuRow<int>;
