namespace Vay;

public partial class TempoCodeAsset
{
    /// <summary>The notes of an octave by semitones.</summary>
    public enum PitchNote
    {
        C = 0, CSharp, D, DSharp, E, F, FSharp, G, GSharp, A, ASharp, B,
    }

    /// <summary>The pitch of a note's sound. The octaves 1 and 5 came later, so the values are not in pitch order.</summary>
    public enum Pitch
    {
        NonePitch = 0,
        C2 = 1, CSharp2 = 2, D2 = 3, DSharp2 = 4, E2 = 5, F2 = 6, FSharp2 = 7, G2 = 8, GSharp2 = 9, A2 = 10, ASharp2 = 11, B2 = 12,
        C3 = 13, CSharp3 = 14, D3 = 15, DSharp3 = 16, E3 = 17, F3 = 18, FSharp3 = 19, G3 = 20, GSharp3 = 21, A3 = 22, ASharp3 = 23, B3 = 24,
        C4 = 25, CSharp4 = 26, D4 = 27, DSharp4 = 28, E4 = 29, F4 = 30, FSharp4 = 31, G4 = 32, GSharp4 = 33, A4 = 34, ASharp4 = 35, B4 = 36,
        C1 = 37, CSharp1 = 38, D1 = 39, DSharp1 = 40, E1 = 41, F1 = 42, FSharp1 = 43, G1 = 44, GSharp1 = 45, A1 = 46, ASharp1 = 47, B1 = 48,
        C5 = 49, CSharp5 = 50, D5 = 51, DSharp5 = 52, E5 = 53, F5 = 54, FSharp5 = 55, G5 = 56, GSharp5 = 57, A5 = 58, ASharp5 = 59, B5 = 60,
        C6 = 61,
    }
}
