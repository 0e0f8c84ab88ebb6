using System.Globalization;
using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Shows the chart's timed pictures, or its one movie, on the stage's screen canvas.</summary>
public sealed partial class LiveScreenPresenter : Component
{
    /// <summary>For each dimming setting: the share of the brightness that the author decides, and the rest.</summary>
    private static readonly (float Authored, float Fixed)[] Dimmings =
        [(0.20000005f, 0.79999995f), (0.3f, 0.7f), (0.55f, 0.45f), (0.70000005f, 0.29999998f), (0.85f, 0.14999999f), (1, 0)];

    [FromScene] private Transition _transition;
    [FromScene] private TransitionUI _transitionUI;
    [FromScene] private LiveScreenTransitionView _view;

    private List<LiveScreenTransitionModel> _modelList = [];
    private int _index;
    private float saveTime;
    private bool _isImageFirstOnly;
    private bool _areSpritesLoaded;

    /// <summary>The screen's size in pixels when the presenter woke: the canvas keeps it.</summary>
    public Vector2 OriginalScreenSize { get; private set; }

    /// <summary>A picture that failed to load counts as loaded.</summary>
    public bool IsLoadImage => _modelList.Count == 0 || _areSpritesLoaded;

    /// <summary>What the pictures or the movie take of the screen's width and height: a window of another shape than theirs has empty borders.</summary>
    public Vector2 PictureShare { get; private set; } = Vector2.One;

    public bool HasContent => _isImageFirstOnly || _videoClip != null;

    /// <summary>The canvas changes from frame to frame.</summary>
    public bool IsMoving => _transition.IsRunning || _videoClip != null;

    /// <summary>Grows whenever another picture is put up.</summary>
    public int Changes { get; private set; }

    public void SetModelList(List<LiveScreenTransitionModel> modelList) => (_modelList, _index, _areSpritesLoaded) = (modelList, 0, false);

    public async Task GetPatternTexture()
    {
        foreach (var model in _modelList.Where(model => model.TransitionType != 0))
        {
            model.PatternTexture = await Load<Texture>(model.TransitionType.ToString(CultureInfo.InvariantCulture));
            FrameDrawing.Prepare(model.PatternTexture);
        }
    }

    public async Task GetSprites()
    {
        foreach (var model in _modelList.Where(model => model.ImagePass.Length > 0))
        {
            model.Sprite = await Load<Sprite>(model.ImagePass);
        }

        _areSpritesLoaded = true;
        InitView();
    }

    /// <summary>Nobody plays, so no notes need a dark stage.</summary>
    public bool IsOnlyWatched { get; set; }

    /// <summary>Joins an entry's brightness with the player's dimming setting.</summary>
    public float GetLuminance(float authored)
    {
        if (IsOnlyWatched)
        {
            return authored;
        }

        var mode = ConfigDataModel.Get().BlackMode;
        return mode >= 0 && mode < Dimmings.Length ? authored * Dimmings[mode].Authored + Dimmings[mode].Fixed : 0;
    }

    public void TimeCheck(float second)
    {
        if (_modelList.Count > 0 && _index >= _modelList.Count - 1)
        {
            return;
        }

        CheckMovie(second);
        CheckNextImage(second);
    }

    /// <summary>The step for a time that may also run backwards.</summary>
    public void ChartBuilderTimeCheck(float second)
    {
        if (second <= 0 || second < saveTime)
        {
            var later = _modelList.FindIndex(model => model.StartViewTime > second);
            _index = second <= 0 ? 0 : Math.Max(0, (later < 0 ? _modelList.Count : later) - 1);
            InitView();
        }

        saveTime = second;
        CheckNextImage(second);
    }

    public void FadeTransition(int transitionType) => (transitionType == 0 ? DefalutFade() : Fade()).Forget("A change of the stage's picture");

    public void InitView()
    {
        if (_modelList.Count == 0)
        {
            return;
        }

        var model = _modelList[_index];
        InitSize();
        _view.SetFrongtImage(model.Sprite);
        _view.SetBackImage(model.Sprite);
        _view.SetFrontLuminance(GetLuminance(model.Luminance));
        _view.SetBackLuminance(GetLuminance(model.Luminance));
        Changes++;
    }

    protected override void OnWake() => OriginalScreenSize = Canvas.ScreenSize;

    /// <summary>All pictures are drawn at the size of the first.</summary>
    private void InitSize()
    {
        if (_isImageFirstOnly || (_modelList[_index].Sprite ?? _modelList.Find(model => model.Sprite != null)?.Sprite) is not { } sprite)
        {
            return;
        }

        var size = sprite.Size * ScaleFor(sprite.Size);
        _view.SetFrongtImageSize(size);
        _view.SetBackImageSize(size);
        PictureShare = Vector2.Min(size / OriginalScreenSize, Vector2.One);
        _isImageFirstOnly = true;
    }

    private float ScaleFor(Vector2 size)
    {
        var screen = OriginalScreenSize;
        return screen.X - screen.Y < size.X - size.Y ? screen.X / size.X : screen.Y / size.Y;
    }

    private void CheckNextImage(float second)
    {
        if (_index < _modelList.Count - 1 && second >= _modelList[_index + 1].StartViewTime)
        {
            FadeTransition(_modelList[_index + 1].TransitionType);
        }
    }

    private Task Fade()
    {
        if (Advance() is not { } model)
        {
            return Task.CompletedTask;
        }

        if (_index > 0 && model.PatternTexture == null)
        {
            Log.Error($"Null PatternTexture Index::{_index}");
        }

        _transitionUI.SetPaternSprite(model.PatternTexture);
        return _transition.FadeIn(model.TransitionTime, () => _transition.FadeOut(0, _view.SetFrontToBackImage).Forget());
    }

    private Task DefalutFade()
    {
        if (Advance() is not { } model)
        {
            return Task.CompletedTask;
        }

        // A wipe that this fade cuts short would leave its mask on the front picture.
        _transitionUI.Range = 0;
        _view.SetBackLuminance(GetLuminance(model.Luminance));
        return _transition.CanvasFadeOut(model.TransitionTime, () => _transition.CanvasFadeIn(0, () =>
        {
            _view.SetFrontToBackImage();
            _view.SetFrontLuminance(GetLuminance(model.Luminance));
        }).Forget());
    }

    /// <summary>Puts the next picture behind the present one; after the last comes the first.</summary>
    private LiveScreenTransitionModel? Advance()
    {
        if (_modelList.Count == 0)
        {
            return null;
        }

        _index = (_index + 1) % _modelList.Count;
        _view.SetBackImage(_modelList[_index].Sprite);
        Changes++;
        return _modelList[_index];
    }

    private Task<T?> Load<T>(string key) where T : class => Assets.Load<T>(key, this).Task.WaitAsync(DestroyToken);
}
