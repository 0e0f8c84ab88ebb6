using PBCommonInformation;
using R3;

namespace Vay;

/// <summary>One item of the news.</summary>
public sealed class InformationData
{
    private static readonly Subject<(InformationData Item, Subject<InformationData> Executed)> _excecuteBannerAction = new();

    /// <summary>Reports a tap on any item's banner. The home runs the action, then answers on the item's own stream.</summary>
    public static Observable<(InformationData Item, Subject<InformationData> Executed)> ExcecuteBannerAction => _excecuteBannerAction;

    public Subject<InformationData> OnExcecutedBannerAction { get; } = new();

    public int InformationId { get; init; }

    public InfoCategory Category { get; init; }

    /// <summary>Higher shows first.</summary>
    public int ViewOrder { get; init; }

    public string Title { get; init; } = "";

    public string Description { get; init; } = "";

    public string BannerUrl { get; init; } = "";

    public DateTimeOffset StartDt { get; init; }

    public DateTimeOffset EndDt { get; init; }

    public BannerActionType BannerAction { get; init; }

    public string BannerActionParam { get; init; } = "";

    public bool IsNew { get; set; }

    public bool InViewPeriod => TimeUtils.CheckPeriod(StartDt, EndDt);

    public void Action() => _excecuteBannerAction.OnNext((this, OnExcecutedBannerAction));
}
