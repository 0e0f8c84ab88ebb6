/*
 * Shows today's reward, the login counts and the rewards offered for tomorrow. UpdateViewState
 * fills the rows and marks the reserved one; OnClick stores the player's choice in the model
 * before the base class closes the screen. Rows count from 0 and ReserveNo from 1, so both
 * directions convert.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The daily bonus, with the choice of tomorrow's.</summary>
public sealed class ZRNLoginBonusNormalView : ZRNLoginBonusViewBase<NormalLoginBonusModel>
{
    private const int PrimeRewardIndex = 2;
    private const int PrimeLocked = 1;
    private const int PrimeUnlocked = 2;

    [FromScene] private RewardItemsView _reserveItemsView;
    [FromScene] private UITextPro _login;

    private IEnumerable<(int Index, ZRNLoginBonusItem Item)> Choices => _reserveItemsView.Items.Cast<ZRNLoginBonusItem>().Index();

    public void SetLoginDaysText()
    {
        var logins = PlayerController.Player.PlayerInfoUseCase.LoginInfo;
        _login.Text = TextFormat.Of("TXT_UI@LoginBonus_TotalAndSerialLoginDaysFormat", logins?.TotalLoginCount ?? 0, logins?.SerialLoginCount ?? 0);
    }

    protected override void UpdateViewState()
    {
        ShowHero();
        base.UpdateViewState();
        foreach (var (index, row) in Choices)
        {
            row.Setup(_loginBonus!.ReserveRewards.ElementAtOrDefault(index) ?? RewardModel.Empty, isNewLine: true);
            // ReserveNo 1 turns on the row at index 0.
            if (index + 1 == _loginBonus.ReserveNo)
            {
                row.Toggle.IsOn = true;
            }

            if (index == PrimeRewardIndex)
            {
                row.Switcher.SwitchActive(PrimeOffer.IsPrime ? PrimeUnlocked : PrimeLocked);
                // Without prime the third row stays visible in its locked look but cannot be
                // chosen.
                row.Toggle.Interactable = PrimeOffer.IsPrime;
            }
        }

        SetLoginDaysText();
        PlayLoginBonusSe();
    }

    protected override void OnClick()
    {
        // If no toggle is on, the default pair holds a null item, the pattern fails and the
        // reservation stays unchanged.
        if (Choices.FirstOrDefault(choice => choice.Item.Toggle.IsOn) is (var index, not null))
        {
            _loginBonus!.ChangeReserveNo(index + 1);
        }

        base.OnClick();
    }
}
