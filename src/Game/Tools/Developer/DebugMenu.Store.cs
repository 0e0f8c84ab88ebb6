using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

// The actions that overwrite or delete data. Each asks first, and only one runs at a time.
public sealed partial class DebugMenu
{
    private bool _isChangingData;

    /// <summary>The menu opens again after the question, unless the developer has left the screen.</summary>
    private bool _reopens;

    public void ServerDataSave() => Change("TXT_UI@Debug_AskCopyServer", async () =>
    {
        await Vay.ServerDataSave.BackUpAsync();
        await Vay.ServerDataSave.DownloadServerData();
        Toast.Show("Copied the server data");
        return false;
    });

    public void AllContentsEnable() => Change("TXT_UI@Debug_AskComplete", async () =>
    {
        await Vay.ServerDataSave.BackUpAsync();
        await Vay.ServerDataSave.CompleteData();
        return true;
    });

    public void DeleateOfflineLocalData() =>
        Change("TXT_UI@Debug_AskDelete", () => PlayerController.Player.PlayerDataAccessorUseCase.DeletePlayerData().FirstAsync(DestroyToken));

    private static void Restart()
    {
        SoundManager.Instance.Alive()?.ForceUnloadBankAll();
        SoundManager.Instance.Alive()?.LoadBank("SE_SYS");
        GameInstance.GotoInitializeScene(isCacheClear: false);
    }

    /// <param name="questionId">What the developer must confirm.</param>
    /// <param name="change">Answers whether the game must restart.</param>
    private void Change(string questionId, Func<Task<bool>> change)
    {
        if (!_isChangingData)
        {
            ChangeAsync(questionId, change).Forget("A debug action on the saved data");
        }
    }

    private async Task ChangeAsync(string questionId, Func<Task<bool>> change)
    {
        var restarts = false;
        (_isChangingData, _reopens) = (true, true);

        // Dialogs lie below the debug canvas.
        Object.SetActive(false);
        try
        {
            restarts = await this.ConfirmAsync("TXT_UI@Debug_AskTitle", questionId) && await change();
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or HttpException)
        {
            Toast.Show(RichText.Literal(failure.Message));
        }
        finally
        {
            _isChangingData = false;
            if (restarts)
            {
                Restart();
            }
            else if (_reopens && this.IsAlive())
            {
                Object.SetActive(true);
            }
        }
    }
}
