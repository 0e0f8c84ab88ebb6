using Tempolane.Engine;

namespace Vay.ChartBuilder;

// These clips do their work when they are edited, none while the timeline plays.

public sealed class NotePlayableBehaviour : TimelineBehaviour;

public sealed class LongNoteSettingPlayableBehaviour : TimelineBehaviour;

public sealed class PlayVoiceSettingPlayableBehaviour : TimelineBehaviour;

public sealed class CommentPlayableBehaviour : TimelineBehaviour;

public sealed class LanePlayableBehaviour : TimelineBehaviour;

public sealed class RangeSettingPlayableBehaviour : TimelineBehaviour;

public sealed class FlatModePlayableBehaviour : TimelineBehaviour;
