/*
 * Turns taps from three kinds of banner into one set of actions. Subscribe listens to their
 * streams until home is destroyed, and each handler passes the type and raw parameter to
 * BannerActionSet, then reports back through the subject that came with the tap. The parameter's
 * meaning depends on the type: an id for some, a web address for others.
 */
using System.Globalization;
using PBCommonNotice;
using R3;
using Tempolane.Engine;
using Vay.HomeBanner;

namespace Vay;

/// <summary>What a tap on a banner does, wherever the banner is shown.</summary>
/// <param name="home">Owns the dialogs; everything ends with it.</param>
/// <param name="noticeActions">What buttons on notices open.</param>
internal sealed class BannerActions(Component home, ZRNOutgameGlobalMenuController mainMenu, Dictionary<PopType, Action> noticeActions)
{
    /// <summary>
    /// A type without a case, or one whose condition fails, does nothing and raises no error.
    /// </summary>
    public void BannerActionSet(int actionType, string actionParam)
    {
        // When the text is not a number, id is 0; cases that cannot do with that check isNumber.
        var isNumber = int.TryParse(actionParam, CultureInfo.InvariantCulture, out var id);
        var dialogs = NewDialogManager.I;
        switch ((BannerActionType)actionType)
        {
            case BannerActionType.Gacha:
                mainMenu.OpenGacha(id);
                break;
            // The parameter 12 looks up event 12, while text that is not a number means the
            // current event. An unknown id or an empty event fails the pattern, so no notice
            // opens.
            case BannerActionType.Event when (isNumber ? EventModel.GetAll().GetValueOrDefault(id) : EventModel.GetCurrent()) is { IsEmpty: false } model:
                EventNotice.Open(model, home.Object);
                break;
            case BannerActionType.GameWeb:
                dialogs.OpenWebViewDialogOrBrowser("", WebUrlHelper.ConvertToGameAbsoluteUrl(actionParam), home.Object);
                break;
            case BannerActionType.OutsideWeb or BannerActionType.VAY:
                WebLinks.Open(actionParam);
                break;
            case BannerActionType.ImgExpand:
                // Loads only if a dialog was returned, and the load is cancelled with home.
                dialogs.OpenImageViewDialog(home.Object)?.SetupImageUrlAsync(WebUrlHelper.ConvertToGameAbsoluteUrl(actionParam), home.DestroyToken).Forget("A banner's picture");
                break;
            case BannerActionType.ScoreRankingEvent when isNumber:
                InstanceNoticeImageModel.OpenDialogAscyncByID(home.Object, home.DestroyToken, noticeActions, id).Forget("A banner's notice");
                break;
            case BannerActionType.OfflineDataSave:
                dialogs.OpenUserdataCreateDialog(home.Object);
                break;
        }
    }

    /// <summary>
    /// Call once per instance: a second call would add a second set of subscriptions, and each tap
    /// would act twice.
    /// </summary>
    public void Subscribe()
    {
        BannerModel.ExcecuteBannerAction.Subscribe(tap => ExecuteBannerAction(tap.Banner, tap.Executed)).AddTo(home);
        InformationData.ExcecuteBannerAction.Subscribe(tap => ExecuteHighlightBannerAction(tap.Item, tap.Executed)).AddTo(home);
        InfoRotationData.ExcecuteBannerAction.Subscribe(tap => ExecuteRotationBannerAction(tap.Banner, tap.Executed)).AddTo(home);
    }

    private void ExecuteBannerAction(BannerModel banner, Subject<Unit> executed)
    {
        BannerActionSet((int)banner.BannerAction, banner.BannerActionParam);
        // Sent even if no case matched. It does not mean that a dialog has closed or a picture has
        // loaded, as neither is awaited.
        executed.OnNext(Unit.Default);
    }

    private void ExecuteHighlightBannerAction(InformationData item, Subject<InformationData> executed)
    {
        BannerActionSet((int)item.BannerAction, item.BannerActionParam);
        executed.OnNext(item);
    }

    private void ExecuteRotationBannerAction(InfoRotationData banner, Subject<InfoRotationData> executed)
    {
        // These banners carry the type as a plain number, so a value outside the enum can arrive
        // here; it matches no case.
        BannerActionSet(banner.BannerAction, banner.BannerActionParam);
        executed.OnNext(banner);
    }
}
