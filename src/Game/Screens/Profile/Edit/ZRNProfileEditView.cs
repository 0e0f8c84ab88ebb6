/*
 * Lets the user edit a copy of the profile and hands it back on closing. SetProfile must come
 * before Open, because Open fills the controls from the working copy. Field handlers write into
 * that copy, and the label and frame selections receive it and come back through Open. Decide
 * saves the changes and closes only if all of them succeed, while OnCancel first resets the copy
 * to the baseline. Both ways end in Close, which reports the working copy through OnClosed.
 */
using PBCommonProfile;
using Tempolane.Engine;

namespace Vay;

/// <summary>Edits a working copy of the own profile: name, message, labels and frame.</summary>
public sealed partial class ZRNProfileEditView : Component
{
    private const int SelfMessageLength = 20;

    [FromScene] private AlphaGroup _canvasGroup;
    [FromScene] private UIButton _editDecideButton;
    [FromScene] private UIButton _editCancelButton;
    [FromScene] private UIButton _selectLabelButton;
    [FromScene] private UIButton _selectFrameButton;
    [FromScene] private ZRNProfileLabelSelectView _selectLabelView;
    [FromScene] private ZRNProfileFrameSelectView _selectFrameView;
    [FromScene] private TextField _nameInputField;
    [FromScene] private TextField _messageInputField;
    [FromScene] private List<ZRNProfileLabelItem> _labels;
    [FromScene] private SceneObject _noLabels;
    [FromScene] private ZRNAvatarFrame _frame;
    [FromScene] private LayoutGroupRefresher _layoutGroupRefresher;

    /// <summary>
    /// The working copy, which the controls change.
    /// </summary>
    private ProfileInfo _profileInfo = new();
    /// <summary>
    /// The last saved state, used to detect changes, to undo them and to replace blank input.
    /// </summary>
    private ProfileInfo _originalProfileInfo = new();

    /// <summary>Receives the working copy whenever the panel closes.</summary>
    public Action<ProfileInfo>? OnClosed { get; set; }

    /// <summary>
    /// Two separate clones, so an edit reaches neither the baseline nor the caller's object.
    /// </summary>
    public void SetProfile(ProfileInfo profile) => (_profileInfo, _originalProfileInfo) = (profile.Clone(), profile.Clone());

    public void Open()
    {
        Object.SetActive(true);
        _nameInputField.SetSilently(_profileInfo.PlayerName);
        _messageInputField.SetSilently(_profileInfo.SelfMessage);
        SocialControls.ShowLabels(_labels, _profileInfo);
        // Must follow ShowLabels, since it looks at which label items are now active.
        _noLabels.SetActive(!_labels.Exists(label => label.Object.ActiveSelf));
        _frame.SetPlayerData(_profileInfo, showLabel: false, showIconIfSelf: false);
        _selectLabelView.Object.SetActive(false);
        FadeInAsync().Forget("Opening the profile editor");
    }

    public void Decide() => RunProfileEditRequestsAsync().Forget("Saving the profile");

    public void OnCancel()
    {
        EndTyping();
        // Typing ends first, so a late Ended handler cannot write into the fresh copy. Values
        // already saved by a partly failed Decide are in the baseline and therefore survive the
        // cancel.
        _profileInfo = _originalProfileInfo.Clone();
        Close();
    }

    public void Close()
    {
        // Paired with the Deactivate in OnCloseAnimationEnd, which follows directly.
        SocialApi.GlobalGuard.Activate();
        OnCloseAnimationEnd();
    }

    public void OnCloseAnimationEnd()
    {
        Object.SetActive(false);
        _selectLabelView.Object.SetActive(false);
        SocialApi.GlobalGuard.Deactivate();
        OnClosed?.Invoke(_profileInfo);
    }

    public void OnPressBackKeyMethod() => EventSystemUtility.ClickIfUsable(_editCancelButton);

    protected override void OnWake()
    {
        _frame.SetCanvasOverride(false);
        _nameInputField.MaxLength = MasterInt("PLAYER_NAME_MAX");
        _messageInputField.MaxLength = SelfMessageLength;
        _nameInputField.Ended.Add(OnNameEdited);
        _nameInputField.Changed.Add(OnNameChanged);
        _messageInputField.Ended.Add(OnMessageEdited);
        // Coming back runs the whole of Open, which redraws every control from the working copy.
        _selectLabelView.OnClosed = Open;
        _selectFrameView.OnClosed = Open;
        _selectLabelButton.WhenClicked(() => OpenSelection(_selectLabelView.Open), autoGuard: true);
        _selectFrameButton.WhenClicked(() => OpenSelection(_selectFrameView.Open), autoGuard: true);
        _editCancelButton.WhenClicked(OnCancel, autoGuard: true);
        _editDecideButton.WhenClicked(Decide, autoGuard: true);
    }

    private static int MasterInt(string id) => MasterManager.CommonIntInfoMaster.GetValue(id);

    private void OnNameChanged(string text)
    {
        if (text.TrimStart() != text)
        {
            // Leading spaces vanish while typing, so "  Ann" becomes "Ann". Setting silently keeps
            // this handler from calling itself.
            _nameInputField.SetSilently(text.TrimStart());
        }
    }

    private void OnNameEdited(string text)
    {
        var name = text.CutAtCharacter(MasterInt("PLAYER_NAME_MAX"));
        // A name with nothing visible in it falls back to the last saved one, so clearing the
        // field does not save an empty name.
        SetName(name.IsInvisible() ? _originalProfileInfo.PlayerName : name);
    }

    /// <summary>
    /// A text that shows nothing visible within PLAYER_SELF_MESSAGE_MAX falls back to the last
    /// saved message. Otherwise up to SelfMessageLength characters are kept, so 25 would become 20.
    /// </summary>
    private void OnMessageEdited(string text) => SetMessage(
        text.CutAtCharacter(MasterInt("PLAYER_SELF_MESSAGE_MAX")).IsInvisible() ? _originalProfileInfo.SelfMessage : text.CutAtCharacter(SelfMessageLength));

    /// <summary>
    /// Field and working copy change together, so that what is shown is also what gets saved.
    /// </summary>
    private void SetName(string name) => _nameInputField.SetSilently(_profileInfo.PlayerName = name);

    private void SetMessage(string message) => _messageInputField.SetSilently(_profileInfo.SelfMessage = message);

    private void EndTyping()
    {
        _nameInputField.EndEditing();
        _messageInputField.EndEditing();
    }

    private void OpenSelection(Action<ProfileInfo> open)
    {
        EndTyping();
        // Passes the working copy itself, not a clone, after typing has ended and its text has
        // been taken over.
        open(_profileInfo);
        Object.SetActive(false);
    }

    private async Task FadeInAsync()
    {
        // Stays transparent until the layout is done, then appears in one step.
        _canvasGroup.Alpha = 0;
        await Wait.Until(() => _layoutGroupRefresher.IsDone, DestroyToken);
        _canvasGroup.Alpha = 1;
    }
}
