using System.Numerics;
using Vay.BeatSync;

namespace Vay.Ingame;

/// <summary>Tunes the live. So far it holds only what the chart's records read.</summary>
public partial class IngameSettingsAsset
{
    public static IngameSettingsAsset? UseAsset { get; set; }

    /// <summary>World position of the stage's character container; chart positions are stored relative to it.</summary>
    public Vector3 CharacterContainerPosition;

    private bool _asSecond = false;
    private float _defaultNoteMarkerScale = 1;
    private float _leadTime = 1;

    public bool AsSecond => _asSecond;
    public float DefaultNoteMarkerScale => _defaultNoteMarkerScale;
    public float LeadTime => _leadTime;

    public float GetLeadTimeSecond(MusicTimeInfo clock) =>
        _asSecond ? _leadTime : clock.BeatToSec(clock.Beat - _leadTime, _leadTime);

    public float GetLeadTimeBeat(MusicTimeInfo clock) =>
        _asSecond ? clock.SecToBeat(_leadTime) : _leadTime;
}
