/*
 * Copies the plate's style once from a model button, so later changes to the model are not
 * followed; the label's colour comes from the caller instead.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Lets a button change between the kit's main and quiet looks.</summary>
public static class ButtonLook
{
    public static void LookLike(this UIButton button, UIButton like, Color text)
    {
        var (plate, model) = (button.Get<Plate>()!, like.Get<Plate>()!);
        (plate.Color, plate.Below, plate.Fill) = (model.Color, model.Below, model.Fill);
        (plate.Border, plate.BorderColor, plate.Shadow, plate.Lip) = (model.Border, model.BorderColor, model.Shadow, model.Lip);
        // Finds the label even while it is inactive.
        button.Object.GetInChildren<RichText>(includeInactive: true)!.Color = text;
    }
}
