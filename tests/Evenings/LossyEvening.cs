using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Evenings;

/// <summary>An online evening on a line that loses responses. The player presses "Try again" whenever the game asks.</summary>
public sealed class LossyEvening : OnlineEvening
{
    private int _retries;

    public void WithRetries()
    {
        Reflex = TryAgain;
        PlayEvening();
        Assert.True(_retries > 20, $"Only {_retries} responses were lost");
    }

    private void TryAgain()
    {
        if (NewDialogManager.I is { AnyShowingEmergencyDialog: true } && TopDialog is { } dialog && CanTap("Ok", dialog.Object)
            && Texts(dialog.Object).Contains(MasterManager.GetText("TXT_ERR@Button_Retry")))
        {
            _retries++;
            TapInHaste("Ok", dialog.Object).Seconds(0.5);
        }
    }
}
