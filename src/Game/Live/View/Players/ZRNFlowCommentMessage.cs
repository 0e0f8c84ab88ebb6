/*
 * Moves a player's message and name to the left by speed times frame time at every late update,
 * until the object destroys itself; the setters only fill the two texts, and the one that takes an
 * id looks its message up first.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>A comment that flows across the area above it and goes when it has left it.</summary>
public sealed partial class ZRNFlowCommentMessage : Component
{
    [FromScene] private UITextPro _messageText;
    [FromScene] private UITextPro _playerNameText;
    [FromScene(Optional = true)] private int _speedPerSec = 300;

    public void SetMessage(string message, string playerName)
    {
        _messageText.Text = RichText.Literal(message);
        _playerNameText.Text = RichText.Literal(playerName);
    }

    public void SetMessageById(string messageTextId, string playerName) => SetMessage(MasterManager.GetText(messageTextId), playerName);

    protected override void OnLateUpdate()
    {
        Rect.AnchoredPosition -= new Vector2(_speedPerSec * GameTime.Delta, 0);
        // A comment 200 wide in an area 1000 wide goes once X is more than 1200 from 0, on either
        // side.
        if (Rect.Parent is RectTransform area && Math.Abs(Rect.AnchoredPosition.X) > Rect.Width + area.Width)
        {
            Object.Destroy();
        }
    }
}
