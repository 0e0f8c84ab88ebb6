/*
 * Lets the song page's camera draw into a render target that the switcher material holds as a
 * texture. The constructor joins page, target and material once; Activate and Deactivate then only
 * flip the switch and show or hide the page. Dispose takes the target away from the page again.
 */
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>The page about the song, and its count-down.</summary>
public sealed class ScreenSongInfoHandler : ScreenSimpleSwicherMTHandlerBase
{
    private readonly IngameScreenSongInfoController _screenSongInfoController;

    public ScreenSongInfoHandler(Renderer? screen, Material switcher, IngameScreenSongInfoController page, RenderTarget? picture, float scaleFactor)
        : base(screen, switcher)
    {
        _screenSongInfoController = page;
        page.SetScreenCameraTexture(picture, scaleFactor);
        switcher.SetTexture(PropId_RenderTexture, picture);
    }

    public Task Initialize(SongInfoMasterRecord songInfo, string vocalNameTextId) => _screenSongInfoController.Initialize(songInfo, vocalNameTextId);

    public override void Activate()
    {
        base.Activate();
        SetMaterial();
        // SetMaterial has just zeroed both switches, so this must follow it; set earlier, it would
        // be lost and the video picture would show.
        ScreenSimpleSwicherMT.SetFloat(PropId_MOV_Val, 1);
        _screenSongInfoController.Show();
    }

    public override void Deactivate()
    {
        base.Deactivate();
        UnsetMaterial();
        _screenSongInfoController.Hide();
    }

    public void ChangeScreen_SongInfo() => _screenSongInfoController.ChangeToSongInfo();

    public void ChangeScreen_CountDown() => _screenSongInfoController.ChangeToCountDown();

    public void SetCountDownText(int count) => _screenSongInfoController.SetCountDownText(count);

    public override void Dispose()
    {
        // The page is a scene component and may be destroyed before this handler is.
        if (_screenSongInfoController.IsAlive())
        {
            _screenSongInfoController.SetScreenCameraTexture(null, 1);
        }

        base.Dispose();
    }
}
