/*
 * Fetches the objects of a part, up to four, and puts them on the avatar. Begin notes the part in
 * the context and finds its handle, whose statuses keep an object from being requested twice.
 * LoadNow then blocks until the object is there, while LoadInBackground lets the avatar go on;
 * both end in Finish. With the pool, old objects stay for later use; without it, they are released
 * once the new ones are on. Batches share _loadingTasks and one cancellation source, which a later
 * look can cancel.
 */
using ExcelAsset;
using Tempolane.Engine;

namespace Vay.ZRNAvatar;

// Bringing parts. Offline they are there within the call, else they follow while the avatar is already seen.
public sealed partial class ZRNAvatarController
{
    private readonly List<Task> _loadingTasks = new(MinLoadCapacity);
    private readonly Dictionary<int, PartsInfoLoadHandle> _loadHandles = new(MinLoadCapacity);
    private CancellationTokenSource? _loadingCancellationTokenSource;

    /// <summary>Puts one part on. Without the pool it is worn when the call returns.</summary>
    public Task LoadAvatarPartsAsync(int partsInfoId, bool loadFromPool)
    {
        LoadPart(partsInfoId, loadFromPool, isBatch: false, CancellationToken.None);
        // The list is shared, so loads still listed from an earlier look are waited for too. If it
        // is empty, the task is already complete.
        return Task.WhenAll(_loadingTasks);
    }

    /// <summary>Puts one part on as soon as it has come; until then the old one is worn.</summary>
    public void LoadAvatarParts(int partsInfoId, bool loadFromPool)
    {
        if (loadFromPool)
        {
            LoadPart(partsInfoId, loadFromPool, isBatch: false, CancellationToken.None);
            return;
        }

        if (Begin(partsInfoId, out var record, out var handle, takesOff: true, out var kept))
        {
            ReplaceAsync().Forget(Object.Path);
        }

        async Task ReplaceAsync()
        {
            // The loads all start before the first is awaited, so they run side by side. They
            // carry no token and are not in _loadingTasks, so cancelling a batch does not reach
            // them.
            var loads = new List<Task>(PartsInfoLoadHandle.MaxAssets);
            for (var i = 0; i < PartsInfoLoadHandle.MaxAssets; i++)
            {
                loads.Add(LoadInBackground(record, handle, i, isBatch: false, CancellationToken.None));
            }

            foreach (var load in loads)
            {
                await load;
            }

            Release(kept);
        }
    }

    public void StopLoadAvatarParts()
    {
        if (IsLoadingResources)
        {
            CancelLoadingToken();
        }
    }

    private void LoadPart(int partsInfoId, bool loadFromPool, bool isBatch, CancellationToken loading)
    {
        if (!Begin(partsInfoId, out var record, out var handle, takesOff: !loadFromPool, out var kept))
        {
            return;
        }

        for (var i = 0; i < PartsInfoLoadHandle.MaxAssets; i++)
        {
            if (loadFromPool)
            {
                LoadPooled(record, handle, i, isBatch, loading);
            }
            else
            {
                // The caller's batch flag and token are dropped on purpose: no swap pass follows
                // without the pool, so Finish itself must give role and colour and leave the
                // object visible.
                LoadNow(record, handle, i, isBatch: false, CancellationToken.None);
            }
        }

        Release(kept);
    }

    /// <summary>
    /// Returns false without a context or for an unknown id; record and handle must not be used
    /// then. The objects in kept are the caller's to release.
    /// </summary>
    private bool Begin(
        int partsInfoId, out AvPartsInfoMasterRecord record, out PartsInfoLoadHandle handle, bool takesOff, out List<ZRNAvatarPartsController>? kept)
    {
        kept = null;
        record = AvatarContext.Find(partsInfoId)!;
        handle = null!;
        if (_context == null || record == null)
        {
            return false;
        }

        var type = record.GetAvPartsIndex();
        // Must come before the lines below, because it removes the place from the context and sets
        // the statuses back to None. If hair 200003 is put on while worn, its Loaded status would
        // otherwise make LoadNow skip it, and releasing the old objects would leave the head bare.
        if (takesOff)
        {
            kept = UnloadTypeParts(type, isRemoveObject: false);
        }

        // Written before any object has come: the context tells what is wanted, and latecomers are
        // checked against it.
        _context.avPartsInfoIds[type] = partsInfoId;
        if (!_loadHandles.TryGetValue(partsInfoId, out handle!))
        {
            _loadHandles[partsInfoId] = handle = new PartsInfoLoadHandle(record);
        }

        return true;
    }

    private void LoadPooled(AvPartsInfoMasterRecord record, PartsInfoLoadHandle handle, int index, bool isBatch, CancellationToken loading)
    {
        switch (handle[index].Status)
        {
            case null or { IsLoaded: true }:
                break;
            case { IsLoading: true } status:
                // An earlier call has requested this object, so its status is watched instead of
                // asking for a second copy.
                _loadingTasks.Add(Wait.Until(() => status.IsLoaded, loading));
                break;
            default:
                if (DebugSettingsAsset.IsOffline)
                {
                    LoadNow(record, handle, index, isBatch, loading);
                }
                else
                {
                    var load = LoadInBackground(record, handle, index, isBatch, loading);
                    load.Forget(Object.Path);
                    _loadingTasks.Add(load);
                }

                break;
        }
    }

    /// <summary>
    /// Goes from None straight to Loaded. An object without a name, on its way or already there is
    /// skipped.
    /// </summary>
    private void LoadNow(AvPartsInfoMasterRecord record, PartsInfoLoadHandle handle, int index, bool isBatch, CancellationToken loading)
    {
        var (name, priority, status) = handle[index];
        if (status is { LoadState: LoadState.None })
        {
            Finish(ResourceManager.RequestInstantiateAsync(name, _rootBone).WaitForCompletion(), record, priority, status, isBatch, loading);
        }
    }

    private async Task LoadInBackground(AvPartsInfoMasterRecord record, PartsInfoLoadHandle handle, int index, bool isBatch, CancellationToken loading)
    {
        var (name, priority, status) = handle[index];
        if (status is not { LoadState: LoadState.None })
        {
            return;
        }

        // Set before the await, so that a call made in the meantime sees the request.
        status.SetLoading();
        // The token does not end this wait. An object whose look was cancelled is still set up and
        // stays in the pool, hidden unless the present look wears it.
        var part = await ResourceManager.RequestInstantiateAsync(name, _rootBone);
        if (!this.IsAlive())
        {
            return;
        }

        // Taken off, or the whole avatar cleared, while the part was on its way.
        if (!status.IsLoading || !_loadHandles.TryGetValue(record.AvPartsInfoId, out var current) || current != handle)
        {
            // It has not been added to _parts, so no unloading would find it later.
            ResourceManager.ReleaseInstance(part);
            return;
        }

        Finish(part, record, priority, status, isBatch, loading);
        if (isBatch && part.IsAlive() && part.Get<ZRNAvatarPartsController>() is { } controller)
        {
            // The rest of the avatar is shown already, so the latecomer joins it by itself. The look that asked for it
            // may have been replaced by one that wears it too.
            var isWorn = _context?.GetPartsId(controller.PartsType, AvatarContext.InvalidPartsId) == controller.PartsInfoId;
            // The source is null after loading was stopped, and the part then stays hidden.
            Show(controller, isWorn && _loadingCancellationTokenSource != null);
        }
    }

    private void Finish(SceneObject? part, AvPartsInfoMasterRecord record, int priority, PartsAssetStatus status, bool isBatch, CancellationToken loading)
    {
        if (part?.Get<ZRNAvatarPartsController>() is { } controller)
        {
            SetUp(controller, record, priority);
            if (!isBatch)
            {
                // The role comes first: it fills _face or _hair, through which the colour is
                // painted.
                SetPartsFaceAndHair(controller);
                SetCurrentColor(controller);
            }

            part.SetActive(!loading.IsCancellationRequested);
            MarkChanged();
        }

        // What does not exist counts as loaded too: nobody may wait for it.
        status.SetLoaded();
    }

    /// <summary>
    /// Tokens already handed out go on reporting the cancellation after the source is disposed. The
    /// null lets ApplyContext make a new source, and emptying the list keeps later waits from
    /// including the cancelled ones.
    /// </summary>
    private void CancelLoadingToken()
    {
        _loadingCancellationTokenSource?.Cancel();
        _loadingCancellationTokenSource?.Dispose();
        _loadingCancellationTokenSource = null;
        _loadingTasks.Clear();
    }
}
