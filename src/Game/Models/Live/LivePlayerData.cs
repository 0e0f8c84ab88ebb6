namespace Vay.Ingame;

/// <summary>One player of the present live.</summary>
public sealed partial class LivePlayerData
{
    public LSCommon.PBLivePlayer? pbLivePlayer;
    public int score;
    public int combo;

    /// <summary>How well the player hits the notes, from 0 to 1, as the live server last told.</summary>
    public float noteSuccessRate;
}
