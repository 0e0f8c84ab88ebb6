/*
 * Replaces the whole look, whatever form it arrives in. Each entry point first empties the avatar
 * with UnloadAllParts, then builds a context, mostly in the shared _recycleContext, and hands it
 * to ApplyContext. That method copies it into _context, falls back to the default look if it
 * cannot be drawn, and loads the parts. With the pool a last pass shows the objects that belong to
 * the look and hides the others; without it each part is finished while it loads.
 */
using ExcelAsset;
using PBCommonAvatar;
using Tempolane.Engine;

namespace Vay.ZRNAvatar;

// Showing a whole look. From the pool, parts that were worn before are only hidden and shown again.
public sealed partial class ZRNAvatarController
{
    public void SetContext(AvatarContext context, bool loadFromPool)
    {
        // Taking off what is worn empties the avatar's own context.
        if (context == _context)
        {
            context = context.CreateCopy();
        }

        UnloadAllParts(loadFromPool);
        ApplyContext(context, loadFromPool);
    }

    public void SetContext(AvatarInfo info, bool loadFromPool)
    {
        UnloadAllParts(loadFromPool);
        AvatarContext.Create(ref _recycleContext, info);
        ApplyContext(_recycleContext, loadFromPool);
    }

    public void SetContext(AvatarModel model, bool loadFromPool)
    {
        UnloadAllParts(loadFromPool);
        AvatarContext.Create(ref _recycleContext, model);
        ApplyContext(_recycleContext, loadFromPool);
    }

    /// <summary>Whoever lacks a skin colour or one of the four parts is shown in the usual clothes. Hair and faces that come in one colour only have none to choose: theirs is 0.</summary>
    public void SetContextByIds(
        int skinColor, int hairColor, int faceColor, int faceId, int hairId, int topId, int bottomId, IEnumerable<int>? itemPartsIds, bool loadFromPool)
    {
        UnloadAllParts(loadFromPool);
        if (skinColor != 0 && faceId != 0 && hairId != 0 && topId != 0 && bottomId != 0)
        {
            AvatarContext.Create(ref _recycleContext, skinColor, hairColor, faceColor, faceId, hairId, topId, bottomId, itemPartsIds);
        }
        else
        {
            AvatarContext.SetDefault(ref _recycleContext);
        }

        ApplyContext(_recycleContext, loadFromPool);
    }

    public void SetDefaultContext(bool loadFromPool)
    {
        UnloadAllParts(loadFromPool);
        AvatarContext.SetDefault(ref _recycleContext);
        ApplyContext(_recycleContext, loadFromPool);
    }

    /// <summary>A white figure, while it is not known yet who it is.</summary>
    public void SetWhite(bool cacheUnloadParts)
    {
        UnloadAllParts(cacheUnloadParts);
        // Just painted: the context keeps the skin id that its reset gave it.
        SetSkinColor(Color.White);
    }

    public void SetSilhouette(bool cacheUnloadParts)
    {
        UnloadAllParts(cacheUnloadParts);
        SetSkinColor(Color.Black);
    }

    private static AvPartsTypeIndex[] PartsTypes => _partsTypeArray ??= Enum.GetValues<AvPartsTypeIndex>();

    /// <summary>
    /// Three colour entries must exist, though their values are not checked, and each place from
    /// face to bottoms needs a part known to the master data. The loop relies on the enum keeping
    /// those places next to each other.
    /// </summary>
    private static bool IsRenderable(AvatarContext context)
    {
        if (context.avPartsColorIds.Count != AvatarContext.MinColorsNum)
        {
            return false;
        }

        for (var type = AvPartsTypeIndex.AV_PARTS_FACE; type <= AvPartsTypeIndex.AV_PARTS_BOTTOMS; type++)
        {
            if (AvatarContext.Find(context.GetPartsId(type, AvatarContext.InvalidPartsId)) == null)
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>
    /// Expects the avatar to be emptied already. The given context is copied and not kept, so
    /// _recycleContext can be refilled by the next call.
    /// </summary>
    private void ApplyContext(AvatarContext context, bool loadFromPool)
    {
        // After the unloading, _context holds no parts and colour 1 three times, so this ends the
        // call just for a look that is equally bare.
        if (context.IsEquals(_context))
        {
            return;
        }

        if (IsRenderable(context))
        {
            context.CopyTo(ref _context);
        }
        else
        {
            AvatarContext.SetDefault(ref _context);
        }

        // Loads for the look before this one must not show their parts any more; cancelling also
        // clears the field, so a fresh source is made below.
        if (IsLoadingResources)
        {
            CancelLoadingToken();
        }

        var loading = (_loadingCancellationTokenSource ??= new CancellationTokenSource()).Token;
        SetSkinColorId(_context!.SkinColor);
        _loadingTasks.Clear();
        // Loading writes part and colour ids into _context, so both loops read the wanted look
        // from a copy.
        var worn = _context.CreateCopy();
        foreach (var type in PartsTypes)
        {
            if (worn.avPartsInfoIds.TryGetValue(type, out var id))
            {
                // Being a batch, pooled parts get no role or colour while loading: the pass below
                // gives them to objects that are there, and LoadInBackground to those that come
                // later.
                LoadPart(id, loadFromPool, isBatch: true, loading);
            }
        }

        if (!loading.IsCancellationRequested && loadFromPool)
        {
            foreach (var type in PartsTypes)
            {
                if (type != AvPartsTypeIndex.AV_PARTS_NONE)
                {
                    // An empty place yields 0, which hides the pooled objects that were worn
                    // there.
                    SwapDisplayAvatarParts(type, worn.GetPartsId(type, AvatarContext.InvalidPartsId));
                }
            }
        }

        MarkChanged();
    }
}
