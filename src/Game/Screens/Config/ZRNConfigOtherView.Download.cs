/*
 * Finds out how much content is missing, asks the player, and then enters the home menu with the
 * content labels and audio files to load. The size query decides the path: unknown ends in an
 * error, zero in a notice, and anything else in the question.
 */
using System.Globalization;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Downloads all content at once, on the loading screen before the home.</summary>
public sealed partial class ZRNConfigOtherView
{
    private const string DecisionButton = "TXT_UI@General_DecisionButton";

    /// <summary>
    /// Divides by 1024 * 1024, so 1572864 bytes read 1.50. The floor of 0.01 keeps a tiny download
    /// from showing as 0.00.
    /// </summary>
    internal static string Megabytes(long bytes) => MathF.Max(bytes / 1048576f, 0.01f).ToString("F2", CultureInfo.InvariantCulture);

    private static void StopPreview()
    {
        BgmManager.Instance.Alive()?.StopMusicPreview();
        BgmManager.Instance.Alive()?.UnloadPreviewBank();
    }

    private async Task DownloadAllAsync()
    {
        if (await QuerySizeAsync() is not { } size)
        {
            await this.NotifyAsync("TXT_UI@General_Error", "TXT_UI@Setting_Other_DL_Desc_Error", DecisionButton);
            return;
        }

        // Zero means that nothing is left to load, unlike null above, which means that the size
        // could not be found out.
        if (size == 0)
        {
            await this.NotifyAsync(ConfirmTitle, "TXT_UI@Setting_Other_DL_Desc_No", DecisionButton);
            return;
        }

        var question = TextFormat.Of("TXT_UI@Setting_Other_DL_Desc01", Megabytes(size));
        if (!await this.ConfirmAsync(ConfirmTitle, question, DecisionButton))
        {
            return;
        }

        GameInstance.Instance!.ReturnSongSelect = false;
        StopPreview();
        var entry = new UIMenuEntryParamBase
        {
            loadingLabels = [.. ResourceManager.Content.Keys],
            loadingAudioIds = AudioFileInstaller.Instance.Alive()?.GetAllDownloadList() ?? [],
        };
        GlobalCanvasManager.Instance!.InputGuard.Activate();
        TransitionManager.FadeOut(0.5f, Color.Black).Subscribe();
        await SceneSystem.Instance!.ChangeMainSceneAsync<Gpf.SceneBase>(SceneKeyDef.HomeMenu, entry);
        StopPreview();
    }

    /// <summary>Bytes still to download; null when they cannot be found out.</summary>
    private async Task<long?> QuerySizeAsync()
    {
        var guard = GlobalCanvasManager.Instance!.InputGuard;
        guard.Activate();
        try
        {
            // The catalog is refreshed before sizes are asked for, so they are worked out from the
            // renewed one. Without a host this step is skipped.
            if (ContentCatalog.HasHost && !await ContentCatalog.RefreshAsync().WaitAsync(DestroyToken))
            {
                return null;
            }

            // Adds content and audio; without an audio installer its share counts as 0.
            return await ResourceManager.RequestTestGetDownloadSizeAll().LastAsync(DestroyToken) + (AudioFileInstaller.Instance.Alive()?.GetAllDownloadSize() ?? 0);
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            // Cancellation is not caught here and reaches the caller, so a destroyed view shows no
            // error dialog. Other failures become null.
            Log.Warning($"The size of the download is unknown: {failure.Message}");
            return null;
        }
        finally
        {
            guard.Deactivate();
        }
    }
}
