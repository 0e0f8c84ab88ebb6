namespace Vay;

/// <summary>One player of the present live.</summary>
public sealed partial class LivePlayerData
{
    public LSCommon.PBLivePlayer? pbLivePlayer;
}
