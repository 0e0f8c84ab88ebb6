using R3;
using Tempolane.Engine;

namespace Vay;

// The actions that overwrite or delete data. Each asks first, and only one runs at a time.
public sealed partial class DebugMenu
{
    private bool _isChangingData;

    public void ServerDataSave() => Change("TXT_UI@Debug_AskCopyServer", async () =>
    {
        await Vay.ServerDataSave.BackUpAsync();
        await Vay.ServerDataSave.DownloadServerData();
        Toast.Show("Copied the server data");
    });

    public void AllContentsEnable() => Change("TXT_UI@Debug_AskComplete", async () =>
    {
        await Vay.ServerDataSave.BackUpAsync();
        await Vay.ServerDataSave.CompleteData();
        Restart();
    });

    public void DeleateOfflineLocalData() => Change("TXT_UI@Debug_AskDelete", async () =>
    {
        if (await PlayerController.Player.PlayerDataAccessorUseCase.DeletePlayerData().FirstAsync(DestroyToken))
        {
            Restart();
        }
        else
        {
            Object.SetActive(true);
        }
    });

    private static void Restart()
    {
        SoundManager.Instance.Alive()?.ForceUnloadBankAll();
        SoundManager.Instance.Alive()?.LoadBank("SE_SYS");
        GameInstance.GotoInitializeScene(isCacheClear: false);
    }

    private void Change(string questionId, Func<Task> change)
    {
        if (!_isChangingData)
        {
            ChangeAsync(questionId, change).Forget("A debug action on the saved data");
        }
    }

    private async Task ChangeAsync(string questionId, Func<Task> change)
    {
        _isChangingData = true;
        try
        {
            // Dialogs lie below the debug canvas.
            Object.SetActive(false);
            if (await this.ConfirmAsync("TXT_UI@Debug_AskTitle", questionId))
            {
                await change();
            }
            else
            {
                Object.SetActive(true);
            }
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Toast.Show(RichText.Literal(failure.Message));
        }
        finally
        {
            _isChangingData = false;
        }
    }
}
