using ExcelAsset;
using PBCommonAvatar;
using Tempolane.Engine;
using Vay.ZRNAvatar;

namespace Vay;

// The rules for putting parts on: sets, defaults, items that come off, and colours that are set aside.
public sealed partial class ZRNAvatarEditPartsSelectView
{
    /// <summary>The part that cannot be worn together with a head item.</summary>
    internal const int NoHeadItemPartsId = 200166;

    /// <summary>After so many draws the player has no other look.</summary>
    private const int MostDraws = 20;

    /// <summary>The types of the worn pieces of the set that forbids all other items.</summary>
    private readonly List<AvPartsType> _otherTabDisableParts = [];
    private readonly List<AvPartsType> _headaAccessoryDisableParts = [];

    /// <summary>The set of each worn part that belongs to one.</summary>
    private readonly Dictionary<AvPartsType, int> _settingSetupParts = [];

    /// <summary>Colours set aside while a part without a colour choice is worn.</summary>
    private readonly Dictionary<AvPartsTypeIndex, int> _prevColors = [];

    public async Task OnPartsSelected(int partsId)
    {
        if (AvatarContext.Find(partsId) is not { } partsInfo)
        {
            return;
        }

        _avatarController.SetActiveAvatarCamera(false);
        try
        {
            List<AvatarPartsModel> models = [], unloadModels = [];
            if (_currentCategory == AvPartsCategory.AV_CATEGORY_SET)
            {
                models.AddRange(AvatarPartsModel.SetupGet(partsInfo.AvSetInfoId));
            }
            else if (PartsSelectedOne(partsInfo, out var unloadModel) is { } model)
            {
                models.Add(model);
            }
            else if (unloadModel != null)
            {
                unloadModels.Add(unloadModel);
            }

            ToSetModels(models, SetupPartsToDefault(models, unloadModels), unloadModels);
            await SetAvatarByMultiplePartsAsync(models, unloadModels);
        }
        finally
        {
            _avatarController.SetActiveAvatarCamera(true);
        }
    }

    /// <summary>Dresses the avatar at random, in parts that the player owns.</summary>
    public async Task RandomAsync()
    {
        _prevColors.Clear();
        await RandomParts();
        RandomColor();
    }

    /// <summary>The chosen parts win over defaults of their type, and what is replaced need not be taken off.</summary>
    private static void ToSetModels(List<AvatarPartsModel> baseModels, List<AvatarPartsModel> setModels, List<AvatarPartsModel> unloadModels)
    {
        baseModels.AddRange([.. setModels.Where(part => !baseModels.Exists(chosen => chosen.Type == part.Type))]);
        unloadModels.RemoveAll(part => baseModels.Exists(chosen => chosen.Type == part.Type));
    }

    /// <summary>The part to put on, or none when it is worn already; a worn item is taken off instead.</summary>
    private AvatarPartsModel? PartsSelectedOne(AvPartsInfoMasterRecord partsInfo, out AvatarPartsModel? unloadModel)
    {
        var model = AvatarPartsModel.Get(partsInfo.AvPartsInfoId);
        var isWorn = _avatarContext.avPartsInfoIds.ContainsValue(model.Id);
        unloadModel = isWorn && ZRNAvatarManager.IsPartsRemovable(model.TypeIndex) ? model : null;
        return isWorn ? null : model;
    }

    /// <summary>Replacing one piece of a set breaks it: its items come off, and the returned defaults take its other places.</summary>
    private List<AvatarPartsModel> SetupPartsToDefault(List<AvatarPartsModel> selectPartsModels, List<AvatarPartsModel> unloadModels)
    {
        var broken = selectPartsModels.SelectMany(part => part.Id == NoHeadItemPartsId ? [part.Type, AvPartsType.ItemHead] : new[] { part.Type })
            .Where(_settingSetupParts.ContainsKey).Select(type => _settingSetupParts[type]).ToHashSet();
        var defaults = new List<AvatarPartsModel>();
        foreach (var (type, _) in _settingSetupParts.Where(worn => broken.Contains(worn.Value)))
        {
            if (AvatarPartsModel.GetDefault(type) is { IsEmpty: false } part)
            {
                defaults.Add(part);
            }
            else
            {
                unloadModels.Add(AvatarPartsModel.Get(_avatarContext.GetPartsId(AvatarPartsModel.GetAvPartsIndex(type), AvatarContext.InvalidPartsId)));
            }
        }

        return defaults;
    }

    private async Task SetAvatarByMultiplePartsAsync(List<AvatarPartsModel> models, List<AvatarPartsModel> unloadModels)
    {
        // Taken off first: two types of hand item share one slot, and the new one must stay.
        foreach (var part in unloadModels.Where(part => !part.IsEmpty))
        {
            TakeOff(part.TypeIndex);
        }

        await Task.WhenAll(models.ConvertAll(SetAvatarPartsOneAsync));
        RefreshTabs();
        for (var slot = AvPartsTypeIndex.AV_PARTS_ITEM_HEAD; _otherTabDisableParts.Count > 0 && slot <= AvPartsTypeIndex.AV_PARTS_ITEM_FLOOR; slot++)
        {
            UnloadOtherAccesary(slot);
        }

        if (IsHeadAccessoryLock)
        {
            UnloadOtherAccesary(AvPartsTypeIndex.AV_PARTS_ITEM_HEAD);
        }

        RefreshColorSettingsStatus();
        RefreshPartsViewStatus(IsHeadAccessoryLock);
    }

    private Task SetAvatarPartsOneAsync(AvatarPartsModel model)
    {
        if (model.IsEmpty)
        {
            return Task.CompletedTask;
        }

        TrackWorn(model);
        ProcessColorBackupRestoreOnPartsChange(model.MasterRecord);
        _avatarController.LoadAvatarPartsAsync(model.Id, loadFromPool: false).Forget("Loading an avatar part");
        return Task.CompletedTask;
    }

    private void TrackWorn(AvatarPartsModel part)
    {
        ForgetSlot(part.TypeIndex);
        if (part.AvSetInfoId == AvatarContext.SkinColoringSetId)
        {
            _otherTabDisableParts.Add(part.Type);
        }

        if (part.Id == NoHeadItemPartsId)
        {
            _headaAccessoryDisableParts.Add(part.Type);
        }

        if (part.AvSetInfoId != 0)
        {
            _settingSetupParts[part.Type] = part.AvSetInfoId;
        }
    }

    private void ForgetSlot(AvPartsTypeIndex slot)
    {
        foreach (var type in Enum.GetValues<AvPartsType>().Where(type => AvatarPartsModel.GetAvPartsIndex(type) == slot))
        {
            _otherTabDisableParts.Remove(type);
            _headaAccessoryDisableParts.Remove(type);
            _settingSetupParts.Remove(type);
        }
    }

    private void TakeOff(AvPartsTypeIndex slot)
    {
        _avatarController.UnloadTypeParts(slot, isRemoveObject: true);
        ForgetSlot(slot);
    }

    /// <summary>Empties an item slot, unless it holds a piece of the set that forbids the other items.</summary>
    private void UnloadOtherAccesary(AvPartsTypeIndex partsTypeIndex)
    {
        if (!_otherTabDisableParts.Exists(type => AvatarPartsModel.GetAvPartsIndex(type) == partsTypeIndex))
        {
            TakeOff(partsTypeIndex);
        }
    }

    private void ProcessColorBackupRestoreOnPartsChange(AvPartsInfoMasterRecord partsInfo)
    {
        var slot = partsInfo.GetAvPartsIndex();
        if (slot is AvPartsTypeIndex.AV_PARTS_FACE or AvPartsTypeIndex.AV_PARTS_HAIR)
        {
            KeepColor(slot, partsInfo.IsColorChangeEnable);
        }

        if (slot == AvPartsTypeIndex.AV_PARTS_FACE)
        {
            KeepColor(AvPartsTypeIndex.AV_PARTS_SKIN, partsInfo.AvSetInfoId != AvatarContext.SkinColoringSetId);
        }
    }

    /// <summary>The colour that a part with a choice of colours has or, while none is worn, would get.</summary>
    private int ColorOf(AvPartsTypeIndex slot) =>
        _avatarContext.GetColorId(slot, (int)PartsColor.Default) is var worn and not (int)PartsColor.Invalid ? worn : _prevColors.GetValueOrDefault(slot, (int)PartsColor.Default);

    private void KeepColor(AvPartsTypeIndex slot, bool hasChoice)
    {
        var color = _avatarContext.GetColorId(slot, (int)PartsColor.Invalid);
        if (hasChoice && color == (int)PartsColor.Invalid)
        {
            _avatarController.SetPartsColorId(slot, _prevColors.Remove(slot, out var kept) ? kept : (int)PartsColor.Default);
        }
        else if (!hasChoice && color != (int)PartsColor.Invalid)
        {
            _prevColors[slot] = color;
        }
    }

    private Task RandomParts()
    {
        var models = DrawOtherLook();
        _avatarController.UnloadAllParts(isCache: false);
        _avatarController.SetSkinColorId(AvatarContext.DefaultSkinColorId);
        _settingSetupParts.Clear();
        _otherTabDisableParts.Clear();
        _headaAccessoryDisableParts.Clear();
        return SetAvatarByMultiplePartsAsync(models, []);
    }

    /// <summary>A full costume always looks the same: drawn twice in a row it would seem that nothing had happened.</summary>
    private List<AvatarPartsModel> DrawOtherLook()
    {
        var models = AvatarPartsModel.GetRandomModels();
        for (var draws = 1; draws < MostDraws && models.TrueForAll(part => part.IsEmpty || _avatarContext.avPartsInfoIds.ContainsValue(part.Id)); draws++)
        {
            models = AvatarPartsModel.GetRandomModels();
        }

        return models;
    }

    private void RandomColor() => _colorSettings.ForEach(row => row.Random(_avatarContext));
}
