using ExcelAsset;
using Tempolane.Engine;

namespace Vay;

/// <summary>A title badge beside a player's name: a text with an icon on a frame of its rank, or a picture of its own.</summary>
public sealed partial class ZRNProfileLabelItem : Component
{
    [FromScene] private UIImage _icon;
    [FromScene] private SceneObject _slot;
    [FromScene] private UIImage _frame;
    [FromScene] private Image _iconFrame;
    [FromScene] private RichText _text;

    /// <summary>Indexed by <see cref="ProfileLabelColor"/>, like the two tables below.</summary>
    [FromScene] private Sprite[] _frameImages = [];
    [FromScene] private Sprite[] _iconFrameImages = [];

    /// <summary>The ink of the text on each frame.</summary>
    [FromScene] private Color[] _labelFontMaterials = [];

    public ProfileLabelModel? Model { get; set; }

    public void Setup(int profileLabelInfoId) => Setup(ProfileLabelModel.Get(profileLabelInfoId));

    public void Setup(ProfileLabelModel model)
    {
        Model = model;
        UpdateViewState();
    }

    /// <summary>Shows a place without a label.</summary>
    public void SetEmpty()
    {
        foreach (var part in Transform.Children)
        {
            part.Object.SetActive(part.Object == _slot);
        }
    }

    private void UpdateViewState()
    {
        if (Model == null)
        {
            return;
        }

        var isPicture = Model.Color == ProfileLabelColor.Image;
        _slot.SetActive(false);
        _frame.Object.SetActive(true);
        _iconFrame.Object.SetActive(!isPicture);
        _text.Object.SetActive(!isPicture);
        _icon.Object.SetActive(!isPicture);
        if (isPicture)
        {
            _frame.LoadHidden(Model.IconImageAsset);
            return;
        }

        // A picture that is still loading for an earlier label must not replace this frame.
        _frame.CancelAndReleaseAll();
        _frame.Enabled = true;
        var rank = Math.Clamp((int)Model.Color, 0, _frameImages.Length - 1);
        _frame.Sprite = _frameImages[rank];
        _iconFrame.Sprite = _iconFrameImages[rank];
        _text.Color = _labelFontMaterials[rank];
        _text.Text = Model.Text;
        _icon.LoadHidden(Model.IconImageAsset);
    }
}
