/*
 * Lets the player open a list of phrases and choose one, which goes out through OnSelectMessage.
 * Setup fills the list with live phrases and hides it; the button, a tap on the guard and the back
 * key all go through ShowList. Choose holds back phrases that come too soon after the last.
 */
using PBCommonChat;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The phrase picker of the matching and result screens.</summary>
public sealed class ZRNTemplateMessageCommunicateController : Component, PlatformEvent.IBackKeyHandler
{
    [FromScene] private UIButton _showListButton;
    [FromScene] private SceneObject _listRoot;
    [FromScene] private Transform _contentsRoot;
    [FromScene] private ZRNTemplateMessageListItem _listItemPrefab;

    /// <summary>Catches taps beside the open list.</summary>
    [FromScene(Optional = true)] private InputGuard? _inputGaurd;
    private readonly ChatCooldown _commentMessageSend = new();
    private int _chatCooldownSec;

    /// <summary>Gets the id of the chosen phrase.</summary>
    public Action<int>? OnSelectMessage { get; set; }

    public void Setup()
    {
        ShowList(false);
        _listItemPrefab.FillList(_contentsRoot, ChatUseType.Live, Choose);
    }

    public void OnPressBackKey() => ShowList(false);

    protected override void OnFirstFrame()
    {
        _chatCooldownSec = ChatCooldown.Seconds;
        _inputGaurd?.OnClicked = _ => ShowList(false);
        _showListButton.OnAcceptedClickAsObservable().Subscribe(_ => ShowList(!_listRoot.ActiveSelf)).AddTo(this);
    }

    protected override void OnDestroy() => PlatformEvent.RemoveBackKeyHandler(this);

    private void Choose(int phraseId)
    {
        // A refused phrase is dropped and leaves the list open. With a cooldown of 5, a choice at
        // 10 still blocks one at 15.
        if (_commentMessageSend.TryPass(GameTime.RealNow, _chatCooldownSec))
        {
            OnSelectMessage?.Invoke(phraseId);
            ShowList(false);
        }
    }

    private void ShowList(bool isShown)
    {
        _listRoot.SetActive(isShown);
        _inputGaurd?.Object.SetActive(isShown);
        // Taken off in either case and pushed only for an open list, so a closed one does not hold
        // the back key.
        PlatformEvent.RemoveBackKeyHandler(this);
        if (isShown)
        {
            PlatformEvent.PushBackKeyHandler(this);
        }
    }
}
