/*
 * Turns a banner's action type and text parameter into a screen, dialog or web page. Three kinds
 * of banner publish their taps on streams, and SubscribeBannerActions ties these to this
 * controller for as long as it lives. Each handler unpacks its own kind, calls BannerActionSet and
 * then reports back through the subject that came with the tap.
 */
using System.Globalization;
using R3;
using Tempolane.Engine;
using Vay.HomeBanner;

namespace Vay;

// What a tap on a banner does, wherever the banner is shown.
public sealed partial class ZRNHomeMenuController
{
    [FromScene] private ZRNHomeBannerManager _bannerManager;

    public void BannerActionSet(int actionType, string actionParam)
    {
        // When the text is no number, id is 0, and the gacha case passes that 0 on.
        var isNumber = int.TryParse(actionParam, CultureInfo.InvariantCulture, out var id);
        var dialogs = NewDialogManager.I;
        // Types without a case, and cases whose condition fails, do nothing.
        switch ((BannerActionType)actionType)
        {
            case BannerActionType.Gacha:
                _highlightScreen.Close(isForce: false);
                _mainMenu.OpenGacha(id);
                break;
            // A number selects exactly that event and any other text the current one. An unknown
            // number does not fall back to the current event: the lookup gives null, the pattern
            // fails and nothing opens.
            case BannerActionType.Event when (isNumber ? EventModel.GetAll().GetValueOrDefault(id) : EventModel.GetCurrent()) is { IsEmpty: false } model:
                OpenEventNotice(model);
                break;
            case BannerActionType.GameWeb:
                dialogs.OpenWebViewDialogOrBrowser("", WebUrlHelper.ConvertToGameAbsoluteUrl(actionParam), Object);
                break;
            case BannerActionType.OutsideWeb or BannerActionType.VAY:
                WebLinks.Open(actionParam);
                break;
            case BannerActionType.ImgExpand:
                // The picture loads after this method has returned; if no dialog is opened,
                // nothing is loaded.
                dialogs.OpenImageViewDialog(Object)?.SetupImageUrlAsync(WebUrlHelper.ConvertToGameAbsoluteUrl(actionParam), _cancellationToken).Forget("A banner's picture");
                break;
            case BannerActionType.ScoreRankingEvent when isNumber:
                InstanceNoticeImageModel.OpenDialogAscyncByID(Object, _cancellationToken, NoticeActions, id).Forget("A banner's notice");
                break;
            case BannerActionType.OfflineDataSave:
                dialogs.OpenUserdataCreateDialog(Object);
                break;
        }
    }

    private void SubscribeBannerActions()
    {
        BannerModel.ExcecuteBannerAction.Subscribe(tap => ExecuteBannerAction(tap.Banner, tap.Executed)).AddTo(this);
        InformationData.ExcecuteBannerAction.Subscribe(tap => ExecuteHighlightBannerAction(tap.Item, tap.Executed)).AddTo(this);
        InfoRotationData.ExcecuteBannerAction.Subscribe(tap => ExecuteRotationBannerAction(tap.Banner, tap.Executed)).AddTo(this);
    }

    private void ExecuteBannerAction(BannerModel banner, Subject<Unit> executed)
    {
        BannerActionSet((int)banner.BannerAction, banner.BannerActionParam);
        // Sent once the action has been started, without waiting for dialogs or pictures that
        // still load, and also when no case matched. An exception from the action would prevent
        // it.
        executed.OnNext(Unit.Default);
    }

    private void ExecuteHighlightBannerAction(InformationData item, Subject<InformationData> executed)
    {
        BannerActionSet((int)item.BannerAction, item.BannerActionParam);
        executed.OnNext(item);
    }

    private void ExecuteRotationBannerAction(InfoRotationData banner, Subject<InfoRotationData> executed)
    {
        BannerActionSet(banner.BannerAction, banner.BannerActionParam);
        executed.OnNext(banner);
    }
}
