/*
 * Shows the part that posts and replies share and measures how high it will be. Measure returns
 * heights that the caller keeps, and Show later takes the text height back instead of measuring
 * again. The avatar comes separately: Show hides the old picture and stores the Look, and
 * SetAvatar puts the texture in. Refresh redoes only the passed time and the follow icon.
 */
using PBCommonAvatar;
using Tempolane.Engine;
using Vay.Tweet;

namespace Vay;

/// <summary>What posts and replies have in common: the author's avatar and name, the time and the text.</summary>
public sealed partial class TimelineMessageView : Component, IItemWithAvatar
{
    /// <summary>Far above what a player can write; it bounds the work for a text from a faulty server.</summary>
    private const int LongestShownMessage = 1000;
    private const float BottomPadding = 18;

    [FromScene] private UIButton _playerIconButton;
    [FromScene] private RawImage _playerAvatarImage;
    [FromScene] private SceneObject _playerPlusObject;
    [FromScene] private RichText _playerNameText;
    [FromScene] private RichText _messageText;
    [FromScene] private RichText _timestampText;
    [FromScene] private float _textTop = 62;
    [FromScene] private float _minHeight = 152;

    private long _playerId;
    private long _tweetTimestamp;
    private int _uniqueId;

    public AvatarInfo Look { get; private set; } = new();
    public Action<long>? OnRequestProfileCard { get; set; }

    /// <summary>A player's text in a form that is never read as markup.</summary>
    public static string Literal(string message) => RichText.Literal(message.CutAtCharacter(LongestShownMessage));

    /// <summary>
    /// With the default sizes, a text measured at 99.2 gives 100 + 2 = 102 and a total of 62 + 102
    /// + 18 = 182. A short text of 20.3 gives 23 and a sum of 103, so the minimum of 152 applies.
    /// The text is written into this view's own label, so a view on display needs Show afterwards.
    /// </summary>
    public (float Text, float Total) Measure(string text)
    {
        _messageText.Text = text;
        var height = MathF.Ceiling(_messageText.Measure(_messageText.Rect.Width).Y) + 2;
        return (height, MathF.Max(_minHeight, _textTop + height + BottomPadding));
    }

    /// <summary>
    /// The fields are stored first because Refresh reads the player id and the timestamp. A missing
    /// look becomes an empty one, so Look is not null.
    /// </summary>
    public void Show(int uniqueId, long playerId, string playerName, AvatarInfo? look, long timestamp, string text, float textHeight)
    {
        (_uniqueId, _playerId, _tweetTimestamp, Look) = (uniqueId, playerId, timestamp, look ?? new());
        _playerNameText.Text = playerName;
        _messageText.Text = text;
        _messageText.Rect.Height = textHeight;
        // A view is used again for other messages, and the former author's picture must not appear
        // beside the new name.
        _playerAvatarImage.Enabled = false;
        Refresh();
    }

    public void Refresh()
    {
        RefreshTimestamp();
        RefreshPlayerFollowPlusIcon();
    }

    public void RefreshTimestamp() => _timestampText.Text = SocialControls.PassedTime(_tweetTimestamp);

    /// <summary>
    /// The plus appears only for other players whom the player does not follow yet.
    /// </summary>
    public void RefreshPlayerFollowPlusIcon() => _playerPlusObject.SetActive(_playerId != PlayerController.PlayerId && !PlayerController.Player.PlayerInfoUseCase.IsFollow(_playerId));

    public bool IsAvatarInside(RectTransform viewport) => _playerIconButton.Rect.IsVisibleInsideRect(viewport);

    public int GetUniqueId() => _uniqueId;

    public void SetAvatar(Texture? texture) => (_playerAvatarImage.Texture, _playerAvatarImage.Enabled) = (texture, true);

    /// <summary>
    /// The id is read at the click, so one handler stays right when the view changes its message.
    /// </summary>
    protected override void OnWake() => _playerIconButton.WhenClicked(() => OnRequestProfileCard?.Invoke(_playerId));
}
