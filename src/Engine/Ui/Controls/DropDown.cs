/*
 * Opens a list of entries below a control and turns the row picked there into an index. Open
 * copies the scene's List, lays a cover beneath the rows' canvas order and lets Fill make one row
 * per option. A changed row goes through Choose, which closes the list and sets Value; that setter
 * limits the index, refreshes the caption and raises Changed. List and Item serve as models, so
 * each opening builds its rows anew from the current options.
 */
using System.Numerics;

namespace Tempolane.Engine;

/// <summary>An entry of a drop-down.</summary>
[SceneData]
public sealed class DropDownOption
{
    [FromScene(Optional = true)]
    public string Text { get; set; } = "";

    [FromScene(Optional = true)]
    public Sprite? Sprite { get; set; }
}

/// <summary>Shows one of several entries and opens a list to choose another.</summary>
public class DropDown : ValueControl<int>, IPointerClick
{
    protected const string ListName = "Dropdown List";
    /// <summary>
    /// Shared by all drop-downs and not cleared on closing, so CloseOpen checks that it is both
    /// alive and open.
    /// </summary>
    private static DropDown? lastOpened;
    private int _value;
    private List<DropDownOption> _options = [];
    private SceneObject? _list;
    private SceneObject? _cover;

    /// <summary>Shows the chosen entry.</summary>
    [FromScene(Optional = true)]
    public RichText? Caption { get; set; }

    [FromScene(Optional = true)]
    public Image? CaptionImage { get; set; }

    /// <summary>The list as it opens; switched off in the scene.</summary>
    [FromScene]
    public SceneObject List { get; set; }

    /// <summary>The row inside the list that stands for all rows.</summary>
    [FromScene]
    public Toggle Item { get; set; }

    [FromScene(Optional = true)]
    public List<DropDownOption> Options
    {
        get => _options;
        set
        {
            _options = value;
            Show();
        }
    }

    /// <summary>Index of the chosen entry.</summary>
    [FromScene(Optional = true)]
    public int Value
    {
        get => _value;
        set
        {
            // Options may not be loaded yet, and limiting against an empty list would turn every
            // index into 0.
            if (IsLoading)
            {
                _value = value;
            }
            else if (Limit(value) != _value)
            {
                _value = Limit(value);
                Show();
                Changed.Raise(_value);
            }
        }
    }

    public bool IsOpen => _list.IsAlive();

    protected override int Current => _value;

    public override void SetSilently(int value)
    {
        _value = Limit(value);
        Show();
    }

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (CanAct)
        {
            Open();
        }
    }

    /// <summary>Shows the entries again after <see cref="Options"/> was changed in place.</summary>
    public void RefreshShownValue() => Show();

    public void Open()
    {
        if (IsOpen)
        {
            return;
        }

        // Touches beside the list end here and close it.
        _cover = new SceneObject("Cover", Rect, rect: true);
        _cover.Rect.SizeDelta = new Vector2(100_000);
        Raise(_cover);
        _cover.Add<HitArea>();
        _cover.Add<Button>().Clicked.Add(Close);

        _list = List.Copy(Rect);
        _list.Name = ListName;
        Raise(_list);
        // Filled before it is switched on, so that it appears with its rows complete.
        Fill(_list);
        _list.SetActive(true);
        lastOpened = this;
    }

    /// <summary>Closes the open list, if there is one, for the back key.</summary>
    internal static bool CloseOpen()
    {
        if (lastOpened.Alive() is not { IsOpen: true } opened)
        {
            return false;
        }

        opened.Close();
        return true;
    }

    public void Close()
    {
        _list.Alive()?.Destroy();
        _cover.Alive()?.Destroy();
        _list = _cover = null;
    }

    protected override void OnWake()
    {
        base.OnWake();
        List.SetActive(false);
        Show();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Close();
    }

    private void Raise(SceneObject above)
    {
        var layer = Rect.Canvas;
        // Climbs to the nearest layer canvas and takes its order; without one the order is 0.
        while (layer is { IsLayer: false })
        {
            layer = layer.Above;
        }

        var canvas = above.GetOrAdd<Canvas>();
        canvas.OverrideSorting = true;
        canvas.Order = layer?.Order ?? 0;
    }

    private void Fill(SceneObject list)
    {
        // Item belongs to the model list, so its counterpart in this copy is found by name, which
        // must therefore be unique among the toggles.
        var item = list.GetAllInChildren<Toggle>(includeInactive: true).Find(toggle => toggle.Name == Item.Name)!;
        for (var i = 0; i < _options.Count; i++)
        {
            // The handler needs its own copy: by the time of a click, i has reached the number of
            // options.
            var index = i;
            var row = item.Copy(item.Transform.Parent);
            // Marked before the handler is added below, so that marking cannot count as a choice.
            row.SetSilently(i == _value);
            if (row.Object.GetInChildren<RichText>(includeInactive: true) is { } label)
            {
                label.Text = _options[i].Text;
            }

            if (i == _value)
            {
                row.Object.Add<DefaultFocus>();
            }

            row.Object.SetActive(true);
            row.Changed.Add(_ => Choose(index));
        }

        item.Object.SetActive(false);
    }

    private void Choose(int index)
    {
        // Closed first, so that listeners to Changed already find IsOpen false.
        Close();
        Value = index;
    }

    /// <summary>
    /// With three entries 7 becomes 2 and -1 becomes 0; the inner Max keeps the upper bound at 0
    /// for an empty list, where Clamp would throw on -1.
    /// </summary>
    private int Limit(int value) => Math.Clamp(value, 0, Math.Max(0, _options.Count - 1));

    private void Show()
    {
        if (!HasWoken)
        {
            return;
        }

        // A loaded index can lie outside the options; the caption is then blank.
        var option = _value >= 0 && _value < _options.Count ? _options[_value] : null;
        if (Caption != null)
        {
            Caption.Text = option?.Text ?? "";
        }

        if (CaptionImage != null)
        {
            CaptionImage.Sprite = option?.Sprite;
        }
    }
}
