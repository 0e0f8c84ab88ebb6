/*
 * Fits three kinds of one-time bonus into one view. The base class sets up the reward, then
 * UpdateViewState hides the header and background and turns on what the model's type needs:
 * support gets a header and its record, a single bonus a background, the rest the prime texts.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>A bonus that is given once: a single one, the prime bonus or the reward for being supported.</summary>
public sealed class ZRNLoginBonusSingleView : ZRNLoginBonusViewBase<LoginBonusModel>
{
    [FromScene] private UIImage _bgImage;
    [FromScene] private ImageAspectRatioFitter _bgImageAspectRatioFitter;
    [FromScene] private MultipleText _message;
    [FromScene] private SceneObject _header;
    [FromScene] private UIText _headerText;

    public void SetMessage(FriendSupportBonusModel model)
    {
        var (start, end, count) = model.SupportRecord;
        // The message's placeholders are filled in this order: count, start month and day, end
        // month and day.
        _message.SetText(TextFormat.Fill(model.Message, count, start.Month, start.Day, end.Month, end.Day));
    }

    protected override void UpdateViewState()
    {
        base.UpdateViewState();
        _header.SetActive(false);
        _bgImage.Object.SetActive(false);
        if (_model is FriendSupportBonusModel support)
        {
            SetMessage(support);
            ShowHeader("TXT_UI@PlayerSupportBonus");
            // A support bonus counts as shown as soon as it is displayed, without waiting for the
            // press in OnClick.
            support.Showed();
        }
        else if (_model is SingleLoginBonusModel single)
        {
            _message.SetText(single.Message);
            ShowBackground(_bgImage, _bgImageAspectRatioFitter, single.BgImageAsset);
        }
        else
        {
            ShowHeader("TXT_UI@LoginBonus_PrimeLimited");
            _message.SetTextId("TXT_UI@Present_PrimeBonus_Desc01");
        }

        PlayLoginBonusSe();
    }

    private void ShowHeader(string textId)
    {
        _headerText.TextId = textId;
        _header.SetActive(true);
    }
}
