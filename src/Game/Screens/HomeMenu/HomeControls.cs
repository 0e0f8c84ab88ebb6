using Tempolane.Engine;
using ButtonDisableFlag = Vay.ZRNHomeMenuController.ButtonDisableFlag;

namespace Vay;

/// <summary>Switches the home's controls on and off: its own buttons and banners, the global menu and the header.</summary>
/// <param name="subMenu">The small buttons, <paramref name="liveStreaming"/> among them.</param>
/// <param name="eventBlock">Like the other blocks, it lies over a banner that cannot be pressed.</param>
internal sealed class HomeControls(ZRNOutgameGlobalMenuController mainMenu, UIButton[] subMenu, UIButton liveStreaming, Graphic eventBlock, Graphic? finaleBlock, Graphic informationBlock)
{
    private readonly Color _eventBannerBlockColor = eventBlock.Color;
    private readonly Color _informationBlockColor = informationBlock.Color;

    /// <param name="isStageCovered">The room's header would lie on the controls of another screen.</param>
    public void Apply(HomeLocks locks, bool isTutorial, bool isStageCovered)
    {
        var flags = locks.Flags | (isTutorial ? ButtonDisableFlag.Banner : ButtonDisableFlag.None);
        SetSubMenu(Allows(ButtonDisableFlag.SubMenu));
        SetBanners(Allows(ButtonDisableFlag.Banner), isAlpha: isTutorial);
        var common = CommonUIManager.Instance!;
        common.OutgameHeader?.SetButtonsInteractable(
            Allows(ButtonDisableFlag.HeaderLevel), Allows(ButtonDisableFlag.HeaderBoost), Allows(ButtonDisableFlag.HeaderBitMoney), Allows(ButtonDisableFlag.HeaderConfig));
        common.OutgameHeader?.SetBackButtonInteractable(Allows(ButtonDisableFlag.HeaderBack));
        mainMenu.SetButtonsInteractable(Allows(ButtonDisableFlag.MainMenuLive), Allows(ButtonDisableFlag.MainMenuNotLive));
        common.IDRoomHeader?.SetVisible(Allows(ButtonDisableFlag.IdRoomHeader) && !isStageCovered);
        if (locks.IsChoosingRoomSong)
        {
            // What does not leave the room stays usable.
            SetSubMenu(true);
            liveStreaming.Interactable = false;
            mainMenu.SetHeroListInteractable(true);
            mainMenu.SetMemberListInteractable(true);
            mainMenu.SetGachaInteractable(true);
            mainMenu.SetShopInteractable(true);
            mainMenu.SetStoryInteractable(false);
        }

        bool Allows(ButtonDisableFlag control) => ZRNHomeMenuController.IsFlagButtonInteractable((uint)flags, (uint)control);
    }

    public void SetSubMenu(bool isInteractable) => Array.ForEach(subMenu, button => button.Interactable = isInteractable);

    /// <param name="isAlpha">Makes the blocks invisible, so that the banners look normal but do not react.</param>
    public void SetBanners(bool isInteractable, bool isAlpha)
    {
        SetBlock(eventBlock, _eventBannerBlockColor);
        SetBlock(finaleBlock, _eventBannerBlockColor);
        SetBlock(informationBlock, _informationBlockColor);

        void SetBlock(Graphic? block, Color color)
        {
            block?.Object.SetActive(!isInteractable);
            block?.Color = isAlpha ? Color.Clear : color;
        }
    }
}
