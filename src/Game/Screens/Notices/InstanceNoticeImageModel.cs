/*
 * Keeps two separate stores of notices. NoticeImageReadReq fills a queue, which OpenDialogAscync
 * uses up one by one; OpenDialogAscyncByID works from a cache by id, which NoticeImageReadReqByID
 * fills. Both ways end in ShowAsync, which opens a dialog and waits until it is closed. The state
 * is static, so the reset hook has to empty it.
 */
using PBAApiNoticeImage;
using PBAApiNoticeImageOne;
using PBCommonNotice;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

/// <summary>Fetches the server's notices and shows them one after another. After a fetch it does not ask again for an hour.</summary>
public static class InstanceNoticeImageModel
{
    private const double CacheSeconds = 60 * 60;
    private static readonly List<InstanceNoticeImageData> _noticeImageDataList = [];
    private static readonly Dictionary<int, (InstanceNoticeImageData Notice, double Until)> _cacheResults = [];
    /// <summary>
    /// The time until which the last fetch holds, not the time it was made: a fetch at 100 sets
    /// 3700.
    /// </summary>
    private static double _cacheTime;

    static InstanceNoticeImageModel() => Statics.OnReset(() =>
    {
        _noticeImageDataList.Clear();
        _cacheResults.Clear();
        _cacheTime = 0;
    });

    /// <summary>Within the hour only those are left that have not been shown yet.</summary>
    public static async Task<bool> NoticeImageReadReq(CancellationToken cancellationToken)
    {
        if (_cacheTime > GameTime.RealNow)
        {
            return true;
        }

        var result = await GameHttp.I.Send(new PBAApiNoticeImageReq(), cancellationToken: cancellationToken);
        if (!result.Succeeded)
        {
            // Neither the time nor the queue has changed at this point, so the next call asks the
            // server again.
            return false;
        }

        _cacheTime = GameTime.RealNow + CacheSeconds;
        // Notices still waiting from the previous fetch are dropped in favour of the new answer.
        // If an id comes twice, its first entry is kept.
        _noticeImageDataList.Clear();
        _noticeImageDataList.AddRange(result.Resp!.NoticeImageList.DistinctBy(static data => data.NoticeId).Select(static data => new InstanceNoticeImageData(data)));
        return true;
    }

    /// <param name="isAdmitted">Asked before each notice. The others wait for the next call.</param>
    public static async Task OpenDialogAscync(SceneObject lifetimeOwner, CancellationToken cancellationToken, IReadOnlyDictionary<PopType, Action> actions, Func<bool> isAdmitted)
    {
        cancellationToken.ThrowIfCancellationRequested();
        while (_noticeImageDataList is [var notice, ..] && isAdmitted())
        {
            // Removed before it is shown, so a notice whose dialog is cancelled or cannot be
            // opened does not come up again from this queue.
            _noticeImageDataList.RemoveAt(0);
            await ShowAsync(notice, lifetimeOwner, actions, cancellationToken);
        }
    }

    /// <summary>
    /// Asks the server without looking at the cache, and renews the entry on success. Null means
    /// either a failed request or an answer without a notice, and neither is cached.
    /// </summary>
    public static async Task<InstanceNoticeImageData?> NoticeImageReadReqByID(int noticeId, CancellationToken cancellationToken)
    {
        var result = await GameHttp.I.Send(new PBAApiNoticeImageOneReq { NoticeId = noticeId }, cancellationToken: cancellationToken);
        if (!result.Succeeded || result.Resp!.NoticeImage is not { } data)
        {
            return null;
        }

        var notice = new InstanceNoticeImageData(data);
        _cacheResults[noticeId] = (notice, GameTime.RealNow + CacheSeconds);
        return notice;
    }

    /// <summary>Shows one notice; nothing when the server does not deliver it.</summary>
    public static async Task OpenDialogAscyncByID(SceneObject lifetimeOwner, CancellationToken cancellationToken, IReadOnlyDictionary<PopType, Action> actions, int noticeId)
    {
        // An expired entry counts as missing and is overwritten by the next successful request.
        var isCached = _cacheResults.TryGetValue(noticeId, out var cached) && cached.Until > GameTime.RealNow;
        if ((isCached ? cached.Notice : await NoticeImageReadReqByID(noticeId, cancellationToken)) is { } notice)
        {
            await ShowAsync(notice, lifetimeOwner, actions, cancellationToken);
        }
    }

    private static async Task ShowAsync(InstanceNoticeImageData notice, SceneObject lifetimeOwner, IReadOnlyDictionary<PopType, Action> actions, CancellationToken cancellationToken)
    {
        if (NewDialogManager.I.OpenIntroductionDialog(lifetimeOwner) is { } dialog)
        {
            // A PopType without an entry in actions gives null, and the dialog then gets no button
            // text either.
            var action = actions.GetValueOrDefault(notice.PopType);
            dialog.Setup(notice.TitleTextJa, notice.OpeningAsset, action, action == null ? null : notice.PopAddButtonTextId);
            await dialog.AwaitClosedAsync(cancellationToken);
            // Stops the loop in OpenDialogAscync before the next notice if the cancellation came
            // while this one was open.
            cancellationToken.ThrowIfCancellationRequested();
        }
    }
}
