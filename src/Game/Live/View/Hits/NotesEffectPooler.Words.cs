using Tempolane.Engine;

namespace Vay.Ingame;

// Effects that pile up at the marker cannot be read, so only the newest one is shown.
public sealed partial class NotesEffectPooler
{
    private SceneObject? _shownLook;

    private void ShowOnlyWordOf(NoteEffectController effect)
    {
        if (effect.Look is not { } look)
        {
            return;
        }

        if (_shownLook != look)
        {
            _shownLook?.SetActive(false);
        }

        look.SetActive(true);
        _shownLook = look;
    }
}
