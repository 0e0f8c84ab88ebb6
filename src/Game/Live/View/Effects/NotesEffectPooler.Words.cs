using Tempolane.Engine;

namespace Vay.Ingame;

// A hit's grade can be read below the marker. Words that pile up cannot, so only the newest one stands.
public sealed partial class NotesEffectPooler
{
    private const float BelowMarker = 0.24f;

    private SpaceText? _word;

    protected override void OnLateUpdate()
    {
        if (_word is { Object.IsActive: true } word && NoteMarker.Current.Alive() is { } marker && Camera.Main is { } camera)
        {
            word.Transform.Position = marker.Transform.Position - camera.Transform.Up * BelowMarker;
        }
    }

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
