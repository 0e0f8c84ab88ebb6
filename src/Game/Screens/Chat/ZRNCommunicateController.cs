/*
 * Switches between the gesture list, the phrase list and the free chat, and passes what the player
 * picks to the sending code. SetUp supplies the free-chat parts and binds the controls; it may run
 * again, as it drops the earlier bindings first. Opening and closing go through ShowOnly, which
 * keeps OpenPart, the visibility of the parts and the back key handler in step, so a part should
 * not be activated directly.
 */
using PBCommonChat;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The home's chat panel: avatar acts, fixed phrases and free text. At most one of the three is open.</summary>
public sealed partial class ZRNCommunicateController : Component, PlatformEvent.IBackKeyHandler
{
    private const int LongestMessage = 30;

    [FromScene] private UIButton _emotionButton;
    [FromScene] private UIButton _stampButton;
    [FromScene] private UIButton _chatButton;
    [FromScene] private SceneObject _emotionListObject;
    [FromScene(Optional = true)] private SceneObject? _stampListObject;
    [FromScene] private SceneObject _fixedPhraseListObject;
    [FromScene] private Transform _contentsRoot;
    [FromScene] private ZRNTemplateMessageListItem _listItemPrefab;
    [FromScene] private UIButton _avtAnimButton1;
    [FromScene] private UIButton _avtAnimButton2;
    [FromScene] private UIButton _avtAnimButton3;
    [FromScene] private UIButton _avtAnimButton4;
    [FromScene] private AlphaGroup _canvasGroup;
    /// <summary>
    /// Held here rather than tied to the object's life, so that SetUp can replace them; OnDestroy
    /// disposes what is left.
    /// </summary>
    private readonly List<IDisposable> _bindings = [];
    private ZRNFreePostRootParam _freePostRootParam = null!;

    /// <summary>
    /// Null once the free-chat parts are destroyed, which the patterns below treat as not open.
    /// </summary>
    private SceneObject? FreeChat => _freePostRootParam.Alive()?.Object;

    public void SetUp(ZRNFreePostRootParam freePostRootParam)
    {
        // With the earlier bindings still in place, one tap would toggle a list twice and leave it
        // as it was.
        Unbind();
        SetVisible(true);
        _freePostRootParam = freePostRootParam;
        _chatCooldownSec = ChatCooldown.Seconds;
        Bind(_emotionButton, () => ToggleList(_emotionListObject));
        // Phrases have no effect offline, so their list stays shut when the notice refuses.
        // Gestures need no such check.
        Bind(_stampButton, () =>
        {
            if (!NoServerNotice.Refuses())
            {
                ToggleList(_fixedPhraseListObject);
            }
        });
        Bind(_chatButton, ToggleFreeChat);
        Bind(freePostRootParam.SendMessageButton, SendText);
        Bind(freePostRootParam.CloseMessageButton, CloseAll);
        Bind(_avtAnimButton1, () => SendEmotion(1));
        Bind(_avtAnimButton2, () => SendEmotion(2));
        Bind(_avtAnimButton3, () => SendEmotion(3));
        Bind(_avtAnimButton4, () => SendEmotion(4));
        var field = freePostRootParam.InputField;
        // Covers a field that gains focus by a direct tap, without the chat button.
        _bindings.Add(field.Began.AsObservable().Subscribe(_ => ShowOnly(FreeChat)));
        // Submitting clicks the send button, so it respects the button's state and takes the same
        // path as a tap.
        _bindings.Add(field.Submitted.AsObservable().Subscribe(_ => EventSystemUtility.ClickIfUsable(freePostRootParam.SendMessageButton)));
        // Empty text is filtered out, so clearing the field does not count as typing.
        _bindings.Add(field.Changed.AsObservable().Where(text => text.Length > 0).Subscribe(OnTyped));
        _listItemPrefab.FillList(_contentsRoot, ChatUseType.Home, SendPhrase);
    }

    public void SetVisible(bool isVisible)
    {
        // Hides by transparency and blocks touches, while the object stays active and keeps its
        // bindings.
        _canvasGroup.Alpha = isVisible ? 1 : 0;
        _canvasGroup.TakesTouches = isVisible;
        if (!isVisible)
        {
            // An open list that cannot be seen would swallow the back key.
            ShowOnly(null);
        }
    }

    /// <summary>What stands open above the buttons, if anything: gestures, phrases or the chat.</summary>
    public SceneObject? OpenPart { get; private set; }

    public void SetButtonsInteractable(bool isInteractable) => _emotionButton.Interactable = _stampButton.Interactable = _chatButton.Interactable = isInteractable;

    /// <summary>
    /// Unlike ShowOnly(null), this also discards the typed text.
    /// </summary>
    public void CloseAll()
    {
        ShowOnly(null);
        _freePostRootParam.Alive()?.InputField.Text = "";
    }

    /// <summary>
    /// Back clicks the control that closes the open part, so it runs the same code as a tap. With
    /// the gesture list open it clicks the gesture button, which toggles the list shut; with
    /// neither list open it clicks the free chat's close button.
    /// </summary>
    public void OnPressBackKey() =>
        EventSystemUtility.Click(_emotionListObject.ActiveSelf ? _emotionButton : _fixedPhraseListObject.ActiveSelf ? _stampButton : _freePostRootParam.CloseMessageButton);

    /// <summary>
    /// The handler may still be registered if a part was open, and must not outlive the component.
    /// </summary>
    protected override void OnDestroy()
    {
        Unbind();
        PlatformEvent.RemoveBackKeyHandler(this);
    }

    private void Bind(UIButton button, Action action) => _bindings.Add(button.OnAcceptedClickAsObservable().Subscribe(_ => action()));

    private void Unbind()
    {
        _bindings.ForEach(binding => binding.Dispose());
        _bindings.Clear();
    }

    private void ToggleList(SceneObject list)
    {
        // Both lines read ActiveSelf before ShowOnly changes it: an open list gets the closing
        // sound and null, a closed one the tap sound and itself.
        UIButton.PlaySE(list.ActiveSelf ? SystemSe.Close : SystemSe.Tap);
        ShowOnly(list.ActiveSelf ? null : list);
    }

    private void ToggleFreeChat()
    {
        // A missing free chat fails the pattern too and gives null, which closes everything.
        ShowOnly(FreeChat is { ActiveSelf: false } ? FreeChat : null);
        // Read again after ShowOnly, so editing starts only if the chat was just opened.
        if (FreeChat is { ActiveSelf: true })
        {
            _freePostRootParam.InputField.BeginEditing();
        }
    }

    /// <summary>The panel takes the back key exactly while something is open.</summary>
    private void ShowOnly(SceneObject? shown)
    {
        OpenPart = shown;
        foreach (var part in (SceneObject?[])[_emotionListObject, _stampListObject, _fixedPhraseListObject, FreeChat])
        {
            // When shown is null no existing part equals it, so they are all switched off.
            part?.SetActive(part == shown);
        }

        // Removed before it is pushed, so switching from one part to another does not register the
        // panel twice.
        PlatformEvent.RemoveBackKeyHandler(this);
        if (shown != null)
        {
            PlatformEvent.PushBackKeyHandler(this);
            ScrollLogToEnd();
        }
    }

    private void OnTyped(string text)
    {
        // The limit counts UTF-16 units. A text of 31 is cut to 30, or to 29 when the unit at
        // index 29 is the first half of a surrogate pair.
        if (text.Length > LongestMessage)
        {
            // Never between the two halves of one character.
            _freePostRootParam.InputField.SetSilently(text[..(char.IsHighSurrogate(text[LongestMessage - 1]) ? LongestMessage - 1 : LongestMessage)]);
        }

        _freePostRootParam.SendMessageButton.Interactable = true;
    }
}
