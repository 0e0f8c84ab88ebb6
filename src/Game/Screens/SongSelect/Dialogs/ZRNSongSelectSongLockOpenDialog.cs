/*
 * Shows the price of a locked song or vocal against what the player owns, and allows OK only when
 * it can be paid. Setup decides whether the song or just a vocal is being opened, picks the texts
 * to match and passes the vocal's item and price to ShowCost. ShowCost works out what would be
 * left, and the sign of that number drives the colour, the caption, the OK button and the shortage
 * text.
 */
using Tempolane.Engine;
using static Vay.SongSelect.Utils;

namespace Vay;

/// <summary>Shows what opening a song or vocal costs, and asks.</summary>
public sealed partial class ZRNSongSelectSongLockOpenDialog : BaseDialog2Buttons
{
    [FromScene] private UITextPro _descriptionText;
    [FromScene] private RichText _songNameText;
    [FromScene] private ZRNSongSelectAttributeImage _songNameFrameImage;
    [FromScene] private List<UIImage> _itemIconImages;
    [FromScene] private RichText _itemConsumptionValueText;
    [FromScene] private RichText _numPossessionValueText;
    [FromScene] private RichText _afterPossesionValueText;
    [FromScene] private UITextPro _afterPossesionValueTextCaption;
    [FromScene] private RichText _notEnoughCostText;
    [FromScene] private Color _reduceTextColor;
    [FromScene] private Color _shortageTextColor;
    [FromScene(Optional = true)] private ZRNCallItemDialog? _callItemDialog;

    /// <summary>The first vocal opens the song itself.</summary>
    public static OpenTarget GetOpenTarget(int songId) => CheckIsLocked(songId) ? OpenTarget.Song : OpenTarget.Vocal;

    public static string NameOf(int songId, int vocalIndex, OpenTarget target) =>
        SongModel.Get(songId).Title + (target == OpenTarget.Vocal ? " : " + SongVocalModel.Get(songId, vocalIndex).VocalName : "");

    public void Setup(int songId, int vocalIndex)
    {
        var target = GetOpenTarget(songId);
        // An unknown vocal index gives null here, which reaches ShowCost as a null count.
        var vocal = SongVocalModel.GetAll(songId).GetValueOrDefault(vocalIndex);
        _descriptionText.TextId = target == OpenTarget.Vocal ? "TXT_UI@SongSelect_VocalUnlock_Desc" : "TXT_UI@SongSelect_SongUnlock_Desc2";
        _songNameText.Text = NameOf(songId, vocalIndex, target);
        // A song with colour id 0 gets the frame of colour 1 and not the default tint.
        _songNameFrameImage.SetAttribute(Math.Max(1, SongModel.Get(songId).AttributeColorId));
        ShowCost(ItemModel.Get(vocal?.OpenItemInfoId ?? 0), vocal?.OpenItemCount);
    }

    /// <param name="count">Null for a vocal that does not exist, which nobody can open.</param>
    internal void ShowCost(ItemModel item, int? count)
    {
        // The subtraction binds tighter than the null check, so a null count makes the whole
        // result -1 and keeps OK disabled. Owning 5 at a price of 3 leaves 2; at a price of 8 the
        // result is -3, shown as 3 under the missing caption.
        var after = item.count - count ?? -1;
        _itemConsumptionValueText.Text = "×" + CountText.Of(count ?? 0);
        _numPossessionValueText.SetCount(item.count);
        _afterPossesionValueText.Text = count == null ? "-" : CountText.Of(Math.Abs(after));
        _afterPossesionValueText.Color = after < 0 ? _shortageTextColor : _reduceTextColor;
        _afterPossesionValueTextCaption.TextId = after < 0 ? "TXT_UI@ItemUse_Missing" : "TXT_UI@ItemUse_Left";
        _itemIconImages.ForEach(image => image.LoadImage(item.ImageAsset));
        _callItemDialog?.Object.SetActive(!item.IsEmpty);
        if (_callItemDialog != null && !item.IsEmpty)
        {
            // The id has to be set before Init is called. The invariant format keeps the text key
            // the same in every culture.
            _callItemDialog.itemId = FormattableString.Invariant($"TXT_GEN@Name_Item_{item.id}");
            _callItemDialog.Init();
        }

        _okButton.Interactable = after >= 0;
        // A null count is also negative in the sum, but it is no shortage, so this text stays
        // hidden.
        _notEnoughCostText.Object.SetActive(count != null && after < 0);
        _notEnoughCostText.Text = MasterManager.GetFixedText("{0}が不足しています", item.ItemName);
    }
}
