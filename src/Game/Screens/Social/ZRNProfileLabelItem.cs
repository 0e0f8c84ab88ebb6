/*
 * Shows a profile label by writing the text and colour of its model, and keeps the model for
 * others to read. Image labels leave the text field as it is.
 */
using ExcelAsset;
using Tempolane.Engine;

namespace Vay;

/// <summary>A title that players give themselves, beside their name.</summary>
public sealed partial class ZRNProfileLabelItem : Component
{
    [FromScene(Optional = true)] private RichText? _text;

    /// <summary>By the rank of the label.</summary>
    [FromScene(Optional = true)] private Color[] _textColors = [];

    public ProfileLabelModel? Model { get; set; }

    public void Setup(int profileLabelInfoId) => Setup(ProfileLabelModel.Get(profileLabelInfoId));

    public void Setup(ProfileLabelModel model)
    {
        Model = model;
        if (_text.IsAlive() && model.Color != ProfileLabelColor.Image)
        {
            _text.Text = model.Text;
            // The colour's number is the index. With three colours set up, number 3 or above keeps
            // the present colour instead of failing.
            _text.Color = (int)model.Color < _textColors.Length ? _textColors[(int)model.Color] : _text.Color;
        }
    }
}
