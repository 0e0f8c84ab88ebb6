/*
 * Carries one expected judgement as plain values; SetupNoteList passes the list of them to the
 * score manager before play, with the music second in justSecond.
 */
namespace Vay.Ingame;

public partial class ChartPlayer
{
    /// <summary>A judgement that the chart expects.</summary>
    public sealed class NoteTypeData(NoteData.Type inNoteType, float inMusicSecond, bool inIsAd_lib, IngameScoreManager.NoteCategory inNnoteCategory)
    {
        public NoteData.Type noteType = inNoteType;
        public IngameScoreManager.NoteCategory noteCategory = inNnoteCategory;
        public float justSecond = inMusicSecond;
        public bool isAd_lib = inIsAd_lib;
    }
}
