using PBCommonChat;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The button of one fixed phrase.</summary>
public sealed partial class ZRNTemplateMessageListItem : Component
{
    [FromScene] private UIButton _button;
    private int _chatPhraseInfoId;

    public Action<int>? OnSelected { get; set; }

    public void Setup(int chatPhraseInfoId)
    {
        _chatPhraseInfoId = chatPhraseInfoId;
        if (MasterManager.ChatPhraseInfoMaster.GetChatPhraseTextId(chatPhraseInfoId) is { } textId)
        {
            _button.SetButtonTextById(textId);
        }
    }

    /// <summary>Replaces the children of <paramref name="list"/> by one copy of this template for each phrase of a kind.</summary>
    internal void FillList(Transform list, ChatUseType useType, Action<int> onSelected)
    {
        list.DestroyChildren();
        foreach (var phrase in MasterManager.ChatPhraseInfoMaster.Records.Values.Where(phrase => phrase.ChatUseType == useType).OrderBy(phrase => phrase.SortNum))
        {
            var item = this.Copy(list);
            item.Setup(phrase.ChatPhraseInfoId);
            item.OnSelected = onSelected;
            if (item.Object == list.Children[0].Object)
            {
                // Enter chooses from the open list, not what lies behind it.
                item.Object.Add<DefaultFocus>();
            }
        }
    }

    protected override void OnFirstFrame() => _button.OnAcceptedClickAsObservable().Subscribe(_ => OnSelected?.Invoke(_chatPhraseInfoId)).AddTo(this);
}
