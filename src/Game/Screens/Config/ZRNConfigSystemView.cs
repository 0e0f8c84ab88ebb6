/*
 * Binds ten controls to the configuration, most of them plain copies of one value. Three do more
 * when changed: the lock also reaches the screen, the midnight switch reschedules the notices, and
 * the streamer mode can be refused. Nothing is saved here; the changes stay in the shared
 * ConfigDataModel until someone saves it.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Switches for the display, notices and streaming.</summary>
public sealed class ZRNConfigSystemView : ZRNConfigViewBase
{
    [FromScene] private ZRNConfigSegmentedControl _fanArt;
    [FromScene] private ZRNConfigSegmentedControl _live;
    [FromScene] private ZRNConfigSegmentedControl _lock;
    [FromScene] private ZRNConfigSegmentedControl _liveStream;
    [FromScene] private ZRNConfigSegmentedControl _timeline;
    [FromScene] private ZRNConfigSegmentedControl _member;
    [FromScene] private ZRNConfigSegmentedControl _notice;
    [FromScene] private ZRNConfigSegmentedControl _midnight;
    [FromScene] private ZRNConfigSegmentedControl _fps;
    [FromScene] private ZRNConfigSegmentedControl _nameLabel;

    public void Initialize()
    {
        Bind(_fanArt, () => Config.ChangeFanArtTips, isOn => Config.ChangeFanArtTips = isOn);
        // Stored the other way round: the control on means LiveTogetherInfo false. Both directions
        // must keep the negation.
        Bind(_live, () => !Config.LiveTogetherInfo, isOn => Config.LiveTogetherInfo = !isOn);
        // The inner assignment stores the value, and the same value then goes to the screen lock.
        Bind(_lock, () => Config.FixDisplay, isOn => ScreenUtility.SetLock(Config.FixDisplay = isOn));
        Bind(_liveStream, () => Config.StreamerMode, OnSetLiveStream);
        Bind(_timeline, () => Config.InfoSettingReply, isOn => Config.InfoSettingReply = isOn);
        Bind(_member, () => Config.InfoSettingRoomMemberIn, isOn => Config.InfoSettingRoomMemberIn = isOn);
        Bind(_notice, () => Config.InfoSettingAdmin, isOn => Config.InfoSettingAdmin = isOn);
        Bind(_midnight, () => Config.InfoSettingMidnight, isOn =>
        {
            Config.InfoSettingMidnight = isOn;
            // Runs after the setting is written, so that the scheduling can see the new value. It
            // stops with the view, through DestroyToken.
            InstancePushModel.SetInstacePush(DestroyToken).Forget("Scheduling notices");
        });
        // A choice by index, not a switch, so this uses the int form of Bind.
        Bind(_fps, () => Config.InfoSettingFps, index => Config.InfoSettingFps = index);
        Bind(_nameLabel, () => Config.InfoSettingNameLabel, isOn => Config.InfoSettingNameLabel = isOn);
        InitializeReset("TXT_UI@Setting_Tab_System", () =>
        {
            Config.SetDefaultSystem();
            ReflectConfigData();
        });
    }

    private void OnSetLiveStream(bool isOn)
    {
        // Only turning on can be refused; turning off always passes.
        if (isOn && !VolatileContext.Instance.IsEnableStreamerModeOn)
        {
            // Puts the control back to off without notice, so this handler is not called again.
            // The configuration was not touched yet and stays as it was.
            _liveStream.SetSelectWithoutNotify(0);
            this.NotifyAsync("TXT_UI@General_Title_Confirm", "TXT_UI@Setting_Sys_StreamMode_Desc01", "TXT_UI@General_CloseButton").Forget("Refusing the streamer mode");
            return;
        }

        Config.StreamerMode = isOn;
    }
}
