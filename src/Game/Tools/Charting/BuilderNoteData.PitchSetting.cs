using Pitch = Vay.TempoCodeAsset.Pitch;

namespace Vay.ChartBuilder;

public partial class BuilderNoteData
{
    /// <summary>A pitch as a note name and an octave to choose from.</summary>
    [Serializable]
    public class PitchSetting
    {
        public static readonly string[] noteNames = ["None", "C", "C#", "D", "D#", "E", "F", "F#", "G", "G#", "A", "A#", "B"];
        public static readonly string[] octaveNames = ["2", "3", "4", "5"];

        public int noteIndex;
        public int octaveIndex;
        public Note note;
        public Octave octave;

        [NonSerialized] private Pitch _shown = Pitch.NonePitch;

        public enum Note
        {
            None = 0, C, CSharp, D, DSharp, E, F, FSharp, G, GSharp, A, ASharp, B,
        }

        public enum Octave
        {
            Plus2 = 0, Plus3, Plus4, Plus5,
        }

        /// <summary>The values of a pitch are not in the order of its names, so the way leads over the name.</summary>
        public static Pitch Convert(Note note, Octave octave) =>
            note != Note.None && Enum.TryParse<Pitch>(note + Digits(octave.ToString()), out var pitch) ? pitch : Pitch.NonePitch;

        public void Convert(Pitch p, out Note note, out Octave octave)
        {
            note = Note.None;
            octaveIndex = 0;
            if (p != Pitch.NonePitch)
            {
                var name = p.ToString();
                octaveIndex = GetOctaveNameIndex(Digits(name));
                note = Enum.Parse<Note>(name.TrimEnd("0123456789".ToCharArray()));
            }

            octave = (Octave)octaveIndex;
            noteIndex = (int)note;
        }

        /// <summary>The first octave stands for those that are not offered.</summary>
        public int GetOctaveNameIndex(string octaveName) => Math.Max(Array.IndexOf(octaveNames, octaveName), 0);

        public void SetPitchData(int noteIndexValue, int octaveIndexValue)
        {
            (noteIndex, note) = (noteIndexValue, (Note)noteIndexValue);
            (octaveIndex, octave) = (octaveIndexValue, (Octave)octaveIndexValue);
        }

        /// <summary>The chosen pitch. A stored one outside the offered octaves is kept until the author chooses another.</summary>
        internal Pitch Edited(Pitch stored) => Shows(stored) ? stored : Convert(note, octave);

        /// <summary>Takes over what the author has chosen since the pitch was last shown, then shows the pitch.</summary>
        internal void Update(ref Pitch pitch)
        {
            pitch = Shows(_shown) ? pitch : Edited(pitch);
            Show(pitch);
        }

        internal void Show(Pitch pitch)
        {
            Convert(pitch, out note, out octave);
            _shown = pitch;
        }

        private bool Shows(Pitch pitch)
        {
            new PitchSetting().Convert(pitch, out var shownNote, out var shownOctave);
            return (shownNote, shownOctave) == (note, octave);
        }

        private static string Digits(string text) => string.Concat(text.Where(char.IsAsciiDigit));
    }
}
