using Tempolane.Engine;

namespace Vay;

/// <summary>The scenes that the developer's menu offers.</summary>
[SceneData]
public sealed class BootSceneList
{
    public List<string> SceneKeys = [];
}

/// <summary>A row that stands for a scene.</summary>
public sealed class BootMenuListItem : Component
{
    [FromScene] private RichText _itemName = null!;
    [FromScene] private Button _itemButton = null!;
    private string _sceneKey = "";
    private Action<string>? _callback;

    public RichText ItemName => _itemName;
    public Button ItemButton => _itemButton;

    public void Init(string sceneKey, string label, Action<string>? callback)
    {
        (_sceneKey, _callback, _itemName.Text) = (sceneKey, callback, label);
        _itemButton.Clicked.Add(OnSelected);
    }

    public void OnSelected() => _callback?.Invoke(_sceneKey);
}

/// <summary>A row that stands for a place in a list.</summary>
public sealed class BootMenuListIndexItem : Component
{
    [FromScene] private RichText _itemName = null!;
    [FromScene] private Button _itemButton = null!;
    private int _index;
    private Action<int>? _callback;

    public RichText ItemName => _itemName;
    public Button ItemButton => _itemButton;

    public void Init(int index, string label, Action<int>? callback)
    {
        (_index, _callback, _itemName.Text) = (index, callback, label);
        _itemButton.Clicked.Add(OnSelected);
    }

    public void OnSelected() => _callback?.Invoke(_index);
}
