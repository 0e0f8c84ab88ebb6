using Tempolane.Engine;
using static Vay.SongSelect.Utils;

namespace Vay;

/// <summary>The vocals of a song. One icon is shown at a time, and a tap on it goes to the next.</summary>
public sealed partial class ZRNSongSelectSongVariationIconList : Component
{
    [FromScene] private ZRNSongSelectSongVariationIconListCell _cell;

    private List<SongVocalModel> _vocals = [];
    private int _songInfoId;

    public Action? OnSelected { get; set; }

    public int VocalIndex { get; private set; } = SongSoundMaster.DefaultVocalIndex;

    /// <summary>Shows the version that the player has chosen. A locked one stays only while its song does.</summary>
    public void Setup(int songId)
    {
        var isNewSong = _songInfoId != songId;
        _songInfoId = songId;
        var all = songId == RandomSongId ? [] : SongVocalModel.GetAll(songId).Values.ToList();
        _vocals = all.Count > 1 ? [.. all.Where(SongAvailability.IsOffered).OrderBy(vocal => vocal.VocalIndex)] : [];
        VocalIndex = SongSoundMaster.DefaultVocalIndex;
        Object.SetActive(_vocals.Count > 0);
        if (_vocals.Count > 0)
        {
            var chosen = SongDataModel.Get().GetSongData(songId).chosenVocalIndex;
            Choose(_vocals.Find(vocal => vocal.VocalIndex == chosen && (vocal.Inventory.Owned || !isNewSong))
                ?? _vocals.Find(vocal => vocal.VocalIndex == VocalIndex) ?? _vocals[0]);
        }
    }

    /// <summary>Nothing changes when the song does not offer this vocal.</summary>
    public void Select(int vocalIndex)
    {
        if (_vocals.Find(vocal => vocal.VocalIndex == vocalIndex) is { } offered)
        {
            Choose(offered);
        }
    }

    protected override void OnWake() => _cell.OnSelected = Advance;

    private void Advance(int tapped)
    {
        Choose(_vocals.Find(vocal => vocal.VocalIndex > tapped) ?? _vocals[0]);
        OnSelected?.Invoke();
        if (_vocals.Count > 1)
        {
            // The only one on offer is no choice: a version that is hidden for now stays chosen.
            SongDataModel.Get().GetSongData(_songInfoId).chosenVocalIndex = VocalIndex;
            SongDataModel.SaveLocalData();
            SongSelectSounds.PlayPreview(_songInfoId, VocalIndex);
        }
    }

    private void Choose(SongVocalModel vocal)
    {
        VocalIndex = vocal.VocalIndex;
        _cell.Setup(vocal.VocalIndex, vocal.VocalIcon, isLocked: !vocal.Inventory.Owned);
    }
}
