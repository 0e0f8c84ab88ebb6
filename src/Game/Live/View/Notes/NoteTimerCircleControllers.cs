using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>A ring that closes on a note and flares up just before its time. The player may switch it off in the flat mode.</summary>
public class NoteTimerCircleController : Component
{
    [FromScene] private LaneGlyph _ring;

    private float _width;

    protected LaneGlyph Ring => _ring;

    /// <summary>The live is played in the flat mode.</summary>
    public bool IsFlat { get; set; }

    private bool IsSwitchedOff =>
        IsFlat && PlayerController.Player?.ConfigDataUseCase.Model is { NotRingEffect: true };

    public void Init(InputType inputType) =>
        Init(IngameSettingsAsset.UseAsset?.TimerCircleStartScale ?? 1, IngameSettingsAsset.UseAsset?.TimerCircleLineWidth ?? 1, inputType);

    public virtual void Init(float startScale, float width, InputType inputType)
    {
        _width = width;
        _ring.Size = startScale;
        _ring.Extra = 0;
    }

    /// <param name="t">The time that is left, 1 for the moment at which the ring appears.</param>
    public void SetRadius(float t)
    {
        // A closed ring still shows around its note, so only a width of 0 hides it.
        _ring.Extra = t <= 1 && !IsSwitchedOff ? _width : 0;
        _ring.Amount = Math.Clamp(t, 0, 1);
    }

    public void SetEmission(float t)
    {
        var full = IngameSettingsAsset.UseAsset?.TimerCircleEmissionTiming ?? 0;
        _ring.Light = t < 0 ? Math.Clamp(4 * t + 1.2f, 0, 1) : t < full ? 1 : 1 - Math.Min(3 * t, 1);
    }
}

/// <summary>A ring in the colour of the hand that the note asks for, which stands a little to its side.</summary>
public sealed class TapNoteTimerCircleController : NoteTimerCircleController
{
    [FromScene] private Color _eitherColor = Color.White;
    [FromScene] private Color _rightColor = Color.White;
    [FromScene] private Color _leftColor = Color.White;
    [FromScene] private Color _bothColor = Color.White;

    /// <summary>How far a note for one hand stands to its side.</summary>
    [FromScene(Optional = true)] private float _sideShift;

    /// <summary>What lies below a note that calls a skill, and goes along with it.</summary>
    [FromScene(Optional = true)] private LaneGlyph? _star;

    public override void Init(float startScale, float width, InputType inputType)
    {
        base.Init(startScale, width, inputType);
        Ring.Color = inputType switch
        {
            InputType.Left => _leftColor,
            InputType.Right => _rightColor,
            InputType.Both => _bothColor,
            _ => _eitherColor,
        };
        Ring.Shift = inputType switch
        {
            _ when PlayerController.Player?.DebugGameConfigUseCase.Model is { IngamePlayMode: ChartPlayer.PlayMode.UpDown } => 0,
            InputType.Left => -_sideShift,
            InputType.Right => _sideShift,
            _ => 0,
        };
        _star?.Shift = Ring.Shift;
    }
}
