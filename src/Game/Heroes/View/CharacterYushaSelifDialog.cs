using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>A hero's speech bubble: types a text in lines of ten characters, two at a time, and hides itself.</summary>
public sealed class CharacterYushaSelifDialog : Component
{
    private const int LineLength = 10;

    [FromScene(Optional = true)] private UITextPro? _nameUiText;
    [FromScene] private UITextPro _messageText;
    [FromScene] private Canvas _canvas;
    [FromScene] private SceneObject _window;

    // All four are milliseconds.
    [FromScene(Optional = true)] private int _textSpeed = 100;
    [FromScene(Optional = true)] private int _newLineDelay = 200;
    [FromScene(Optional = true)] private int _autoTextFadeTime = 1000;
    [FromScene(Optional = true)] private int _autoTextFadeTimePerCharacter = 100;
    private CancellationTokenSource _cancellationTokenSource = new();
    private Camera? _camera;

    public Camera? Camera { get => _camera; set => _camera = value; }

    private RichText Message => _messageText.RichText;

    public void SetWorldCamera()
    {
        Message.VisibleCharacters = 0;
        _canvas.Camera = _camera;
    }

    /// <param name="x">Where the window stands, from the middle of the picture.</param>
    /// <param name="y">The same upwards.</param>
    /// <param name="text">A text id.</param>
    /// <param name="textDuration">Milliseconds that the whole text stays; 0 to go by its length.</param>
    public void StartDialogAnim(int x, int y, string text, int textDuration)
    {
        _cancellationTokenSource.Cancel();
        _cancellationTokenSource = new CancellationTokenSource();

        // Off for a moment: a canvas takes its size and place from the camera when it is switched on.
        Object.SetActive(false);
        Transform.SetParent(null, keepWorldPlace: false);
        (Transform.LocalScale, Transform.LocalPosition) = (Vector3.One, Vector3.Zero);
        _window.Rect.AnchoredPosition = new Vector2(x, y);

        // Not by the label's TextId: its first frame would put the whole text back in place of the cut lines.
        var lines = CutIntoLines(MasterManager.GetText(text));
        Object.SetActive(lines.Count > 0);
        if (lines.Count > 0)
        {
            TypeAsync(lines, textDuration, _cancellationTokenSource.Token).Forget("Typing a speech bubble");
        }
    }

    public void Release()
    {
        _cancellationTokenSource.Cancel();
        Object.Destroy();
    }

    /// <summary>A line ends after ten characters or at a line break, which a table may write as a br mark.</summary>
    internal static List<string> CutIntoLines(string text) =>
        [.. text.Split(["\n", "\r", "<br>"], StringSplitOptions.None).SelectMany(line => line.Chunk(LineLength)).Select(letters => new string(letters))];

    // The picture of the view follows the window.
    protected override void OnLateUpdate() => _canvas.Fit();

    protected override void OnDestroy() => _cancellationTokenSource.Cancel();

    private async Task TypeAsync(List<string> lines, int textDuration, CancellationToken token)
    {
        _messageText.Text = string.Join('\n', lines.Take(2));
        for (var line = 0; line < lines.Count; line++)
        {
            var before = line == 0 ? 0 : lines[line - 1].Length;
            for (var typed = 1; typed <= lines[line].Length + 1; typed++)
            {
                Message.VisibleCharacters = before + typed;
                await Wait.Milliseconds(_textSpeed, token);
            }

            if (line > 0 && line + 1 < lines.Count)
            {
                await Wait.Milliseconds(_newLineDelay, token);
                _messageText.Text = $"{lines[line]}\n{lines[line + 1]}";
            }
        }

        await Wait.Milliseconds(textDuration != 0 ? textDuration : _autoTextFadeTime + _messageText.Text.Length * _autoTextFadeTimePerCharacter, token);
        Object.SetActive(false);
    }
}
