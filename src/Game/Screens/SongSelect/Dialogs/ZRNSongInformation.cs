/*
 * Fills the dialog with one song's data and lets two arrows step through the wheel. Setup stores
 * the song and the wheel, then writes the labels, pictures, hero slots and records. An arrow goes
 * through Step, which asks the wheel to scroll and then plays the preview of whatever SongId holds
 * by then. The wheel may be null, and then an arrow only plays the current song's preview.
 */
using R3;
using Tempolane.Engine;
using static Vay.SongSelect.Utils;

namespace Vay;

/// <summary>A song's makers, members and play record. Its arrows turn the wheel behind it, and the dialog follows.</summary>
public sealed partial class ZRNSongInformation : BaseDialog
{
    [FromScene] private UIButton _arrowButtonR;
    [FromScene] private UIButton _arrowButtonL;
    [FromScene] private UIImage _attributeIcon;
    [FromScene] private UIImage _jacket;
    [FromScene] private RichText _songName;
    [FromScene] private RichText _vocalName;
    [FromScene] private RichText _artistName;
    [FromScene] private RichText _choreographyName;
    [FromScene] private List<Transform> _heroName;
    [FromScene] private ZRNClearStatusViews _clearStatus;
    [FromScene] private ZRNSongPlayRecordView _playRecord;
    [FromScene] private SceneObject _extraDiffPlayRecord;

    private ZRNSongSelectScrollView? _scrollView;

    public int SongId { get; private set; }

    public void Setup(int songId, ZRNSongSelectScrollView? scrollView)
    {
        (SongId, _scrollView) = (songId, scrollView);
        // The random entry has no song to look up. SongId and the wheel are already stored, so the
        // arrows still work, but the labels keep what they showed before.
        if (SongId == RandomSongId)
        {
            return;
        }

        var song = SongModel.Get(SongId);
        _songName.Text = song.Title;
        _artistName.Text = song.Artist;
        _choreographyName.Text = song.Choreographer.Length > 0 ? song.Choreographer : "–";
        _vocalName.Text = SongVocalModel.Get(SongId, SongSoundMaster.DefaultVocalIndex).VocalName;
        _jacket.LoadImage(song.JacketImageAsset, isClear: false);
        SongCellFace.ShowAttribute(_attributeIcon, song.AttributeColorId);
        // Zero ids are dropped so that the real heroes fill the slots from the front. Slots past
        // the end get 0 from ElementAtOrDefault: with 3 heroes and 5 slots, the last two show the
        // empty look.
        var heroes = SongAvailability.HeroesOf(SongId).Where(id => id != 0).ToList();
        foreach (var (i, slot) in _heroName.Index())
        {
            ShowHero(slot, heroes.ElementAtOrDefault(i));
        }

        _clearStatus.SetClearStatus(SongId);
        _playRecord.SetRecord(SongId);
        _extraDiffPlayRecord.SetActive(song.IsExtraMode);
    }

    protected override void InitButtons()
    {
        base.InitButtons();
        _arrowButtonR.OnAcceptedClickAsObservable().Subscribe(_ => Step(-1)).AddTo(this);
        _arrowButtonL.OnAcceptedClickAsObservable().Subscribe(_ => Step(1)).AddTo(this);
    }

    /// <summary>A slot's children are the empty look, the name and the icon.</summary>
    private static void ShowHero(Transform slot, int heroId)
    {
        for (var i = 0; i < slot.ChildCount; i++)
        {
            // Child 0 is shown exactly when there is no hero, and the other children exactly when
            // there is one. For hero 7, child 0 gives true == false and is hidden, while child 1
            // gives false == false and is shown.
            slot.Children[i].Object.SetActive(i == 0 == (heroId == 0));
        }

        if (heroId != 0)
        {
            ApplyHeroIconImage(slot.Find("HeroIcon/Icon")!.Get<UIImage>(), heroId);
            slot.Children[1].Get<ZRNSongSelectAutoScrollText>()!.Text.Text = HeroModel.Get(heroId).HeroFullName;
        }
    }

    private void Step(int step)
    {
        _scrollView?.InfoToScroll(step);
        // SongId is read after the scroll call, so a Setup that runs during that call decides
        // which song is heard.
        SongSelectSounds.PlayPreview(SongId, SongSoundMaster.DefaultVocalIndex);
    }
}
