using System.Diagnostics.CodeAnalysis;
using Tempolane.Engine;

namespace Vay;

/// <summary>
/// Scene objects that are made in advance and used again and again. An object is free when it is switched off;
/// there is no other record, so whatever switches it off gives it back.
/// </summary>
[SuppressMessage("Design", "CA1001", Justification = "The method that creates the token source disposes it.")]
public class ObjectPool<T> where T : Component
{
    private static readonly int _intervalMilliSec = 4;

    private List<T> _poolObjList = [];
    private T? _poolObj;
    private Transform? _parentTransform;
    private CancellationTokenSource? _cancelTokenSource;
    private T? _warming;

    /// <summary>Called once for each object, also for those that are made when the pool runs dry.</summary>
    public Action<T>? OnMade { get; init; }

    /// <param name="baseObj">What is copied.</param>
    /// <param name="parentTransform">Where the copies live.</param>
    /// <param name="maxCount">How many are made at once; the pool grows on demand.</param>
    /// <param name="useDelayActivate">Switches each object on once during the next frames, so that its first use costs nothing.</param>
    public void CreatePool(T baseObj, Transform parentTransform, int maxCount, bool useDelayActivate = false)
    {
        _poolObj = baseObj;
        _parentTransform = parentTransform;
        _poolObjList = new List<T>(maxCount);
        for (var i = 0; i < maxCount; i++)
        {
            var made = CreateNewObject();
            made.Object.SetActive(false);
            _poolObjList.Add(made);
        }

        if (useDelayActivate)
        {
            DelayActivate().Forget();
        }
    }

    /// <summary>The first free object, switched on.</summary>
    public T GetObject()
    {
        foreach (var pooled in _poolObjList)
        {
            if (!pooled.Object.ActiveSelf)
            {
                // Handed out, it is no longer the warm-up's to switch off.
                _warming = _warming == pooled ? null : _warming;
                pooled.Object.SetActive(true);
                return pooled;
            }
        }

        var made = CreateNewObject();
        made.Object.SetActive(true);
        _poolObjList.Add(made);
        return made;
    }

    public void Return(T pooled) => pooled.Object.SetActive(false);

    public void ReturnAll()
    {
        foreach (var pooled in _poolObjList)
        {
            pooled.Object.SetActive(false);
        }
    }

    public void CancelActivate() => _cancelTokenSource?.Cancel();

    private T CreateNewObject()
    {
        var template = _poolObj!;
        var made = template.Copy(_parentTransform);
        made.Object.Name = template.Name + (_poolObjList.Count + 1);
        OnMade?.Invoke(made);
        return made;
    }

    private async Task DelayActivate()
    {
        if (_poolObjList.Count == 0)
        {
            return;
        }

        using var source = _cancelTokenSource = new CancellationTokenSource();
        try
        {
            Warm(0);
            await Wait.Milliseconds(_intervalMilliSec, source.Token);
            for (var i = 0; i < _poolObjList.Count; i++)
            {
                _warming?.Object.SetActive(false);
                _warming = null;
                if (i + 1 < _poolObjList.Count)
                {
                    Warm(i + 1);
                }

                await Wait.Milliseconds(_intervalMilliSec, source.Token);
            }
        }
        finally
        {
            _warming = null;
            _cancelTokenSource = null;
        }
    }

    private void Warm(int index)
    {
        var pooled = _poolObjList[index];
        if (!pooled.Object.ActiveSelf)
        {
            _warming = pooled;
            pooled.Object.SetActive(true);
        }
    }
}
