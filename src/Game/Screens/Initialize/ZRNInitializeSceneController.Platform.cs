namespace Vay.Initialize;

// Steps of the start for push notices and purchases. The desktop has neither, so they succeed at once.
public sealed partial class ZRNInitializeSceneController
{
    /// <summary>Does nothing: the game API's failure hook has shown the error already.</summary>
    public static void NetworkErrorHandling(Exception error) { }

    /// <inheritdoc cref="NetworkErrorHandling"/>
    public static void ShowErrorDialog(int category, int errorCode) { }

    public static bool IsPushTokenRegistered() => true;

    public static string? GetPushToken() => null;

    public static void SavePushTokenRegistered() { }

    private static Task<bool> SendAPI_PlayerNoticeTokenSetAsync() => Task.FromResult(true);

    private static Task<bool> Exec_PurchaseInitAsync(CancellationToken cancellationToken) => Task.FromResult(true);
}
