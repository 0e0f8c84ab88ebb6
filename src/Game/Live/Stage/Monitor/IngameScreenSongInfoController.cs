using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>The page about the song that the stage's monitor shows before it begins, and the count-down page.</summary>
public sealed class IngameScreenSongInfoController : Component
{
    private static readonly Color Night = Color.Parse("#120C34");

    [FromScene] private Canvas _camCanvasScaler;
    [FromScene(Optional = true)] private UIImage? _jacketImage;
    [FromScene(Optional = true)] private UIText? _artistDescription;
    [FromScene(Optional = true)] private UIText? _artistName;
    [FromScene(Optional = true)] private UIText? _vocalDescription;
    [FromScene(Optional = true)] private UIText? _vocalName;
    [FromScene(Optional = true)] private UIText? _choreographyDescription;
    [FromScene(Optional = true)] private UIText? _choreographyName;
    [FromScene(Optional = true)] private UIText? _songName;
    [FromScene(Optional = true)] private RichText? _songLevel;
    [FromScene(Optional = true)] private ZRNClearStatusViews? _clearStatus;
    [FromScene] private Camera _screenCamera;
    [FromScene(Optional = true)] private RichText? _countDownText;
    [FromScene(Optional = true)] private SceneObject? _songInfoObject;
    [FromScene(Optional = true)] private SceneObject? _countDownObject;

    /// <summary>What can be read on a monitor close by, and the little that can be read on one far away.</summary>
    [FromScene(Optional = true)] private SceneObject? _details;
    [FromScene(Optional = true)] private SceneObject? _brief;
    [FromScene(Optional = true)] private UIText? _briefSongName;
    [FromScene(Optional = true)] private UIText? _briefArtist;
    [FromScene(Optional = true)] private RichText? _briefLevel;

    /// <summary>What the page is written on.</summary>
    [FromScene(Optional = true)] private Plate? _ground;

    private LiveTerms _terms = new();
    private int _songId;

    public UIImage? JacketImage => _jacketImage;

    /// <summary>The page is on show already when the player has chosen the difficulty.</summary>
    public void Begin(LiveTerms terms)
    {
        _terms = terms;
        ShowLevel();
    }

    /// <summary>Fills the page. A line without a text is left out.</summary>
    public Task Initialize(SongInfoMasterRecord song, string vocalNameTextId)
    {
        Show(_vocalDescription, null, vocalNameTextId);
        Show(_vocalName, vocalNameTextId);
        Show(_choreographyDescription, null, song.ChoreographerTextId);
        Show(_choreographyName, song.ChoreographerTextId);
        Show(_artistDescription, song.ArtistTypeTextId);
        Show(_artistName, song.ArtistTextId);
        Show(_songName, song.TitleTextId);
        Show(_briefSongName, song.TitleTextId);
        Show(_briefArtist, song.ArtistTextId);
        _briefArtist?.Text = _briefArtist.Text.Replace(" · ", "\n", StringComparison.Ordinal);
        _songId = song.SongInfoId;
        _clearStatus?.SetClearStatus(_songId);
        ShowLevel();
        _jacketImage?.LoadImage(SongModel.Get(_songId).JacketImageAsset, isClear: false);
        return Wait.Frame(DestroyToken);
    }

    /// <summary>Writes the page on a dark shade of the song's colour.</summary>
    public void SetGround(Color color)
    {
        _ground?.Color = Color.Lerp(Night, color, 0.2f);
        _ground?.Below = Color.Lerp(Night, color, 0.42f);
    }

    public void Show()
    {
        SwitchActive(true, false);
        _screenCamera.Enabled = true;
    }

    public void Hide()
    {
        SwitchActive(false, false);
        _screenCamera.Enabled = false;
    }

    public void ChangeToSongInfo() => SwitchActive(true, false);

    public void ChangeToCountDown() => SwitchActive(false, true);

    /// <summary>Fits the page to how far away the monitor hangs.</summary>
    public void ShowFromAfar(bool isFar)
    {
        _details?.SetActive(!isFar);
        _brief?.SetActive(isFar);
    }

    public void SetCountDownText(int count) => _countDownText?.SetNumber(count);

    public void SetScreenCameraTexture(RenderTarget? texture, float scaleFactor)
    {
        _screenCamera.Target = texture;
        _camCanvasScaler.PlainScale = scaleFactor;
    }

    public void SwitchActive(bool songInfoActive, bool countDownActive)
    {
        _songInfoObject?.SetActive(songInfoActive);
        _countDownObject?.SetActive(countDownActive);
        if (_countDownText != null)
        {
            _countDownText.Enabled = countDownActive;
        }
    }

    /// <summary>Leaves the monitor, which may move and lean: the page would lean within its picture.</summary>
    protected override void OnFirstFrame() => Transform.SetParent(Transform.Parent?.Root, keepWorldPlace: false);

    protected override void OnWake() => Hide();

    private void ShowLevel()
    {
        if (_songId == 0)
        {
            return;
        }

        var level = MasterManager.SongInfoMaster.GetSongLevel(_songId, _terms.Difficulty, _terms.Is2D);
        _songLevel?.SetNumber(level);
        _briefLevel?.SetNumber(level);
    }

    /// <summary>Shows a text, or only the label that belongs to it.</summary>
    private static void Show(UIText? text, string? textId, string? shownFor = null)
    {
        text?.Object.SetActive(!string.IsNullOrEmpty(shownFor ?? textId));
        if (text != null && textId != null)
        {
            text.TextId = textId;
        }
    }
}
