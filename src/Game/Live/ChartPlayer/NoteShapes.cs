namespace Vay.Ingame;

/// <summary>The look of the notes that the player has chosen.</summary>
public static class NoteShapes
{
    /// <summary>Its place in the asset of all looks. A look that the player cannot use any more gives way to the last good one, for good.</summary>
    public static int ChooseIndex()
    {
        if (PlayerController.Player?.ConfigDataUseCase.Model is not { } config)
        {
            return 0;
        }

        var chosen = config.NoteShapePattern;
        if (!NoteUIPatternModel.Get(chosen).IsAvailable())
        {
            chosen = NoteUIPatternModel.Get(config.NoteShapePatternOld).IsAvailable()
                ? config.NoteShapePatternOld
                : ZRNConfigSceneAsset.Instance?.NoteShapeDefaultPattern ?? 0;
            config.NoteShapePattern = config.NoteShapePatternOld = chosen;
        }

        return NoteUIPatternModel.Get(chosen).NoteArrayNumber;
    }
}
