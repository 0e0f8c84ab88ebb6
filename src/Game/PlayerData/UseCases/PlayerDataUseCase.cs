/*
 * Keeps one kind of player data in memory and turns it into text and back; a subclass names the
 * data and its types. It touches no file itself: the outcome of a load, save or deletion is handed
 * in as a response. A load has to come first, as it creates the Model, fills its Entity and sets
 * IsLoaded. GetSerializeEntity then gives the text to save, and a deletion drops the model until
 * the next load.
 */
using Vay.Crypto;
using Vay.PlayerDataAccessor;

namespace Vay;

/// <summary>Pairs the model that screens use with the entity that is saved.</summary>
public abstract class PlayerDataUseCase<TModel, TEntity>(Player player) : UseCaseBase(player), IPlayerDataUseCase
    where TModel : PlayerDataModel<TEntity>, new()
    where TEntity : PlayerDataEntity
{
    /// <summary>Null until the first load, and again after the data was deleted.</summary>
    public TModel? Model { get; private set; }

    public TEntity? Entity => Model?.Entity;

    public virtual string LocalFilePath => Path.Combine(PlayerDataUseCaseConst.LocalFileDirectoryPath, PlayerDataName + ".json");

    public virtual bool IsLoaded { get; private set; }

    public virtual bool UseServer => false;

    public abstract string PlayerDataName { get; }

    public virtual string LocalCompressFilePath => "";

    public virtual CryptoBase UseCrypto => new CryptoAes();

    public virtual bool ApplyLoadResponse(LoadPlayerDataInfoResponse response)
    {
        // Comes first, since Entity is null without a model. A repeated load fills the model that
        // is already there.
        initializeModel();
        switch (response.State)
        {
            case LoadPlayerDataInfoResponse.ResponseState.NotFound:
                Entity!.Init();
                break;
            case LoadPlayerDataInfoResponse.ResponseState.Succeeded:
                DeserializeEntityOverwrite(response.DataString);
                break;
            default:
                return false;
        }

        // The model has its turn once the entity is filled; only then does the data count as
        // loaded.
        Model!.OnDesirializedEntity();
        IsLoaded = true;
        return true;
    }

    public virtual bool ApplySaveResponse(SavePlayerDataInfoResponse response)
        => response.State == SavePlayerDataInfoResponse.ResponseState.Succeeded;

    public virtual bool ApplyDeleteResponse(DeletePlayerDataInfoResponse response)
    {
        // Data that was not there is as good as deleted.
        if (response.State is not (DeletePlayerDataInfoResponse.ResponseState.Succeeded or DeletePlayerDataInfoResponse.ResponseState.NotFound))
        {
            return false;
        }

        Model = null;
        IsLoaded = false;
        return true;
    }

    public virtual string GetSerializeEntity()
    {
        var model = Model ?? throw new InvalidOperationException($"{PlayerDataName} was never loaded and cannot be saved");
        // Must run before the entity becomes text, so that what the model does here is still
        // saved.
        model.OnSerializingEntity();
        return SerializeEntity();
    }

    /// <summary>What the text leaves out stays as it was. Text that cannot be read is an <see cref="ArgumentException"/>.</summary>
    public virtual void DeserializeEntityOverwrite(string json)
    {
        PlainJson.Overwrite(Entity!, json);
        Entity!.Migrate();
    }

    /// <summary>
    /// Unlike a deletion, this keeps the model and leaves IsLoaded as it is. Before the first load
    /// it does nothing.
    /// </summary>
    public virtual void Reset()
    {
        Model?.Reset();
        Entity?.Reset();
    }

    public string SerializeEntity() => PlainJson.ToText(Entity!, indented: true);

    public void initializeModel() => Model ??= new TModel();
}
