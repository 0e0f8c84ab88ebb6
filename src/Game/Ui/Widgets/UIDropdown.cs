using Tempolane.Engine;

namespace Vay;

/// <summary>Fills the drop-down beside it with texts by id.</summary>
public sealed class UIDropdown : Component
{
    /// <summary>The options as written: their texts are text ids.</summary>
    [FromScene(Optional = true)] public List<DropDownOption> optionDataByTextId = [];
    private DropDown? _dropdown;

    public ControlEvent<int>? onValueChanged => _dropdown?.Changed;

    protected override void OnWake() => _dropdown = Get<DropDown>();

    protected override void OnFirstFrame()
    {
        if (_dropdown != null)
        {
            _dropdown.Options = [.. optionDataByTextId.Select(option => new DropDownOption { Text = MasterManager.GetText(option.Text), Sprite = option.Sprite })];
            _dropdown.RefreshShownValue();
        }
    }
}

/// <summary>A drop-down whose open list repeats the chosen option in a caption of its own.</summary>
public sealed class ZRNRichTextDropdown : DropDown
{
    public const string DropdownListObjectName = ListName;

    [FromScene(Optional = true)] private string _captionLabelObjectName = "ZRNCaptionLabel";

    public override void OnPointerClick(PointerEvent pointer)
    {
        base.OnPointerClick(pointer);
        if (Value < Options.Count && Object.Find($"{DropdownListObjectName}/{_captionLabelObjectName}")?.Get<RichText>() is { } label)
        {
            label.Text = Options[Value].Text;
        }
    }
}
