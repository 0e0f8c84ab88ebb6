using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Types a text letter by letter, all its lines at once, each with a cursor.</summary>
public partial class UIVayText : Component
{
    [FromScene(Optional = true)] private string _textId = "";
    [FromScene(Optional = true)] private bool _autoStart;
    [FromScene(Optional = true)] private Position _position;
    [FromScene(Optional = true)] private float _interval = 0.05f;
    [FromScene(Optional = true)] private float _startDelay;
    [FromScene] private RichText _richText;
    [FromScene] private SceneObject _cursor;
    [FromScene(Optional = true)] private List<SceneObject> _next = [];

    /// <summary>What stands below the text, and makes room for its further lines.</summary>
    [FromScene(Optional = true)] private RectTransform? _below;
    private readonly List<SceneObject> _cursors = [];
    private float _room;
    private string _fullBuffer = "";
    private CancellationTokenSource? _typing;

    public enum Position
    {
        Left,
        Center,
        Right,
    }

    public virtual void SetTextById(string id)
    {
        _textId = id;
        _fullBuffer = MasterManager.GetText(id);
    }

    public virtual void SetTextDirect(string text)
    {
        _fullBuffer = text;
        _textId = "";
    }

    /// <summary>Types the text; with <paramref name="timeFlg"/> the whole of it takes about a second. Typing that still runs is given up.</summary>
    public void Go(bool timeFlg = false)
    {
        _typing?.Cancel();
        _typing = CancellationTokenSource.CreateLinkedTokenSource(DestroyToken);
        _next.ForEach(static mark => mark.SetActive(false));
        LayOut();
        if (timeFlg && _richText.CharacterCount > 0)
        {
            _interval = 1f / _richText.CharacterCount;
        }

        TypeAll(_typing.Token).Forget(Object.Path);
    }

    protected override void OnWake()
    {
        _cursor.Transform.LocalScale = new Vector3(Rect.SizeDelta.Y / _cursor.Rect.SizeDelta.Y);
        _cursor.SetActive(false);
        _richText.Text = "";
        _richText.Align = _position switch { Position.Left => TextAlign.Left, Position.Center => TextAlign.Center, _ => TextAlign.Right };
    }

    protected override void OnFirstFrame()
    {
        if (!string.IsNullOrWhiteSpace(_textId))
        {
            SetTextById(_textId);
        }

        if (_autoStart)
        {
            Go();
        }
    }

    protected override void OnDestroy() => _typing?.Dispose();

    /// <summary>The whole text stands in its place from the start, unseen, so that tags and joined signs stay whole.</summary>
    private void LayOut()
    {
        _richText.Text = _fullBuffer;
        for (var i = 0; i < _richText.CharacterCount; i++)
        {
            _richText.SetCharacterAlpha(i, 0);
        }

        while (_cursors.Count < _richText.Lines.Length)
        {
            _cursors.Add(_cursors.Count == 0 ? _cursor : _cursor.Copy(_cursor.Transform.Parent));
        }

        _cursors.ForEach(static cursor => cursor.SetActive(false));
        MakeRoom(Math.Max(0, _richText.PreferredHeight - Rect.SizeDelta.Y), _richText.Lines[^1].Top);
    }

    /// <summary>Further lines stand below the first one, unless something gives way: then the whole keeps its middle.</summary>
    private void MakeRoom(float height, float room)
    {
        var above = _below == null ? 0 : height / 2;
        _richText.Rect.OffsetMin = _richText.Rect.OffsetMin with { Y = above - height };
        _richText.Rect.OffsetMax = _richText.Rect.OffsetMax with { Y = above };
        if (_below != null)
        {
            _below.AnchoredPosition -= new Vector2(0, (room - _room) / 2);
            _room = room;
        }
    }

    private async Task TypeAll(CancellationToken token)
    {
        await Task.WhenAll(_richText.Lines.ToArray().Select((line, i) => TypeLine(line, _cursors[i], token)));
        _richText.ResetCharacterAlphas();
        _next.ForEach(static mark => mark.SetActive(true));
    }

    private async Task TypeLine(TextLine line, SceneObject cursor, CancellationToken token)
    {
        await Wait.Seconds(_startDelay, token);
        cursor.SetActive(line.Count > 1);
        var due = GameTime.Now;
        for (var next = line.First; next < line.First + line.Count; next++)
        {
            // Letters that are due within one frame come together: a wait for each would make long texts as slow as the frames.
            due += _interval;
            if (due > GameTime.Now)
            {
                var middle = line.Baseline - line.Top - line.Height / 2;
                cursor.Transform.Position = _richText.Rect.ToWorldPoint(new Vector3(_richText.PlaceOf(next) + new Vector2(0, middle), 0));
                await Wait.Seconds(due - GameTime.Now, token);
            }

            _richText.SetCharacterAlpha(next, 1);
        }

        cursor.SetActive(false);
    }
}
