/*
 * Fills a dialog with a costume's icon and name; the overloads of Setup lead from a received
 * object through its reward to the costume.
 */
using PBCommonObject;
using Tempolane.Engine;

namespace Vay;

/// <summary>Announces a received costume. Rewards of any other kind change nothing.</summary>
public sealed class CostumeGetDialog : BaseDialog
{
    [FromScene] private UIImage _iconImage;
    [FromScene] private UITextPro _nameText;

    public void Setup(CommonObject costume) => Setup(RewardModel.Create(costume));

    public void Setup(RewardModel reward)
    {
        // Checked before Costume is read.
        if (reward.IsHeroCostume)
        {
            Setup(reward.Costume);
        }
    }

    public void Setup(CostumeModel model)
    {
        _iconImage.LoadImage(model.IconImageAsset);
        _nameText.Text = model.Name;
    }
}
