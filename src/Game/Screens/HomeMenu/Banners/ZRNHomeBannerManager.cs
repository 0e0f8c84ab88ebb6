/*
 * Loads the banner list, then keeps the scroll position, the lights and the pictures in memory in
 * step. InitAsync fetches and filters the list, builds the lights, fills the strip and only then
 * sets _isInited, which lets rotation and picture loading start. Afterwards the timer, a resumed
 * game and a tapped light go through JumpToBanner, while a swipe that snaps comes in through
 * OnScrollerSnapped. Both paths end in LightUpSwitch, which records the index and calls
 * HoldPictures.
 */
using PBAApiInfoRotationTable;
using Tempolane.Engine;
using Vay.Network;

namespace Vay.HomeBanner;

/// <summary>The home's strip of rotating banners with its row of lights. Without banners, and so always offline, it hides itself.</summary>
public sealed partial class ZRNHomeBannerManager : Component
{
    private const string DisplayTimeKey = "BANNER_ROTATION_DISPTIME_SECOND";

    /// <summary>As many as fit under the strip. Of more banners they stand for the dozen around the one on show.</summary>
    private const int MostLights = 12;

    private const double SecondsBetweenTries = 60;

    [FromScene] private ZRNHomeBannerScrollView _scrollView;
    [FromScene] private Sprite _defaultBannerSprite;
    [FromScene] private Transform _switchParent;
    [FromScene] private ZRNHomeBannerSwitchItem _switchTemplate;
    [FromScene] private Color _switchLightColorOn;
    [FromScene] private Color _switchLightColorOff;

    /// <summary>
    /// Owned here, but the scroll view reads this same instance, so entries are added and removed
    /// in place.
    /// </summary>
    private readonly Dictionary<int, Sprite> _idToSpriteDict = [];

    /// <summary>When a picture that did not come is asked for again: its banner is near every few seconds.</summary>
    private readonly Dictionary<int, double> _nextTries = [];
    private readonly List<ZRNHomeBannerSwitchItem> _switches = [];
    private List<InfoRotationData> _dispInfos = [];
    private int _lastLightUpIndex;
    private bool _isInited;
    private bool _isRotationOk;
    private float _animTime;
    private float _bannerDispTime = 10;
    private Func<bool> _isCovered = static () => false;

    public int CurrentIndex => _lastLightUpIndex;

    /// <summary>
    /// Integer division gives the first banner of the current dozen: index 14 gives 14 / 12 * 12 =
    /// 12, so the lights stand for banners 12 to 23.
    /// </summary>
    private int FirstLit => _lastLightUpIndex / MostLights * MostLights;

    public async Task InitAsync()
    {
        await SendAPI_InfoRotationTable();
        _dispInfos = SelectDisplayBanners(_dispInfos);
        Object.SetActive(_dispInfos.Count > 0);
        if (_dispInfos.Count == 0)
        {
            return;
        }

        // On the first run _isInited is still false here, so lighting the first switch requests no
        // pictures before the strip has its data.
        CreateSwitchObjects();
        ShowStrip();
        _animTime = 0;
        _isRotationOk = _dispInfos.Count > 1;
        // Zero or a negative value leaves the display time as it is, 10 seconds at first; with it
        // the banner would change on every frame.
        if (CommonInfoModel.GetInt(DisplayTimeKey) is > 0 and var seconds)
        {
            _bannerDispTime = seconds;
        }

        _isInited = true;
        HoldPictures();
    }

    /// <summary>An area without banners stays hidden.</summary>
    public void SetAreaVisible(bool isVisible) => Object.SetActive(isVisible && _isInited);

    public void HoldWhile(Func<bool> isCovered) => _isCovered = isCovered;

    public void JumpToBanner(int index)
    {
        LightUpSwitch(index);
        _scrollView.GoToDataIndex(index);
        ResetAutoRotationTime();
    }

    public void ResetAutoRotationTime() => _animTime = 0;

    public void LightUpSwitch(int index)
    {
        _lastLightUpIndex = index;
        foreach (var (place, light) in _switches.Index())
        {
            // With 14 banners and index 13, FirstLit is 12: places 0 and 1 are shown, the second
            // of them lit, and the other ten are hidden.
            light.Object.SetActive(FirstLit + place < _dispInfos.Count);
            light.SetLightColor(FirstLit + place == index ? _switchLightColorOn : _switchLightColorOff);
        }

        if (_isInited)
        {
            HoldPictures();
        }
    }

    public void OnScrollerSnapped(int index)
    {
        LightUpSwitch(index);
        ResetAutoRotationTime();
    }

    public void OnScrollerScrolling() => ResetAutoRotationTime();

    public void DoBannerAction(int bannerId) => _dispInfos.Find(banner => banner.InfoRotationId == bannerId)?.Action();

    protected override void OnUpdate()
    {
        if (_isInited && _isRotationOk && (_animTime += GameTime.Delta) >= _bannerDispTime)
        {
            JumpToNext();
        }
    }

    protected override void OnPause(bool paused)
    {
        if (!paused && _isInited)
        {
            JumpToNext();
        }
    }

    protected override void OnDestroy()
    {
        foreach (var sprite in _idToSpriteDict.Values)
        {
            sprite.Dispose();
        }
    }

    private static List<InfoRotationData> SelectDisplayBanners(List<InfoRotationData> banners) =>
        [.. banners.Where(banner => (int)banner.StoreType is 0 or 2 && TimeUtils.CheckPeriod(banner.StartDt, banner.EndDt)).OrderByDescending(banner => banner.ViewOrder)];

    /// <summary>Whoever is on a banner means that one, also a moment later, and finds it again when they come back.</summary>
    private void JumpToNext()
    {
        if (_scrollView.IsPointedAt || _isCovered())
        {
            // The time starts over, so the banner stays for a full display time after the pointer
            // leaves or the cover is gone.
            ResetAutoRotationTime();
            return;
        }

        JumpToBanner((_lastLightUpIndex + 1) % _dispInfos.Count);
    }

    private async Task SendAPI_InfoRotationTable()
    {
        // Offline or after a failed request the list stays as it was, empty on the first call.
        if (!DebugSettingsAsset.IsOffline && await GameHttp.I.Send(new PBAApiInfoRotationTableReq(), cancellationToken: DestroyToken) is { Succeeded: true } result)
        {
            _dispInfos = [.. result.Resp!.InfoRotationList.Select(row => new InfoRotationData
            {
                InfoRotationId = row.InfoRotationId,
                ViewOrder = row.ViewOrder,
                StartDt = ServerDateTime.ToLocalDateTime(row.StartDt),
                EndDt = ServerDateTime.ToLocalDateTime(row.EndDt),
                BannerUrl = WebUrlHelper.ConvertToGameAbsoluteUrl(row.BannerUrl),
                BannerAction = row.BannerAction,
                BannerActionParam = row.BannerActionParam,
            })];
        }
    }

    private void CreateSwitchObjects()
    {
        _switchParent.DestroyChildren();
        _switches.Clear();
        for (var i = 0; i < Math.Min(_dispInfos.Count, MostLights); i++)
        {
            _switches.Add(_switchTemplate.Copy(_switchParent));
            // FirstLit is read at the tap, not here: with banner 14 on show, light 2 leads to 12 +
            // 2 = 14.
            _switches[i].Init(i, light => JumpToBanner(FirstLit + light));
        }

        LightUpSwitch(0);
    }

    private void ShowStrip()
    {
        _scrollView.Init(_defaultBannerSprite, _idToSpriteDict, DoBannerAction, OnScrollerSnapped, OnScrollerScrolling);
        _scrollView.UpdateData(_dispInfos);
    }

    /// <summary>
    /// Keeps the pictures of the banner on show and of its neighbours, and no other ones. Nobody waits for a slow picture host: the
    /// default picture shows meanwhile.
    /// </summary>
    private void HoldPictures()
    {
        // Adding the count keeps the previous index from being negative: with 5 banners and index
        // 0, the range 4, 5, 6 gives 4, 0, 1. With one or two banners the same objects repeat and
        // the set drops them. The list must not be empty.
        var near = Enumerable.Range(_lastLightUpIndex + _dispInfos.Count - 1, 3).Select(index => _dispInfos[index % _dispInfos.Count]).ToHashSet();
        // A picture that an active cell still shows is kept until a later call. ToList finishes
        // the query before the loop removes entries from the dictionary that it reads.
        foreach (var id in _idToSpriteDict.Keys.Except(near.Select(banner => banner.InfoRotationId)).Where(id => !_scrollView.IsShown(id)).ToList())
        {
            _idToSpriteDict.Remove(id, out var sprite);
            sprite!.Dispose();
        }

        Task.WhenAll(near.Where(IsMissing).Select(LoadPictureAsync)).Forget("The banners' pictures");

        // A banner without a failed try has no entry and counts as 0, so it is due at once.
        bool IsMissing(InfoRotationData banner) =>
            banner.BannerUrl.Length > 0 && !_idToSpriteDict.ContainsKey(banner.InfoRotationId) && _nextTries.GetValueOrDefault(banner.InfoRotationId) <= GameTime.RealNow;
    }

    private async Task LoadPictureAsync(InfoRotationData banner)
    {
        var (isCached, _) = await WebFileCache.CacheFileAsync(banner.BannerUrl, WebFileCache.FileType.Image, DestroyToken);
        if (!isCached || await WebFileCache.LoadCachedSpriteAsync(banner.BannerTextureLocalPath, DestroyToken) is not { } sprite)
        {
            _nextTries[banner.InfoRotationId] = GameTime.RealNow + SecondsBetweenTries;
            return;
        }

        // Loads of one banner can overlap, since IsMissing looks only at stored pictures: the
        // first to finish is stored, a later one disposes of its own sprite. A sprite that arrives
        // after this component is gone is disposed of too, because OnDestroy no longer will.
        if (this.IsAlive() && _idToSpriteDict.TryAdd(banner.InfoRotationId, sprite))
        {
            _scrollView.RefreshPictures();
        }
        else
        {
            sprite.Dispose();
        }
    }
}
