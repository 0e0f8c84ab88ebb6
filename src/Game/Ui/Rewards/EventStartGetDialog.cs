using Tempolane.Engine;

namespace Vay;

/// <summary>Announces the presents that were handed out at the start of an event, once.</summary>
public sealed class EventStartGetDialog : BaseDialog
{
    [FromScene] private UITextPro _messageText;
    [FromScene] private Transform _itemCellContent;
    [FromScene] private ItemGetItemCell _itemGetItemCellPrefab;

    public void Setup(EventModel model)
    {
        _messageText.Text = TextFormat.Of("TXT_UI@Event_StartGetDialog_Title01", model.EventName);
        foreach (var reward in model.DeliveredStartRewards.Get().Where(reward => reward.IsKnown))
        {
            _itemGetItemCellPrefab.Copy(_itemCellContent).SetItem(reward, isNewLine: false);
        }
    }
}
