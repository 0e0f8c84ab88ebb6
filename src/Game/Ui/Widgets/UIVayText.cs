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

    /// <summary>What stands below the first line, and makes room for the others.</summary>
    [FromScene(Optional = true)] private RectTransform? _below;
    private readonly List<RichText> _texts = [];
    private readonly List<SceneObject> _cursors = [];
    private readonly List<float> _y = [];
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
        if (timeFlg && _fullBuffer.Length > 0)
        {
            _interval = 1f / _fullBuffer.Length;
        }

        TypeAll(LayOut(), _typing.Token).Forget(Object.Path);
    }

    protected override void OnFirstFrame()
    {
        if (!string.IsNullOrWhiteSpace(_textId))
        {
            SetTextById(_textId);
        }

        _cursor.Transform.LocalScale = new Vector3(Rect.SizeDelta.Y / _cursor.Rect.SizeDelta.Y);
        _cursor.SetActive(false);
        _richText.Text = "";
        if (_autoStart)
        {
            Go();
        }
    }

    protected override void OnDestroy() => _typing?.Dispose();

    /// <summary>Breaks the text as the first line's box would, and has a text and a cursor ready for each line.</summary>
    private List<string> LayOut()
    {
        _richText.Text = _fullBuffer;
        var lines = new List<string>();
        foreach (var line in _richText.Lines)
        {
            lines.Add(_fullBuffer.Substring(line.First, Math.Min(line.Count, _fullBuffer.Length - line.First)));
        }

        _richText.Text = "";
        var step = Rect.SizeDelta.Y + _richText.LineSpacing;
        for (var i = 0; i < lines.Count; i++)
        {
            if (i == _texts.Count)
            {
                _texts.Add(i == 0 ? _richText : Below(_richText.Object, step * i).Get<RichText>()!);
                _cursors.Add(i == 0 ? _cursor : Below(_cursor, step * i));
                _y.Add(-step * i);
            }
        }

        MakeRoom(step * (lines.Count - 1));

        // Lines of an earlier, longer text stay for the next one, empty.
        _texts.ForEach(static text => text.Text = "");
        _cursors.ForEach(static cursor => cursor.SetActive(false));
        return lines;

        static SceneObject Below(SceneObject original, float distance)
        {
            var copy = original.Copy(original.Transform.Parent);
            copy.Transform.LocalPosition = original.Transform.LocalPosition - new Vector3(0, distance, 0);
            copy.SetActive(true);
            return copy;
        }
    }

    /// <summary>The first line gives way upwards by half of it, so that the whole keeps its middle.</summary>
    private void MakeRoom(float height)
    {
        if (_below != null)
        {
            var change = new Vector2(0, (height - _room) / 2);
            Rect.AnchoredPosition += change;
            _below.AnchoredPosition -= change;
            _room = height;
        }
    }

    private async Task TypeAll(List<string> lines, CancellationToken token)
    {
        await Task.WhenAll(lines.Select((line, i) => TypeLine(line, _texts[i], _cursors[i], _y[i], token)));
        _next.ForEach(static mark => mark.SetActive(true));
    }

    private async Task TypeLine(string line, RichText text, SceneObject cursor, float y, CancellationToken token)
    {
        var offset = Offset(line, text);
        await Wait.Seconds(_startDelay, token);
        cursor.SetActive(line.Length > 1 && line[0] != '\n');
        var due = GameTime.Now;
        for (var typed = 1; typed <= line.Length; typed++)
        {
            // Letters that are due within one frame come together: a wait for each would make long texts as slow as the frames.
            due += _interval;
            if (due > GameTime.Now)
            {
                cursor.Transform.LocalPosition = new Vector3(text.PreferredWidth + offset, y, 0);
                await Wait.Seconds(due - GameTime.Now, token);
            }

            text.Text = line[..typed];
        }

        cursor.SetActive(false);
    }

    private float Offset(string line, RichText text)
    {
        if (_position == Position.Left)
        {
            return 0;
        }

        text.Text = line;
        var room = Rect.SizeDelta.X - text.PreferredWidth;
        text.Text = "";
        var offset = _position == Position.Right ? room : room / 2;
        text.Rect.OffsetMin = text.Rect.OffsetMin with { X = offset };
        text.Rect.OffsetMax = text.Rect.OffsetMax with { X = _position == Position.Right ? 0 : offset };
        return offset;
    }
}
