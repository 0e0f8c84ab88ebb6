/*
 * Draws one cell of the parts list and reports clicks on it. Init wires the click once, and
 * SetData then refills the same cell each time it is given other data: Show resets the images and
 * marks, after which a part cell adds its face or hair preview and its marks. The click handler
 * and the marks both work from _partsInfoId, the id that the last Show stored. RefreshPartsView
 * renews just colours and marks and leaves the loaded images alone.
 */
using System.Text.RegularExpressions;
using ExcelAsset;
using PBCommonAvatar;
using R3;
using Tempolane.Engine;
using Vay.ZRNAvatar;

namespace Vay;

/// <summary>A cell that shows a brand, or a part with its worn and locked marks.</summary>
public sealed partial class ZRNAvatarEditPartsCellItem : Component
{
    private const int NoPart = int.MinValue;

    [FromScene] private UIButton _button;
    [FromScene] private Graphic _ground;
    [FromScene] private UIImage _mainImage;
    [FromScene] private UIImage _subIconImage;
    [FromScene] private AvatarFaceIcon _face;
    [FromScene] private AvatarHairIcon _hair;
    [FromScene] private SceneObject _locked;
    [FromScene] private SceneObject _selected;
    private AvatarEditCellType _cellType;
    private int _partsInfoId = NoPart;
    private string _loadedMainAssetName = "";
    private string _loadedSubAssetName = "";

    public Action<int>? OnSelectParts { get; set; }

    /// <summary>The colour in which faces and hairstyles are offered.</summary>
    public Func<AvPartsTypeIndex, int> ColorOf { get; set; } = static _ => (int)PartsColor.Default;

    /// <summary>"Brand_12" becomes "Brand_L_12".</summary>
    public static string GetLargeBrandIconAssetName(string smallIconAssetName) => NumberedName().Replace(smallIconAssetName, "$1_L$2");

    /// <summary>
    /// The id is read at the time of the click, so one subscription serves whatever data the cell
    /// is given later. A second Init would report each click twice.
    /// </summary>
    public void Init() => _button.OnAcceptedClickAsObservable().Where(_ => _partsInfoId is not (0 or NoPart)).Subscribe(_ => OnSelectParts?.Invoke(_partsInfoId)).AddTo(this);

    public void SetData(AvatarEditCellType cellType, int id, AvatarContext avatarContext)
    {
        _cellType = cellType;
        switch (cellType)
        {
            case AvatarEditCellType.Parts:
                SetDataParts(id, avatarContext);
                break;
            case AvatarEditCellType.Brand:
                SetDataBrand(id);
                break;
            default:
                SetEmpty();
                break;
        }
    }

    public void RefreshPartsView(AvatarContext avatarContext, bool isHeadAccessoryLock)
    {
        // Brand and empty cells hold NoPart, so there is no part whose marks could be looked up.
        if (_cellType == AvatarEditCellType.Parts)
        {
            UpdatePartsViewStatus(avatarContext, isHeadAccessoryLock);
        }
    }

    /// <summary>
    /// The first group is greedy, so only the last number is split off: "A_1_12" becomes
    /// "A_1_L_12". A name that does not end in a number stays unchanged.
    /// </summary>
    [GeneratedRegex(@"(.*)(_\d+)$")]
    private static partial Regex NumberedName();

    private void SetDataBrand(int brandInfoId)
    {
        var small = MasterManager.AvBrandInfoMaster.Records.GetValueOrDefault(brandInfoId)?.IconImageAsset ?? "";
        var large = GetLargeBrandIconAssetName(small);
        // The small icon serves where no large sprite exists. NoPart keeps a brand's cell from
        // reacting to clicks.
        Show(NoPart, Assets.Exists<Sprite>(large) ? large : small, subIcon: "");
    }

    private void SetDataParts(int partsInfoId, AvatarContext avatarContext)
    {
        var part = AvatarPartsModel.Get(partsInfoId);
        var setIcon = MasterManager.AvSetInfoMaster.Records.GetValueOrDefault(part.AvSetInfoId)?.IconImageAsset;
        var hasFace = string.IsNullOrEmpty(setIcon) && AvatarFaceIcon.Exists(part);
        var hasHair = string.IsNullOrEmpty(setIcon) && AvatarHairIcon.Exists(part);
        // The icon of a set goes before the part's own. With a preview of face or hair the main
        // image gets an empty name, as the preview takes its place.
        Show(partsInfoId, hasFace || hasHair ? "" : string.IsNullOrEmpty(setIcon) ? part.IconImageAsset : setIcon, part.BrandIconImageAsset);
        if (hasFace)
        {
            _face.Show(part);
            _face.Object.SetActive(true);
        }
        else if (hasHair)
        {
            _hair.Show(part);
            _hair.Object.SetActive(true);
        }

        UpdatePartsViewStatus(avatarContext, isHeadAccessoryLock: false);
    }

    private void SetEmpty() => Show(NoPart, "", "");

    private void Show(int partsInfoId, string mainImage, string? subIcon)
    {
        _partsInfoId = partsInfoId;
        _button.Enabled = _ground.Enabled = partsInfoId != NoPart;
        _mainImage.LoadIfChanged(ref _loadedMainAssetName, mainImage);
        _subIconImage.LoadIfChanged(ref _loadedSubAssetName, subIcon);
        // A reused cell may still show the preview and marks of its last part, so they are hidden
        // here, and callers must switch on what they need after this call.
        _face.Object.SetActive(false);
        _hair.Object.SetActive(false);
        _selected.SetActive(false);
        _locked.SetActive(false);
    }

    private void UpdatePartsViewStatus(AvatarContext context, bool isHeadAccessoryLock)
    {
        _face.SetColors(ColorOf);
        _hair.SetColors(ColorOf);
        _selected.SetActive(context.avPartsInfoIds.ContainsValue(_partsInfoId));
        // Wearing the part NoHeadItemPartsId counts as a head lock by itself, which is why
        // SetDataParts can pass false.
        _locked.SetActive(CheckPartsIsLocked(isHeadAccessoryLock || context.avPartsInfoIds.ContainsValue(ZRNAvatarEditPartsSelectView.NoHeadItemPartsId)));
    }

    /// <summary>The mark only informs: a locked part can still be tried on. An outfit is worn without its hat where that has no room.</summary>
    private bool CheckPartsIsLocked(bool isHeadAccessoryLock)
    {
        var part = AvatarPartsModel.Get(_partsInfoId);
        // Pieces of a set are exempt from the head lock: a head item with AvSetInfoId 0 is marked,
        // while one with AvSetInfoId 5 is marked only if it is neither default nor owned.
        return (isHeadAccessoryLock && part.AvSetInfoId == 0 && part.Type == AvPartsType.ItemHead) || !(part.IsDefault || part.Inventory.Owned);
    }
}
