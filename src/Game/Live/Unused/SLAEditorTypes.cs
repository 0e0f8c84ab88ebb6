/*
 * Declares types without members of their own: components, edit modes, timeline behaviours, a
 * marker and a few plain classes. What sets them apart is their name, namespace and base class, so
 * treat these as part of the saved format when changing anything here.
 */
using Tempolane.Engine;

namespace Vay.SLAEditor;

// The stage-light tool's own types. They do nothing in the game: they exist so that files saved by the tool still load.

public sealed class SLAEditorController : Component;
public sealed class SLAEditorKeyInputController : Component;
public sealed class SLAEditorMaintenance : Component;
public sealed class SLAEditorMediator : Component;
public sealed class SLAEditorModeControllerMediator : Component;
public sealed class SLAEditorSetting : Component;
public sealed class SLAEditorVolatile : Component;
public sealed class SLALightTypeColorSet : Component;
public sealed class SLAPositionObject : Component;
public sealed class SLAPositionObjectContainer : Component;
public sealed class SLAPreviewPlayer : Component;
public sealed class EditModeController : Component;

/// <summary>
/// A class in spite of its prefix, so it can be created itself; it is left unsealed for the modes
/// below to derive from.
/// </summary>
public class IEditModeView : Component;
/// <summary>
/// A middle layer: a test for this type picks out CharaColorMode, while a test for IEditModeView
/// matches the other modes as well.
/// </summary>
public class IColorMode : IEditModeView;
public sealed class ActivationMode : IEditModeView;
public sealed class ArtSpotMode : IEditModeView;
public sealed class CharaColorMode : IColorMode;
public sealed class FogMode : IEditModeView;
public sealed class GimmickMode : IEditModeView;
public sealed class MonitorMode : IEditModeView;
public sealed class MusicItemMode : IEditModeView;
public sealed class OverlayMode : IEditModeView;
public sealed class PenLightMode : IEditModeView;
public sealed class StageLightMode : IEditModeView;

/// <summary>
/// Without a base class, this and the next type are not components, unlike the modes above.
/// </summary>
public sealed class EditModeInspector;
public sealed class StageSet;

[SceneData]
public sealed class SLAEditorSaveData;

/// <summary>
/// These behaviours and mixers override nothing, so whatever happens on a frame comes from the base
/// class alone.
/// </summary>
public sealed class SLAGimmickPlayableBehaviour : TimelineBehaviour;
public sealed class SLAMusicItemPlayableBehaviour : TimelineBehaviour;
public sealed class SLAArtSpotTrackMixer : TimelineBehaviour;
public sealed class SLAFogTrackMixer : TimelineBehaviour;
public sealed class SLAMusicItemMixerPlayable : TimelineBehaviour;
public sealed class SLAOverlayTrackMixer : TimelineBehaviour;
public sealed class SLAPenlightTrackMixer : TimelineBehaviour;
public sealed class SLAPositionTrackMixer : TimelineBehaviour;
public sealed class SLAStageLightTrackMixer : TimelineBehaviour;
public sealed class SLAThroughColorTrackMixer : TimelineBehaviour;
public sealed class ThroughParamMixer : TimelineBehaviour;

/// <summary>
/// Has no data of its own, not even a colour.
/// </summary>
public sealed class SLAColorMarker : TimelineMarker;
