/*
 * Collects a message and its tags into a request and passes it to OnPostMessage, together with the
 * mode and the list row given to Open. Init must run before Open, because it records the full
 * dialog height. Sending leaves the panel open; the owner calls Cancel once the server has
 * accepted the post.
 */
using PBAApiTweet;
using Tempolane.Engine;

namespace Vay;

/// <summary>The panel in which a post or a reply is written.</summary>
public sealed partial class ZRNTimelineNewPostView : BackKeyPanel
{
    private const string TextIdDecideButtonLabelNewPost = "TXT_UI@Timeline_Tweet";
    private const string TextIdDecideButtonLabelReply = "TXT_UI@Timeline_ToComment";

    [FromScene] private RectTransform _dialogRectTransform;
    [FromScene] private UITextPro _titleText;
    [FromScene] private TextField _inputField;
    [FromScene] private UIButton _decideButton;
    [FromScene] private UIButton _cancelButton;
    [FromScene] private ZRNTimelineNewPostHashTags _hashTags;

    private Mode _mode;
    private int _cellDataIndex = -1;
    private string _tweetId = "";
    private float _heightAllWithTag;

    public enum Mode { NewPost, Reply }

    public Action<Mode, int, PBAApiTweetReq>? OnPostMessage { get; set; }

    public void Init()
    {
        _decideButton.WhenClicked(Send);
        _cancelButton.WhenClicked(Cancel);
        _inputField.Changed.Add(OnTextChanged);
        // When editing ends, the text is cut to the limit first and then goes through the same
        // cleanup as a change.
        _inputField.Ended.Add(text => OnTextChanged(text.CutAtCharacter(MasterManager.CommonIntInfoMaster.GetValue("TWEET_CHARA_MAX"))));
        // Taken before Open first alters the height, so later openings start from the full size
        // and don't shrink further.
        _heightAllWithTag = _dialogRectTransform.Height;
        Cancel();
    }

    public void Open(Mode mode, bool withTags, int cellDataIndex, string tweetId)
    {
        (_mode, _cellDataIndex, _tweetId) = (mode, cellDataIndex, tweetId);
        _inputField.MaxLength = MasterManager.CommonIntInfoMaster.GetValue("TWEET_CHARA_MAX");
        _hashTags.Object.SetActive(withTags);
        // A reply gives up the room of the tags: 600 with tags 120 high becomes 480.
        _dialogRectTransform.Height = _heightAllWithTag - (mode == Mode.Reply ? _hashTags.Height : 0);
        Object.SetActive(true);
        _titleText.TextId = mode == Mode.Reply ? "TXT_UI@Timeline_WriteReply" : "TXT_UI@Timeline_Write";
        _decideButton.SetButtonTextById(mode == Mode.Reply ? TextIdDecideButtonLabelReply : TextIdDecideButtonLabelNewPost);
        _inputField.BeginEditing();
    }

    /// <summary>
    /// Forgets the target but keeps the text and toggles; Cancel clears those too.
    /// </summary>
    public void Close()
    {
        (_cellDataIndex, _tweetId) = (-1, "");
        Object.SetActive(false);
    }

    public void OnAcceptedPostMessage()
    {
        // Going through OnTextChanged also disables the decide button.
        OnTextChanged("");
        _hashTags.ResetToggles();
    }

    /// <summary>Closes the panel and empties it.</summary>
    public void Cancel()
    {
        Close();
        OnAcceptedPostMessage();
    }

    public override void OnPressBackKey() => EventSystemUtility.ClickIfUsable(_cancelButton);

    private void OnTextChanged(string text)
    {
        // Line breaks are removed, so "a\nb" becomes "ab", and a text of nothing but line breaks
        // leaves the button disabled.
        var line = text.Replace("\n", "", StringComparison.Ordinal).Replace("\r", "", StringComparison.Ordinal);
        if (line != _inputField.Text)
        {
            _inputField.SetSilently(line);
        }

        _decideButton.Interactable = line != "";
    }

    private void Send()
    {
        _inputField.EndEditing();
        var request = new PBAApiTweetReq { TweetId = _tweetId, Message = _inputField.Text };
        // Tags hidden by Open add nothing to the request.
        if (_hashTags.Object.ActiveSelf)
        {
            _hashTags.AddHashTagsToRequestList(request.HashTagNoList);
        }

        OnPostMessage?.Invoke(_mode, _cellDataIndex, request);
    }
}
