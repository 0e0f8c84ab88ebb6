using Tempolane.Engine;

namespace Vay.BeatSync;

/// <summary>Starts, stops and moves the timelines of a stage, each of which may be missing.</summary>
internal static class TimelineSwitches
{
    public static void Restart(this TimelinePlayer? player)
    {
        if (player != null)
        {
            player.Object.SetActive(true);
            player.Time = 0;
            player.Play();
        }
    }

    public static void SwitchOff(this TimelinePlayer? player)
    {
        if (player != null)
        {
            player.Stop();
            player.Object.SetActive(false);
        }
    }

    public static void MoveTo(this TimelinePlayer? player, float second)
    {
        if (player is { Asset: not null })
        {
            player.Time = Math.Min(second, player.Duration);
        }
    }
}
