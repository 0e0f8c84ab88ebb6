/*
 * Builds the rows of linkable services and passes clicks in the cells on to OnLinkSNS or
 * OnUnlinkSNS, together with the row's index. The owner hands that index back to UpdateLinkStatus
 * once the link has changed.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The services that an account can be linked to.</summary>
public sealed class ZRNSNSIntegrationListView : Component
{
    [FromScene] private ListScroller _scroller;
    [FromScene] private ZRNSNSIntegrationListCell _cellTemplate;
    [FromScene] private Sprite _twitterIcon;

    private List<ZRNSNSIntegrationListCell.ViewModel> _datas = [];

    public Action<SNSPlatform, int>? OnLinkSNS { get; set; }
    public Action<SNSPlatform, int>? OnUnlinkSNS { get; set; }

    public void Init()
    {
        // Must come before Bind, since it replaces the list that the scroller is given.
        InitListDatas();
        _scroller.CellViewInstantiated = CellViewInstantiated;
        _scroller.Bind(_datas, _cellTemplate, (cell, data) => cell.Setup(data));
    }

    public void UpdateLinkStatus(int dataIndex, string accountName)
    {
        // Replacing the record keeps the new name for a later Setup; a cell that is showing now is
        // updated directly, and without one that step is skipped.
        _datas[dataIndex] = _datas[dataIndex] with { LinkedAccountName = accountName };
        (_scroller.GetCellViewAtDataIndex(dataIndex) as ZRNSNSIntegrationListCell)?.UpdateLinkStatus(accountName);
    }

    private void InitListDatas() => _datas = [new(SNSPlatform.Twitter, _twitterIcon, "TXT_UI@SNS_Category01", VolatileContext.Instance.SnsTwitterScreenName)];

    private void CellViewInstantiated(ListScroller scroller, ListScrollerCellView view)
    {
        var cell = (ZRNSNSIntegrationListCell)view;
        cell.Init();
        cell.OnClickLinkButton = (platform, link) => (link ? OnLinkSNS : OnUnlinkSNS)?.Invoke(platform, cell.DataIndex);
    }
}
