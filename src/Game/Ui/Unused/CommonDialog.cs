/*
 * Holds the scene's references to the parts of two dialogs: an animator, a title, a message and
 * three buttons with captions. Both classes are plain sets of fields without methods.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Names the parts of a message dialog that its animations move.</summary>
public sealed class CommonDialog : Component
{
    /// <summary>
    /// Stays true unless the scene gives another value.
    /// </summary>
    [FromScene(Optional = true)] private bool _autoDestroyOnClosed = true;
    [FromScene(Optional = true)] private Animator? _animator;
    [FromScene(Optional = true)] private UIImage? _bg;
    [FromScene(Optional = true)] private UITextPro? _titleText;
    [FromScene(Optional = true)] private UITextPro? _messageText;
    /// <summary>
    /// Button and caption belong together by number, but each is nullable on its own: finding a
    /// button does not prove that its caption is there.
    /// </summary>
    [FromScene(Optional = true)] private UIButton? _button0;
    [FromScene(Optional = true)] private UITextPro? _button0CaptionText;
    [FromScene(Optional = true)] private UIButton? _button1;
    [FromScene(Optional = true)] private UITextPro? _button1CaptionText;
    [FromScene(Optional = true)] private UIButton? _button2;
    [FromScene(Optional = true)] private UITextPro? _button2CaptionText;
}

/// <summary>The same for an error dialog.</summary>
public sealed class CommonDialogError : Component
{
    /// <summary>
    /// Texts are RichText here, not UITextPro, and there is neither a background nor a flag for
    /// closing.
    /// </summary>
    [FromScene(Optional = true)] private Animator? _animator;
    [FromScene(Optional = true)] private RichText? _titleText;
    [FromScene(Optional = true)] private RichText? _messageText;
    [FromScene(Optional = true)] private UIButton? _button0;
    [FromScene(Optional = true)] private RichText? _button0CaptionText;
    [FromScene(Optional = true)] private UIButton? _button1;
    [FromScene(Optional = true)] private RichText? _button1CaptionText;
    [FromScene(Optional = true)] private UIButton? _button2;
    [FromScene(Optional = true)] private RichText? _button2CaptionText;
}
