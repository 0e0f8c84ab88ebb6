/*
 * Routes texts to a rich text and announces them: a text given directly or by id ends in the Text
 * setter, which writes first and notifies after, so subscribers already read the new text. Writing
 * through the RichText property itself skips the notification.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Gives the rich text beside it a text id, and tells when its text was set.</summary>
public partial class UITextPro : Component
{
    private readonly Subject<Unit> _onTextChangedSubject = new();

    [FromScene(Optional = true)] private string _textId = "";
    [FromScene(Optional = true)] private RichText? _richText;

    public RichText RichText => _richText ??= Get<RichText>()!;

    public string Text
    {
        get => RichText.Text;
        set
        {
            RichText.Text = value;
            _onTextChangedSubject.OnNext(Unit.Default);
        }
    }

    public Color Color { get => RichText.Color; set => RichText.Color = value; }

    public string TextId
    {
        get => _textId;
        set
        {
            _textId = value;
            SetTextById(value);
        }
    }

    public Observable<Unit> OnTextChangedObservable() => _onTextChangedSubject;

    protected internal virtual void SetTextById(string id) => Text = MasterManager.GetText(id);

    protected override void OnFirstFrame()
    {
        if (_textId.Length > 0)
        {
            // An id that is set by now replaces a text that was written directly before the first
            // frame.
            SetTextById(_textId);
        }
    }

    /// <summary>
    /// Completing the subject ends the subscriptions that other objects still hold.
    /// </summary>
    protected override void OnDestroy() => _onTextChangedSubject.OnCompleted();
}
