using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Tells the player that a score ranking has ended while they were busy with it.</summary>
internal static class RankingEnd
{
    /// <summary>For whoever wants to begin a try.</summary>
    public static Task TellAsync(CancellationToken cancellationToken) => TellAsync("TXT_UI@ScoreRanking_Over", cancellationToken);

    /// <summary>For whoever has finished one.</summary>
    public static Task TellTooLateAsync(CancellationToken cancellationToken) => TellAsync("TXT_UI@ScoreRanking_TooLate", cancellationToken);

    private static Task TellAsync(string textId, CancellationToken cancellationToken) => NewDialogManager.I.OpenEmergencyDialog()
        .SetButton1(MasterManager.GetText("TXT_UI@ScoreRanking_OverTitle"), MasterManager.GetText(textId), MasterManager.GetText("TXT_UI@General_CloseButton"))
        .AwaitClosedAsync(cancellationToken);
}
