using Tempolane.Engine;

namespace Vay;

/// <summary>Announces the presents that were handed out at the start of an event, once.</summary>
public sealed class EventStartGetDialog : BaseDialog
{
    [FromScene] private UITextPro _messageText;
    [FromScene] private RectTransform _window;
    [FromScene] private RectTransform _list;
    [FromScene] private Transform _itemCellContent;
    [FromScene] private ItemGetItemCell _itemGetItemCellPrefab;

    public void Setup(EventModel model)
    {
        _messageText.Text = TextFormat.Of("TXT_UI@Event_StartGetDialog_Title01", model.EventName);
        var rewards = model.DeliveredStartRewards.Get().Where(reward => reward.IsKnown).ToList();
        foreach (var reward in rewards)
        {
            _itemGetItemCellPrefab.Copy(_itemCellContent).SetItem(reward, isNewLine: false);
        }

        FitWindow(_window, _list, rewards.Count * _itemGetItemCellPrefab.Rect.Height);
    }
}
