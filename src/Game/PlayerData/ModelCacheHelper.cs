/*
 * Turns the keys of a master table into ids or cached models. Methods without a primary id read a
 * flat table; the Secondary ones first pick the inner table of primaryId, or the given defaults
 * when there is none. Models come from ModelCache, which creates and keeps those that are missing,
 * so a listing also fills the cache.
 */
namespace Vay;

/// <summary>Lists the models of a whole table, in its order. The caller's own collection is emptied, filled and given back.</summary>
public static class ModelCacheHelper
{
    public static Dictionary<int, TModel> GetAll<TRecord, TModel>(Dictionary<int, TModel> buffer, IReadOnlyDictionary<int, TRecord> master)
        where TModel : ICachedModel<int>, new()
    {
        buffer.Clear();
        foreach (var id in master.Keys)
        {
            // Add cannot meet a duplicate, as the buffer was just emptied and the table's keys are
            // unique.
            buffer.Add(id, ModelCache<int, TModel>.Get(id));
        }

        return buffer;
    }

    /// <summary>
    /// Reads the keys alone and creates no models.
    /// </summary>
    public static List<int> GetAllIds<TRecord>(List<int> buffer, IReadOnlyDictionary<int, TRecord> master)
    {
        buffer.Clear();
        buffer.AddRange(master.Keys);
        return buffer;
    }

    public static List<TModel> GetAllModels<TRecord, TModel>(List<TModel> buffer, IReadOnlyDictionary<int, TRecord> master)
        where TModel : ICachedModel<int>, new()
    {
        buffer.Clear();
        // The models are the shared instances: a change made through this list is seen by others
        // who hold the same model.
        buffer.AddRange(master.Keys.Select(ModelCache<int, TModel>.Get));
        return buffer;
    }

    public static Dictionary<int, TModel> GetAllSecondary<TRecord, TModel>(
        int primaryId,
        Dictionary<int, TModel> buffer,
        IReadOnlyDictionary<int, IReadOnlyDictionary<int, TRecord>> master,
        IReadOnlyDictionary<int, TRecord> defaults)
        where TModel : ICachedModel<int, int>, new()
    {
        buffer.Clear();
        // With primaryId 7 missing and defaults holding 1 and 2, the result is the models of (7,
        // 1) and (7, 2).
        foreach (var id in master.GetValueOrDefault(primaryId, defaults).Keys)
        {
            // The buffer is keyed by the second id alone, so it holds the models of one primaryId
            // at a time.
            buffer.Add(id, ModelCache<int, int, TModel>.Get(primaryId, id));
        }

        return buffer;
    }

    public static List<int> GetAllSecondaryIds<TRecord>(
        int primaryId,
        List<int> buffer,
        IReadOnlyDictionary<int, IReadOnlyDictionary<int, TRecord>> master,
        IReadOnlyDictionary<int, TRecord> defaults)
    {
        buffer.Clear();
        // Falls back to the keys of defaults too, so the ids match those that GetAllSecondary
        // lists for the same arguments.
        buffer.AddRange(master.GetValueOrDefault(primaryId, defaults).Keys);
        return buffer;
    }

    public static List<TModel> GetAllSecondaryModels<TRecord, TModel>(
        int primaryId,
        List<TModel> buffer,
        IReadOnlyDictionary<int, IReadOnlyDictionary<int, TRecord>> master,
        IReadOnlyDictionary<int, TRecord> defaults)
        where TModel : ICachedModel<int, int>, new()
    {
        buffer.Clear();
        buffer.AddRange(master.GetValueOrDefault(primaryId, defaults).Keys.Select(id => ModelCache<int, int, TModel>.Get(primaryId, id)));
        return buffer;
    }
}
