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

    public void Apply(HomeLocks locks)
    {
        var flags = locks.Flags;
        SetSubMenu(Allows(ButtonDisableFlag.SubMenu));
        SetBanners(Allows(ButtonDisableFlag.Banner), isAlpha: locks.IsInTutorial);
        mainMenu.SetButtonsInteractable(Allows(ButtonDisableFlag.MainMenuLive), Allows(ButtonDisableFlag.MainMenuNotLive));
        var common = CommonUIManager.Instance!;
        common.OutgameHeader?.HomeLocks = flags;
        common.IDRoomHeader?.SetVisible(Allows(ButtonDisableFlag.IdRoomHeader));
        common.RoomInviteNotice?.MakeRoom(isOnSquare: !locks.IsStageCovered);
        common.Communicate?.SetVisible(!locks.IsStageCovered);
        common.Communicate?.SetButtonsInteractable(!locks.IsChatLocked);
        if (locks.IsChatLocked)
        {
            common.Communicate?.CloseAll();
        }

        if (locks.IsInTutorial)
        {
            // Everything but the button that the step is about.
            SetSubMenu(false);
            mainMenu.SetButtonsInteractable(liveInteractable: locks.TutorialStep == ZRNTutorialHomeController.SongSelectStep, othersInteractable: false);
            mainMenu.SetGachaInteractable(locks.TutorialStep == ZRNTutorialHomeController.GachaStep);
            mainMenu.SetMemberListInteractable(locks.TutorialStep == ZRNTutorialHomeController.MemberStep);
            mainMenu.SetHeroListInteractable(locks.TutorialStep == ZRNTutorialHomeController.HeroStep && !DebugSettingsAsset.IsOffline);
        }
        else if (locks.IsChoosingRoomSong)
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

    private void SetSubMenu(bool isInteractable) => Array.ForEach(subMenu, button => button.Interactable = isInteractable);

    /// <param name="isAlpha">Makes the blocks invisible, so that the banners look normal but do not react.</param>
    private void SetBanners(bool isInteractable, bool isAlpha)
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
