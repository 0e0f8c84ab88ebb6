using Tempolane.Engine;

namespace Vay;

/// <summary>The picture of one reward. A profile label is shown as its badge.</summary>
public sealed partial class RewardIcon : Component
{
    [FromScene] private UIImage _icon;
    [FromScene] private ZRNProfileLabelItem _profileLabel;
    [FromScene(Optional = true)] private ZRNCallItemDialog? _callItemDialog;

    /// <summary>Off, a label is shown by the common icon of all labels.</summary>
    [FromScene(Optional = true)] public bool profileLabelSeparateProcess = true;
    private string _loadAssetName = "";

    public RewardModel? Model { get; private set; }

    public void Setup(RewardModel model)
    {
        Model = model;
        UpdateViewState(model);
    }

    /// <param name="releaseLoadIcon">False keeps the picture, for a recycled row that may get the same reward again.</param>
    public void SetEmpty(bool releaseLoadIcon)
    {
        if (releaseLoadIcon)
        {
            CancelAndReleaseImage();
        }

        Model = null;
        _profileLabel.Object.SetActive(false);
        _icon.Object.SetActive(false);
    }

    public void CancelAndReleaseImage()
    {
        _icon.CancelAndReleaseImage();
        _loadAssetName = "";
        _callItemDialog?.Object.SetActive(false);
    }

    private void UpdateViewState(RewardModel model)
    {
        var isBadge = model.IsProfLabel && profileLabelSeparateProcess;
        _icon.Object.SetActive(!isBadge);
        _profileLabel.Object.SetActive(isBadge);
        if (isBadge)
        {
            _profileLabel.Setup(model.ProfileLabel);
        }
        else
        {
            _icon.LoadIfChanged(ref _loadAssetName, model.IconImageAsset);
        }

        if (_callItemDialog != null)
        {
            _callItemDialog.Object.SetActive(true);
            _callItemDialog.rewardModel = model;
            _callItemDialog.Init();
        }
    }
}
