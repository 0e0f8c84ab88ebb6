using Pitch = Vay.TempoCodeAsset.Pitch;

namespace Vay;

public partial class NoteData
{
    private const int Semitones = 12;

    /// <summary>The octave of each block of twelve pitch values.</summary>
    private static readonly int[] BlockOctaves = [2, 3, 4, 1, 5, 6];

    /// <summary>Transposes every sound of the note.</summary>
    public void ModulateAll(int semitones)
    {
        pitch = Modulate(pitch, semitones);
        lastPitch = Modulate(lastPitch, semitones);
        foreach (var point in longNoteJudgementTimes ?? [])
        {
            point.pitch = Modulate(point.pitch, semitones);
        }
    }

    /// <summary>The pitch so many semitones higher, or none when that lies outside C1 to C6.</summary>
    public static Pitch Modulate(Pitch pitch, int semitones)
    {
        if (semitones == 0 || pitch == Pitch.NonePitch)
        {
            return pitch;
        }

        // The values are not in pitch order, so the way leads over octave and note.
        var index = (int)pitch - 1;
        var height = BlockOctaves[index / Semitones] * Semitones + index % Semitones + semitones;
        var lowest = TempoCodeAsset.OctaveMin * Semitones;
        var highest = TempoCodeAsset.OctaveMax * Semitones;
        if (height < lowest || height > highest)
        {
            return Pitch.NonePitch;
        }

        return (Pitch)(Array.IndexOf(BlockOctaves, height / Semitones) * Semitones + height % Semitones + 1);
    }
}
