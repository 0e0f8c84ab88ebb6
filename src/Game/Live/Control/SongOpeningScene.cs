/*
 * Fills a title card for the selected song and then changes to the live's scene. StartMe takes the
 * texts from the song's master record, or from VolatileContext when the selected id has none.
 * OnFadeoutStart leaves for the scene named by IngameSceneKey, so song and key must be set before
 * this scene opens, as Sample does.
 */
using R3;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>The title card as a scene of its own, for lives that a developer starts.</summary>
public sealed class SongOpeningScene : UIMenuControllerBase
{
    [FromScene] private UIImage _jacket;
    [FromScene] private UIVayText _songTitle;
    [FromScene] private UIVayText _songComposer;
    [FromScene] private UIVayText _songDescription;

    public override string SceneKey => SceneKeyDef.SongOpening;

    public void OnFadeoutStart()
    {
        SoundManager.Instance.Alive()?.PlayByCueId("SE_System_Transition02");
        SceneSystem.Instance!.ChangeMainScene<Gpf.SceneBase>(VolatileContext.Instance.IngameSceneKey, new VaySceneEntryParamBase());
    }

    /// <summary>
    /// Empty on purpose of the override: the back key does not leave the card.
    /// </summary>
    public override void OnPressBackKey() { }

    protected override void StartMe()
    {
        TransitionManager.InAsync()?.Subscribe();
        var context = VolatileContext.Instance;
        if (!MasterManager.SongInfoMaster.Records.TryGetValue(context.SelectedSongInfoId, out var song))
        {
            // Without a master record there is no song to take a jacket from, so this branch
            // returns before the image is loaded and before Go is called on the texts.
            _songTitle.SetTextById(context.SongTitle);
            _songComposer.SetTextById("MUSIC: " + context.SongComposer);
            _songDescription.SetTextById(context.SongDescription);
            return;
        }

        _songTitle.SetTextById(song.TitleTextId);
        // The artist is already looked up and set into the template here, so the finished text is
        // passed directly and not as an id.
        _songComposer.SetTextDirect(TextFormat.Of("TXT_GEN@MUSIC_TEMPLATE", MasterManager.GetText(song.ArtistTextId)));
        _songDescription.SetTextById(song.DescriptionTextId);
        _songTitle.Go(timeFlg: true);
        _songComposer.Go(timeFlg: false);
        _songDescription.Go(timeFlg: false);
        _jacket.LoadImage(SongModel.Get(song.SongInfoId).JacketImageAsset);
    }

    [Sample("SongOpening")]
    private static Task Sample(Preview preview)
    {
        var context = VolatileContext.Instance;
        context.SetSongSelectedInfoForLetsPlay(preview.Get("song", 100100), SongSoundMaster.DefaultVocalIndex);
        (context.IngameSceneKey, context.Is2DMode) = (SceneKeyDef.MVModeStage, true);
        return preview.MainAsync<SongOpeningScene>();
    }
}
