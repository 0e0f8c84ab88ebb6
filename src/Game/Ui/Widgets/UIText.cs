using Tempolane.Engine;

namespace Vay;

/// <summary>A plain text that shows what a text id stands for, fetched once per id.</summary>
public partial class UIText : RichText
{
    [FromScene(Optional = true)] private string _textId = "";

    /// <summary>Fetches the id's text by itself on the first frame.</summary>
    [FromScene(Optional = true)] private bool _autoSetText;

    public bool AlreadyGetText { get; set; }

    public string TextId
    {
        get => _textId;
        set
        {
            AlreadyGetText = false;
            _textId = value;
            SetTextById(value);
        }
    }

    protected internal virtual void SetTextById(string id)
    {
        if (!AlreadyGetText)
        {
            Text = MasterManager.GetText(id);
            AlreadyGetText = true;
        }
    }

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        if (_autoSetText && _textId.Length > 0)
        {
            SetTextById(_textId);
        }
    }
}
