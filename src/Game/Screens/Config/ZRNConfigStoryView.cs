using Tempolane.Engine;

namespace Vay;

/// <summary>How fast stories type their text, and whether they go on by themselves.</summary>
public sealed class ZRNConfigStoryView : ZRNConfigViewBase
{
    [FromScene] private ZRNConfigSegmentedControl _scrollSpeed;
    [FromScene] private ZRNConfigSegmentedControl _auto;

    public void Initialize()
    {
        Bind(_scrollSpeed, () => Config.StoryTextSpeed, index => Config.StoryTextSpeed = index);
        Bind(_auto, () => Config.StoryAutoMode, isOn => Config.StoryAutoMode = isOn);
        InitializeReset("TXT_UI@Setting_Tab_Story", () =>
        {
            Config.SetDefaultStory();
            ReflectConfigData();
        });
    }
}
