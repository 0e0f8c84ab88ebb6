namespace Gpf
{
    /// <summary>What a caller hands to the scene that it opens.</summary>
    public class SceneEntryParamBase;

    /// <summary>What a scene leaves behind for whoever hears that it was unloaded.</summary>
    public class SceneExitParamBase;
}

namespace Vay
{
    /// <summary>Tells the loading screen what must be present before a scene opens.</summary>
    public class VaySceneEntryParamBase : Gpf.SceneEntryParamBase
    {
        /// <summary>Content labels to download first.</summary>
        public List<string> loadingLabels = [];

        /// <summary>Sound files to install first, when the sound manager plays from installed files.</summary>
        public List<string> loadingAudioIds = [];

        public bool forceUpdateCatalog;
        public bool hideDownloadBar;

        /// <summary>First start of the app: the loading screen closes without downloading.</summary>
        public bool firstBoot;

        /// <summary>The loading screen shows the download size and asks before it loads.</summary>
        public bool needCheckDownload;
    }

    public class UIMenuEntryParamBase : VaySceneEntryParamBase;
}
