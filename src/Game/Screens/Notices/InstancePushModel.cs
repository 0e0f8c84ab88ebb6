namespace Vay;

/// <summary>The set-up of push notifications. The game schedules none.</summary>
public static class InstancePushModel
{
    public static Task SetInstacePush(CancellationToken cancellationToken) => Task.CompletedTask;
}
