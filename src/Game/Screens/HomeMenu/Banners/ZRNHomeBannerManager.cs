using PBAApiInfoRotationTable;
using Tempolane.Engine;
using Vay.Network;

namespace Vay.HomeBanner;

/// <summary>The home's strip of rotating banners with its row of lights. Without banners, and so always offline, it hides itself.</summary>
public sealed partial class ZRNHomeBannerManager : Component
{
    private const string DisplayTimeKey = "BANNER_ROTATION_DISPTIME_SECOND";

    [FromScene] private ZRNHomeBannerScrollView _scrollView;
    [FromScene] private Sprite _defaultBannerSprite;
    [FromScene] private Transform _switchParent;
    [FromScene] private ZRNHomeBannerSwitchItem _switchTemplate;
    [FromScene] private Color _switchLightColorOn;
    [FromScene] private Color _switchLightColorOff;

    private readonly Dictionary<int, Sprite> _idToSpriteDict = [];
    private readonly List<ZRNHomeBannerSwitchItem> _switches = [];
    private List<InfoRotationData> _dispInfos = [];
    private int _lastLightUpIndex;
    private bool _isInited;
    private bool _isRotationOk;
    private float _animTime;
    private float _bannerDispTime = 10;

    public int CurrentIndex => _lastLightUpIndex;

    public async Task InitAsync()
    {
        await SendAPI_InfoRotationTable();
        _dispInfos = SelectDisplayBanners(_dispInfos);
        Object.SetActive(_dispInfos.Count > 0);
        if (_dispInfos.Count == 0)
        {
            return;
        }

        CreateSwitchObjects();
        ShowStrip();
        _animTime = 0;
        _isRotationOk = _dispInfos.Count > 1;
        if (CommonInfoModel.GetInt(DisplayTimeKey) is > 0 and var seconds)
        {
            _bannerDispTime = seconds;
        }

        _isInited = true;

        // The home does not wait for a slow picture host: the default picture shows meanwhile.
        LoadPicturesAsync().Forget("The banners' pictures");
    }

    /// <summary>An area without banners stays hidden.</summary>
    public void SetAreaVisible(bool isVisible) => Object.SetActive(isVisible && _isInited);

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
            light.SetLightColor(place == index ? _switchLightColorOn : _switchLightColorOff);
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
            LoadPicturesAsync().Forget("The banners' pictures");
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

    private void JumpToNext() => JumpToBanner((_lastLightUpIndex + 1) % _dispInfos.Count);

    private async Task SendAPI_InfoRotationTable()
    {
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
        for (var i = 0; i < _dispInfos.Count; i++)
        {
            _switches.Add(_switchTemplate.Copy(_switchParent));
            _switches[i].Init(i, JumpToBanner);
        }

        LightUpSwitch(0);
    }

    private void ShowStrip()
    {
        _scrollView.Init(_defaultBannerSprite, _idToSpriteDict, DoBannerAction, OnScrollerSnapped, OnScrollerScrolling);
        _scrollView.UpdateData(_dispInfos);
    }

    /// <summary>Loads the pictures that are still missing.</summary>
    private Task LoadPicturesAsync() =>
        Task.WhenAll(_dispInfos.Where(banner => banner.BannerUrl.Length > 0 && !_idToSpriteDict.ContainsKey(banner.InfoRotationId)).Select(LoadPictureAsync).ToList());

    private async Task LoadPictureAsync(InfoRotationData banner)
    {
        var (isCached, _) = await WebFileCache.CacheFileAsync(banner.BannerUrl, WebFileCache.FileType.Image, DestroyToken);
        if (!isCached || await WebFileCache.LoadCachedSpriteAsync(banner.BannerTextureLocalPath, DestroyToken) is not { } sprite)
        {
            return;
        }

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
