/*
 * Opens one of several tip windows once its content is in place. SetWindow closes the present
 * window, picks the next by picture and size, sets its text and hands over to SetTips, which fills
 * in the picture and opens it. SetTips also raises the flag behind IsLoaTexture and lowers it
 * after the window is open.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Shows one tip at a time, in a window of its size, with or without a picture.</summary>
public sealed partial class TipsDialogPresenter : Component
{
    [FromScene] private TipsDialogView[] _imageDialogViews = [];
    [FromScene] private TipsDialogView[] _textDialogViews = [];
    private TipsDialogView? _curentDialog;
    private bool isLoading;

    public enum DialogType
    {
        Small = 1,
        Medium,
        Large,
    }

    public bool IsLoaTexture() => isLoading;

    public async Task SetWindow(int type, string text, string imagePath, Sprite? imageAsset)
    {
        _curentDialog?.ActiveDialog(false);
        isLoading = false;
        await Wait.Frame(DestroyToken);
        var views = string.IsNullOrEmpty(imagePath) ? _textDialogViews : _imageDialogViews;
        // Large takes place 2, Medium place 1, and any other number, such as 1 or 7, place 0. The
        // chosen array must be long enough for that.
        _curentDialog = views[(DialogType)type switch { DialogType.Large => 2, DialogType.Medium => 1, _ => 0 }];
        await Wait.Frame(DestroyToken);
        _curentDialog.SetText(text);
        await SetTips(imagePath, imageAsset);
    }

    public async Task SetTips(string path, Sprite? imageAsset)
    {
        isLoading = true;
        // An empty path leaves the picture untouched and skips the wait, so the window opens at
        // once.
        if (!string.IsNullOrEmpty(path))
        {
            _curentDialog?.SetTipsImage(imageAsset);
            await Wait.Frame(DestroyToken);
        }

        _curentDialog?.ActiveDialog(true);
        isLoading = false;
    }

    public void CloseWindow() => _curentDialog?.ActiveDialog(false);
}

/// <summary>One window for a tip.</summary>
public sealed partial class TipsDialogView : Component
{
    [FromScene] private SceneObject _dialog;
    [FromScene] private RichText _text;
    [FromScene(Optional = true)] private Image? _tipsImage;

    public void ActiveDialog(bool isShow) => _dialog.SetActive(isShow);

    public void SetText(string text) => _text.Text = text;

    public void SetTipsImage(Sprite? sprite)
    {
        // The picture is optional, so a window without one ignores the call.
        if (_tipsImage != null)
        {
            _tipsImage.Sprite = sprite;
        }
    }
}
