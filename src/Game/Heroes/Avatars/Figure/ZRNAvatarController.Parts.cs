/*
 * Keeps track of the objects that hang on the avatar. The list _parts holds worn ones, hidden
 * pooled ones and, during a replacement, old ones that wait for Release. SetUp ties a new object
 * to its bone and lists it; Show turns it on or off and, when on, gives it role and colour. The
 * fields _face and _hair point to the parts that take expressions, colours and hair shapes. The
 * statuses in _loadHandles must change together with _parts, or a part would be loaded twice or
 * not at all.
 */
using System.Numerics;
using ExcelAsset;
using Tempolane.Engine;

namespace Vay.ZRNAvatar;

// What the avatar wears at this moment.
public sealed partial class ZRNAvatarController
{
    /// <summary>
    /// Scratch list of UnloadTypeParts. Several objects can share one part id, which is noted once.
    /// </summary>
    private readonly List<int> _unloadingPartsInfoIds = new(1);

    /// <summary>Takes everything off. With <paramref name="isCache"/> the objects stay, hidden, to be worn again.</summary>
    public void UnloadAllParts(bool isCache)
    {
        _context?.Reset();
        _currentHairState = "";
        MarkChanged();
        if (isCache)
        {
            foreach (var part in _parts)
            {
                if (part.PartsType != AvPartsTypeIndex.AV_PARTS_NONE)
                {
                    part.Object.SetActive(false);
                }
            }

            // Handles stay as they are, so a later load from the pool finds the objects Loaded and
            // just has them shown.
            return;
        }

        foreach (var part in _parts)
        {
            if (part.PartsType != AvPartsTypeIndex.AV_PARTS_NONE)
            {
                ResourceManager.ReleaseInstance(part.Object);
            }
        }

        _parts.Clear();
        // Without its handle, an object still on its way is released by LoadInBackground when it
        // arrives.
        _loadHandles.Clear();
        _face = null;
        _hair = null;
    }

    /// <summary>Takes one place's parts off. They are destroyed, or stay where they are and are handed over to the caller.</summary>
    public List<ZRNAvatarPartsController>? UnloadTypeParts(AvPartsTypeIndex type, bool isRemoveObject)
    {
        if (_context == null)
        {
            return null;
        }

        _context.avPartsInfoIds.Remove(type);
        _unloadingPartsInfoIds.Clear();
        if (type == AvPartsTypeIndex.AV_PARTS_ITEM_HEAD)
        {
            SetHairState("");
        }

        var kept = isRemoveObject ? null : new List<ZRNAvatarPartsController>();
        // Goes backwards because RemoveAt moves the entries behind it: removing index 2 of 4
        // shifts just index 3, which has been seen. Hidden objects of the place are taken along
        // with the worn ones.
        for (var i = _parts.Count - 1; i >= 0; i--)
        {
            var part = _parts[i];
            if (part.PartsType != type)
            {
                continue;
            }

            if (kept != null)
            {
                kept.Add(part);
            }
            else
            {
                _parts.RemoveAt(i);
                ResourceManager.ReleaseInstance(part.Object);
            }

            if (!_unloadingPartsInfoIds.Contains(part.PartsInfoId))
            {
                _unloadingPartsInfoIds.Add(part.PartsInfoId);
            }
        }

        // Cleared even if the objects are kept. The old part may still be visible, but colours and
        // hair states now wait for its successor.
        _hair = type == AvPartsTypeIndex.AV_PARTS_HAIR ? null : _hair;
        _face = type == AvPartsTypeIndex.AV_PARTS_FACE ? null : _face;
        foreach (var id in _unloadingPartsInfoIds)
        {
            // The handle stays listed, but its statuses return to None, so the same part can be
            // loaded again.
            _loadHandles.GetValueOrDefault(id)?.Reset();
        }

        _unloadingPartsInfoIds.Clear();
        MarkChanged();
        return kept;
    }

    /// <summary>
    /// Removes by object, not by id, since the new part may carry the same id as the old. Null
    /// means that nothing was kept.
    /// </summary>
    private void Release(List<ZRNAvatarPartsController>? kept)
    {
        foreach (var part in kept ?? [])
        {
            _parts.Remove(part);
            ResourceManager.ReleaseInstance(part.Object);
        }
    }

    private void SetUp(ZRNAvatarPartsController part, AvPartsInfoMasterRecord record, int priority)
    {
        part.PartsInfoId = record.AvPartsInfoId;
        part.PartsType = record.GetAvPartsIndex();
        if (part is ZRNAvatarColorPartsController colored)
        {
            colored.IsColorChangeEnable = record.IsColorChangeEnable;
        }

        part.SetSortOrderOffset(priority);
        // The place under the bone is reset right after, so the part sits exactly on it whatever
        // offset it came with.
        part.Transform.SetParent(BoneOf(part.PartRoot), keepWorldPlace: false);
        part.Transform.LocalPosition = Vector3.Zero;
        part.Transform.LocalRotation = Quaternion.Identity;
        part.Transform.LocalScale = Vector3.One;
        if (part is ZRNAvatarFace face)
        {
            SetBaseSprites(face);
        }

        _parts.Add(part);
        part.Initialize();
        part.SetDirection(_direction);
    }

    private Transform BoneOf(PartRoot root) => root switch
    {
        PartRoot.Head => _headBone,
        PartRoot.Body => _bodyBone,
        PartRoot.FrontArm => _frontArmBone,
        PartRoot.BackArm => _backArmBone,
        PartRoot.FrontLeg => _frontLegBone,
        PartRoot.BackLeg => _backLegBone,
        PartRoot.FrontHand => _frontHandBone,
        PartRoot.BackHand => _backHandBone,
        PartRoot.FloorItem => _floorItemBone,
        _ => _rootBone,
    };

    private void SetBaseSprites(ZRNAvatarFace face)
    {
        _headSprite.Sprite = face.HeadBaseSprite;
        _bodySprite.Sprite = face.BodyBaseSprite;
        _frontArmSprite.Sprite = face.FrontArmBaseSprite;
        _backArmSprite.Sprite = face.BackArmBaseSprite;
        _frontLegSprite.Sprite = face.FrontLegBaseSprite;
        _backLegSprite.Sprite = face.BackLegBaseSprite;
    }

    /// <summary>Lets the part play its role: a face takes over the expressions, headwear presses the hair.</summary>
    private void SetPartsFaceAndHair(ZRNAvatarPartsController part)
    {
        // Faces are colour parts too, so their case has to come first; a colour part that gets
        // past it counts as hair.
        switch (part)
        {
            case ZRNAvatarFace face:
                _face = face;
                face.SetFaceId((int)_currentFaceType);
                // A face shown again from the pool does not pass through SetUp, so the body must
                // take over its sprites here.
                SetBaseSprites(face);
                break;
            case ZRNAvatarColorPartsController hair:
                _hair = hair;
                // Hair that comes after the headwear picks up the remembered state, and hair
                // already there gets it from SetHairState, so either may load first.
                hair.SelectAdditionalType(_currentHairState);
                break;
            case ZRNAvatarHeadAccessory accessory:
                SetHairState(accessory.HeadAccessoryType);
                break;
        }
    }

    private void SetHairState(string state)
    {
        _currentHairState = state;
        _hair.Alive()?.SelectAdditionalType(state);
    }

    /// <summary>
    /// Objects with one id appear together. With hair 200003 and 200005 in the pool, asking for
    /// 200003 shows all of its objects and hides those of the other.
    /// </summary>
    private void SwapDisplayAvatarParts(AvPartsTypeIndex type, int showPartsInfoId)
    {
        foreach (var part in _parts)
        {
            if (part.PartsType == type)
            {
                Show(part, part.PartsInfoId == showPartsInfoId);
            }
        }
    }

    private void Show(ZRNAvatarPartsController part, bool isShown)
    {
        part.Object.SetActive(isShown);
        // A hidden part must not take a role, or _face or _hair would point to something unseen.
        // The role comes before the colour, which is painted through those fields.
        if (isShown)
        {
            SetPartsFaceAndHair(part);
            SetCurrentColor(part);
        }

        MarkChanged();
    }
}
