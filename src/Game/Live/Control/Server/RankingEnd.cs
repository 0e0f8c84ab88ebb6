using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Tells the player that a score ranking has ended while they were busy with it, or takes no try.</summary>
internal static class RankingEnd
{
    /// <summary>For whoever wants to begin a try.</summary>
    public static Task TellAsync(CancellationToken cancellationToken) => TellAsync("TXT_UI@ScoreRanking_Over", cancellationToken);

    /// <summary>For whoever has finished one.</summary>
    public static Task TellTooLateAsync(CancellationToken cancellationToken) => TellAsync("TXT_UI@ScoreRanking_TooLate", cancellationToken);

    /// <summary>For whoever wants to begin a try that the server does not take.</summary>
    public static Task TellRefusedAsync(CancellationToken cancellationToken) => TellAsync("TXT_ERR@Refused_Title", "TXT_ERR@Refused_Text", cancellationToken);

    private static Task TellAsync(string textId, CancellationToken cancellationToken) => TellAsync("TXT_UI@ScoreRanking_OverTitle", textId, cancellationToken);

    private static Task TellAsync(string titleId, string textId, CancellationToken cancellationToken) => NewDialogManager.I.OpenEmergencyDialog()
        .SetButton1(MasterManager.GetText(titleId), MasterManager.GetText(textId), MasterManager.GetText("TXT_UI@General_CloseButton"))
        .AwaitClosedAsync(cancellationToken);
}
