using Tempolane.Engine;

namespace Vay.Ingame;

// A hit's grade can be read beside its light. Words that pile up cannot, so only the newest one stands.
public sealed partial class NotesEffectPooler
{
    private SpaceText? _word;

    private void ShowOnlyWordOf(NoteEffectController effect)
    {
        if (effect.Word is not { } word)
        {
            return;
        }

        if (_word is { } old && old != word)
        {
            old.Object.SetActive(false);
        }

        word.Object.SetActive(true);
        _word = word;
    }
}
