using R3;
using Tempolane.Engine;

namespace Vay;

public abstract class ModelBase;

/// <summary>What the game knows and does with one kind of player data. Its entity is what is saved.</summary>
public abstract class PlayerDataModel<TEntity> : ModelBase
    where TEntity : PlayerDataEntity
{
    /// <summary>One and the same object for the whole life of the model.</summary>
    public abstract TEntity Entity { get; }

    /// <summary>Brings the entity up to date before it is saved.</summary>
    public virtual void OnSerializingEntity()
    {
    }

    /// <summary>Takes over what was loaded.</summary>
    public virtual void OnDesirializedEntity()
    {
    }

    public virtual void Reset()
    {
    }

    /// <summary>Saves one kind of data while the game goes on. A failed write stays pending, and the player is told.</summary>
    protected static void SaveInBackground(IPlayerDataUseCase useCase)
        => PlayerController.Player.PlayerDataAccessorUseCase.SaveLocalPlayerData(useCase).LastAsync().Forget($"Saving {useCase.PlayerDataName}");
}
