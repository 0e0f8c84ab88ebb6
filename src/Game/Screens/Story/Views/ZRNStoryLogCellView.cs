/*
 * Fills one row of the log with an entry's icon, talker name and text. Set derives from the
 * monologue and choice flags which parts are visible, and hides parts through their alpha. It
 * assigns each part whatever the entry is, so a cell can be filled again without keeping traces of
 * the last one.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>One entry of the story log.</summary>
public sealed class ZRNStoryLogCellView : ListScrollerCellView
{
    [FromScene] private AlphaGroup _heroIconCanvasGroup;
    [FromScene] private UIImage _heroIconImage;
    [FromScene] private AlphaGroup _talkerNameCanvasGroup;
    [FromScene] private UITextPro _talkerNameText;
    [FromScene] private AlphaGroup _textBaseCanvasGroup;
    [FromScene] private UITextPro _messageText;
    [FromScene] private Color _messageTextColor;
    [FromScene] private Color _choiceTextColor;

    private float _topBelowTalker;

    public void Set(ZRNStoryLogWindow.LogData log, ZRNStoryTextManager textManager)
    {
        var isSpeech = !log.isMonologue && !log.isChoice;
        _heroIconCanvasGroup.Alpha = isSpeech && log.heroId != 0 ? 1 : 0;
        _heroIconImage.Sprite = null;
        _heroIconImage.LoadImage($"TEX_Story_HeroIcon_{log.heroId:00}_00");
        var hasTalker = isSpeech && log.talkerNameTextId.Length > 0;
        _talkerNameCanvasGroup.Alpha = hasTalker ? 1 : 0;
        _talkerNameText.TextId = log.talkerNameTextId;
        _textBaseCanvasGroup.Alpha = isSpeech ? 1 : 0;
        _messageText.Text = textManager.GetTextWithPlayerName(log.textId);
        _messageText.Color = log.isChoice ? _choiceTextColor : _messageTextColor;

        // With nobody's name above it, the text stands in the middle of its row.
        var place = _messageText.Rect;
        // With OffsetMin.Y at 10 and no talker, OffsetMax.Y becomes -10, an equal inset at both
        // edges.
        place.OffsetMax = place.OffsetMax with { Y = hasTalker ? _topBelowTalker : -place.OffsetMin.Y };
    }

    /// <summary>
    /// Set overwrites this offset, so the layout's own value has to be read before the first call.
    /// </summary>
    protected override void OnWake() => _topBelowTalker = _messageText.Rect.OffsetMax.Y;
}
