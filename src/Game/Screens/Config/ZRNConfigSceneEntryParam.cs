namespace Vay;

/// <summary>Says from where the settings were opened.</summary>
public sealed class ZRNConfigSceneEntryParam : UIMenuEntryParamBase
{
    /// <summary>From the story player: only the tabs that matter there are shown.</summary>
    public bool storyMode;

    /// <summary>From the streamer-mode link of the song select: opens on the System tab.</summary>
    public bool songSelectStreamer;
}
