/*
 * Holds the choices for automatic lives as properties, apart from the entity that is stored.
 * OnDesirializedEntity fills the properties from the entity and OnSerializingEntity writes them
 * back, so a changed property reaches the entity only through the latter. A new choice needs a
 * line in both methods, or it is lost on one of the two ways.
 */
namespace Vay;

/// <summary>How the player wants lives that play themselves.</summary>
public sealed class AutoLiveDetailModel : PlayerDataModel<AutoLiveDetailEntity>
{
    public override AutoLiveDetailEntity Entity { get; } = new();

    public bool IsFavoriteOnly { get; set; }
    public AutoLiveDetailEntity.AutoLiveDeckType AutoLiveDeckType { get; set; }
    public AutoLiveDetailEntity.AutoLiveFPS AutoLiveFPS { get; set; }
    /// <summary>
    /// This and the next two start switched on, until an entity is read in.
    /// </summary>
    public bool NoteSe { get; set; } = true;
    public bool Comment { get; set; } = true;
    public bool Favo { get; set; } = true;

    public static AutoLiveDetailModel Get() => PlayerController.Player.AutoLiveDetailUseCase.Model!;

    public static void SaveLocalData() => SaveInBackground(PlayerController.Player.AutoLiveDetailUseCase);

    public override void OnSerializingEntity()
    {
        Entity.isFavoriteOnly = IsFavoriteOnly;
        Entity.autoLiveDeckType = AutoLiveDeckType;
        Entity.autoLiveFPS = AutoLiveFPS;
        Entity.noteSE = NoteSe;
        Entity.comment = Comment;
        Entity.favo = Favo;
    }

    public override void OnDesirializedEntity()
    {
        IsFavoriteOnly = Entity.isFavoriteOnly;
        AutoLiveDeckType = Entity.autoLiveDeckType;
        AutoLiveFPS = Entity.autoLiveFPS;
        NoteSe = Entity.noteSE;
        Comment = Entity.comment;
        Favo = Entity.favo;
    }
}
