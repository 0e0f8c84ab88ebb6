/*
 * Extends the plain mission row with a clickable banner image. Setup lets the base fill the row,
 * then loads the banner and adds its click handler to the inherited _disposables. On a result the
 * banner stays visible but can't be clicked.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A mission with a banner that leads to the place where it can be done.</summary>
public sealed partial class MissionItemWithBanner : MissionItem
{
    [FromScene] private UIImage _bannerImage;
    [FromScene] private UIButton _bannerButton;
    [FromScene] private SceneObject _bannerFrameTapHereObject;

    public override void Setup(MissionModel mission, Action<int>? onReceive, Action<int>? onRelottery, bool isRelottery)
    {
        base.Setup(mission, onReceive, onRelottery, isRelottery: true);
        _bannerImage.LoadBanner(mission.Banner);
        _disposables.Add(_bannerButton.OnAcceptedClickAsObservable().Subscribe(_ => mission.Banner?.Action()));
    }

    public override void SetupOnResult(MissionModel mission)
    {
        base.SetupOnResult(mission);
        _bannerButton.Enabled = false;
        _bannerFrameTapHereObject.SetActive(false);
    }

    protected override void OnDisable()
    {
        // Ends a load still under way, so that a late image can't land on a cell that has left the
        // list.
        _bannerImage.CancelAndReleaseImageUrl();
        base.OnDisable();
    }
}
