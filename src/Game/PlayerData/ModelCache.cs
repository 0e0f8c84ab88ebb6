using System.Collections;
using Tempolane.Engine;

namespace Vay;

/// <summary>A model that describes the thing of one id.</summary>
public interface ICachedModel<in TKey>
{
    void SetId(TKey id);
}

/// <summary>A model that describes the thing of a pair of ids.</summary>
public interface ICachedModel<in TKey1, in TKey2>
{
    void SetId(TKey1 id1, TKey2 id2);
}

/// <summary>Makes one model an id and hands the same one to everybody, so that what is written into it is seen everywhere.</summary>
public abstract class ModelCache<TKey, TModel>
    where TKey : notnull
    where TModel : ICachedModel<TKey>, new()
{
    public static Dictionary<TKey, TModel> Cache { get; } = ModelCacheManager.Register(new Dictionary<TKey, TModel>());

    /// <summary>The model is kept only once it knows its id: models that ask for each other in <c>SetId</c> would never end.</summary>
    public static TModel Get(TKey key)
    {
        if (Cache.TryGetValue(key, out var model))
        {
            return model;
        }

        model = new TModel();
        model.SetId(key);
        Cache[key] = model;
        return model;
    }

    /// <summary>Whether there was a model before.</summary>
    public static bool Set(TKey key, TModel model)
    {
        var isPresent = Cache.ContainsKey(key);
        Cache[key] = model;
        return isPresent;
    }

    /// <summary>Null for an id that nobody asked for yet.</summary>
    public static TModel? Find(TKey key) => Cache.GetValueOrDefault(key);

    public static bool Remove(TKey key) => Cache.Remove(key);

    public static void Clear() => Cache.Clear();

    public static void RemoveAll(Func<TKey, TModel, bool> isGone)
    {
        foreach (var (key, _) in Cache.Where(entry => isGone(entry.Key, entry.Value)).ToList())
        {
            Cache.Remove(key);
        }
    }
}

/// <summary>The same for models that belong to a pair of ids.</summary>
public abstract class ModelCache<TKey1, TKey2, TModel>
    where TKey1 : notnull
    where TKey2 : notnull
    where TModel : ICachedModel<TKey1, TKey2>, new()
{
    public static Dictionary<(TKey1, TKey2), TModel> Cache { get; } = ModelCacheManager.Register(new Dictionary<(TKey1, TKey2), TModel>());

    public static TModel Get(TKey1 key1, TKey2 key2)
    {
        if (Cache.TryGetValue((key1, key2), out var model))
        {
            return model;
        }

        model = new TModel();
        model.SetId(key1, key2);
        Cache[(key1, key2)] = model;
        return model;
    }

    public static bool Set(TKey1 key1, TKey2 key2, TModel model)
    {
        var isPresent = Cache.ContainsKey((key1, key2));
        Cache[(key1, key2)] = model;
        return isPresent;
    }

    public static TModel? Find(TKey1 key1, TKey2 key2) => Cache.GetValueOrDefault((key1, key2));

    public static bool Remove(TKey1 key1, TKey2 key2) => Cache.Remove((key1, key2));

    public static void Clear() => Cache.Clear();

    public static void RemoveAll(Func<TKey1, TKey2, TModel, bool> isGone)
    {
        foreach (var (key, _) in Cache.Where(entry => isGone(entry.Key.Item1, entry.Key.Item2, entry.Value)).ToList())
        {
            Cache.Remove(key);
        }
    }
}

/// <summary>Models by the id of a table.</summary>
public sealed class Key1ModelCache<TModel> : ModelCache<int, TModel>
    where TModel : ICachedModel<int>, new();

/// <summary>Models by two ids of a table.</summary>
public sealed class Key2ModelCache<TModel> : ModelCache<int, int, TModel>
    where TModel : ICachedModel<int, int>, new();

/// <summary>Knows all caches, so that a restart can empty them at once.</summary>
public sealed class ModelCacheManager
{
    private readonly List<IDictionary> _caches = [];

    public static ModelCacheManager Instance { get; } = new();

    static ModelCacheManager() => Statics.OnReset(Instance.ClearCacheAll);

    public static void Add(IDictionary cache) => Instance._caches.Add(cache);

    public void Remove(IDictionary cache) => _caches.Remove(cache);

    public void ClearCacheAll()
    {
        foreach (var cache in _caches)
        {
            cache.Clear();
        }
    }

    internal static T Register<T>(T cache)
        where T : IDictionary
    {
        Add(cache);
        return cache;
    }
}
