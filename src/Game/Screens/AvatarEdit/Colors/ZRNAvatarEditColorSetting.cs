/*
 * Offers the colours of one avatar slot and reports the chosen one. Init must run first: it gives
 * the swatches their colours and the callback. After that RefreshStatus brings the row in line
 * with what the avatar wears, and Random picks a swatch. Both select through SetSelectedColor,
 * which switches the swatch's toggle, so a choice made in code reaches the callback in the same
 * way as a tap.
 */
using ExcelAsset;
using R3;
using Tempolane.Engine;
using Vay.ZRNAvatar;

namespace Vay;

/// <summary>A row of swatches for the skin, the eyes or the hair. Swatch i is colour i; swatch 0 stands for "no choice".</summary>
public sealed class ZRNAvatarEditColorSetting : Component
{
    private const int MostWithoutArrows = 10;
    private const float ArrowStep = 100;

    [FromScene] private AvPartsTypeIndex _targetParts;
    [FromScene] private AvPartsCategory _targetCategory;
    [FromScene] private ScrollArea _scroll;
    [FromScene] private RectTransform _rtContent;
    [FromScene] private List<ZRNAvatarEditColorSettingItem> _colorItems = [];
    [FromScene] private UIButton _arrowLButton;
    [FromScene] private UIButton _arrowRButton;
    [FromScene] private SceneObject _grayBlock;
    private int _colorItemNum;
    /// <summary>
    /// Starts as Invalid, which equals neither real state, so the first RefreshStatus always sets
    /// which swatches show.
    /// </summary>
    private EnableState _enableState;

    public enum EnableState
    {
        Invalid,
        Enable,
        Disable,
    }

    public AvPartsTypeIndex TargetParts => _targetParts;

    public AvPartsCategory TargetCategory => _targetCategory;

    public float Height => Rect.Height;

    public static int GetCurrentColorId(AvatarContext avatarContext, AvPartsTypeIndex type) => avatarContext.GetColorId(type, (int)PartsColor.Default);

    /// <summary>
    /// The skin has no part of its own and is judged by the worn face, which must not belong to the
    /// skin colouring set. Other slots ask the part worn there. With no part found the answer is
    /// false.
    /// </summary>
    public static bool IsColorChangeEnable(AvatarContext avatarContext, AvPartsTypeIndex type) => type == AvPartsTypeIndex.AV_PARTS_SKIN
        ? Worn(avatarContext, AvPartsTypeIndex.AV_PARTS_FACE) is { AvSetInfoId: not AvatarContext.SkinColoringSetId }
        : Worn(avatarContext, type) is { IsColorChangeEnable: true };

    public void Init(Action<AvPartsTypeIndex, int> onColorChanged)
    {
        // The smaller number wins: 12 colours on 10 swatches use 10. Index 0 is included in the
        // count.
        _colorItemNum = Math.Min(GetColorNum(), _colorItems.Count);
        // Swatch 0 gets neither colour nor callback, so selecting it never changes the avatar.
        foreach (var (id, item) in _colorItems.Index().Skip(1))
        {
            item.Object.SetActive(id < _colorItemNum);
            item.SetColorId(id, GetColor(id));
            item.OnValueChanged = colorId => onColorChanged(_targetParts, colorId);
        }

        _arrowLButton.OnAcceptedClickAsObservable().Subscribe(_ => ArrowMove(ArrowStep)).AddTo(this);
        _arrowRButton.OnAcceptedClickAsObservable().Subscribe(_ => ArrowMove(-ArrowStep)).AddTo(this);
        _arrowLButton.SetActive(_colorItemNum > MostWithoutArrows);
        _arrowRButton.SetActive(_colorItemNum > MostWithoutArrows);
    }

    public void RefreshStatus(AvatarContext avatarContext)
    {
        var isEnable = IsColorChangeEnable(avatarContext, _targetParts);
        SetSelectedColor(isEnable ? GetCurrentColorId(avatarContext, _targetParts) : 0);
        SetIsColorSelectable(isEnable);
        SetGrayBlockActive(!isEnable);
    }

    /// <summary>Draws one of the real colours, unless the worn part has no choice.</summary>
    public void Random(AvatarContext avatarContext)
    {
        if (IsColorChangeEnable(avatarContext, _targetParts))
        {
            // The upper bound is exclusive, so a count of 8 draws from 1 to 7 and never the "no
            // choice" swatch.
            SetSelectedColor(Chance.Shared.Next(1, _colorItemNum));
        }
    }

    public int GetColorNum() => _targetParts switch
    {
        AvPartsTypeIndex.AV_PARTS_SKIN => ZRNAvatarManager.GetSkinColorNum(),
        AvPartsTypeIndex.AV_PARTS_FACE => ZRNAvatarManager.GetEyeColorNum(),
        AvPartsTypeIndex.AV_PARTS_HAIR => ZRNAvatarManager.GetHairColorNum(),
        _ => 0,
    };

    public Color GetColor(int colorIndex) => _targetParts switch
    {
        AvPartsTypeIndex.AV_PARTS_SKIN => ZRNAvatarManager.GetSkinColor(colorIndex),
        AvPartsTypeIndex.AV_PARTS_FACE => ZRNAvatarManager.GetEyeColor(colorIndex),
        AvPartsTypeIndex.AV_PARTS_HAIR => ZRNAvatarManager.GetHairColor(colorIndex),
        _ => Color.White,
    };

    public void SetSelectedColor(int colorIndex)
    {
        // An index without a swatch leaves the present selection as it is.
        if (_colorItems.ElementAtOrDefault(colorIndex) is not { } chosen)
        {
            return;
        }

        chosen.TurnOn();

        // The toggle group of a hidden row is off, and would leave the earlier choice on beside the new one.
        foreach (var item in _colorItems.Where(item => item != chosen))
        {
            item.TurnOff();
        }
    }

    /// <summary>
    /// Gives -1 when no swatch is on.
    /// </summary>
    public int GetSelectedColorIndex() => _colorItems.FindIndex(item => item.IsOn);

    public void SetGrayBlockActive(bool isBlock) => _grayBlock.SetActive(isBlock);

    protected override void OnUpdate() => ArrowStateCheck();

    private static AvPartsInfoMasterRecord? Worn(AvatarContext context, AvPartsTypeIndex slot) => AvatarContext.Find(context.GetPartsId(slot, AvatarContext.InvalidPartsId));

    private void SetIsColorSelectable(bool isEnable)
    {
        var state = isEnable ? EnableState.Enable : EnableState.Disable;
        if (state == _enableState)
        {
            return;
        }

        _enableState = state;
        for (var id = 0; id < _colorItemNum; id++)
        {
            // Swatch 0 shows only while there is no choice, and the others only while there is
            // one.
            _colorItems[id].Object.SetActive(id == 0 ? !isEnable : isEnable);
        }
    }

    private void ArrowStateCheck()
    {
        // X is 0 at the left end and falls to minus the room at the right end. One unit of slack
        // absorbs small offsets: with a room of 250 the left arrow works from -1 down, the right
        // one from -249 up.
        var x = _rtContent.AnchoredPosition.X;
        _arrowLButton.Interactable = x <= -1;
        _arrowRButton.Interactable = x >= 1 - _scroll.Room.X;
    }

    private void ArrowMove(float moveValue)
    {
        var place = _rtContent.AnchoredPosition;
        // Stops at the ends: with a room of 250, a step right from -200 would reach -300 and is
        // held at -250.
        _rtContent.AnchoredPosition = place with { X = Math.Clamp(place.X + moveValue, -_scroll.Room.X, 0) };
    }
}
