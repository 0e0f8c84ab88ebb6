using Tempolane.Engine;

namespace Vay;

public sealed partial class ZRNStoryPlayer
{
    private readonly Dictionary<int, ResourceAssetHandle<Sprite>?> _bgSprites = [];
    private readonly Dictionary<int, ZRNStoryEffectManager?> _effect2dPools = [];
    private readonly Dictionary<int, ZRNStoryEffectManager?> _effect3dPools = [];
    private readonly List<string> _loadedVoiceBankNames = [];
    private readonly List<string> _loadedSEBankNames = [];

    private ResourceAssetHandle<ZRNStoryDataConfig>? _configHandle;
    private ResourceAssetHandle<ZRNStoryData>? _dataHandle;
    private ZRNStoryDataConfig? _storyDataConfig;
    private ZRNStoryData? _storyData;
    private int _lastMessageIndex;

    private static SoundManager? Sound => SoundManager.Instance.Alive();

    private static BgmManager? Bgm => BgmManager.Instance.Alive();

    /// <summary>Loads the script and everything that it uses. Throws when the episode cannot be played.</summary>
    public async Task LoadAsync(int storyInfoId)
    {
        Release();
        if (!_transitionManager.IsInitialized)
        {
            await _transitionManager.Setup(_transitionRoot);
        }

        _storyDataConfig = await LoadRequiredAsync<ZRNStoryDataConfig>(ConfigKey, handle => _configHandle = handle);
        _storyData = await LoadRequiredAsync<ZRNStoryData>($"{StoryDataNamePrefix}{storyInfoId}", handle => _dataHandle = handle);
        _lastMessageIndex = _storyData.Commands.FindLastIndex(command => command.commandId == ZRNStoryCommandId.Message);
        if (_lastMessageIndex < 0)
        {
            throw new StoryScriptException(_storyData.FileName, _storyData.Commands.LastOrDefault()?.Line ?? 1, "the script ends without a message");
        }

        ResourceAssetHandle<ZRNStoryTextData>? texts = null;
        try
        {
            _textManager.SetData(await LoadRequiredAsync<ZRNStoryTextData>($"{StoryTextDataNamePrefix}{storyInfoId}", handle => texts = handle));
        }
        finally
        {
            ResourceManager.Release(texts);
        }

        await DownloadAssets();
        await PrepareScene();
        IsLoaded = true;
    }

    /// <summary>Lets the loading screen fetch the episode's sound banks, where sounds are installed separately.</summary>
    public async Task DownloadAssets()
    {
        var banks = BankNames(ZRNStoryPrepareCommandId.VoiceBankLoad, ZRNStoryPrepareCommandId.BGMBankLoad, ZRNStoryPrepareCommandId.SEBankLoad);
        var isLoading = banks.Count > 0;
        var scenes = SceneSystem.Instance!;
        var response = await scenes.LoadSubSceneAsync<ZRNLoadingController>(SceneKeyDef.LoadingScene, new VaySceneEntryParamBase { loadingAudioIds = banks }, scenes.CurrentMainScene)
            .WaitAsync(_cancellationToken);
        var loading = response?.LoadedScene ?? throw new InvalidOperationException("The loading screen did not open");
        loading.OnSceneClosed = () => isLoading = false;
        await Wait.Unless(() => !isLoading, _cancellationToken);
        if (scenes.IsSubSceneExist(SceneKeyDef.LoadingScene))
        {
            await scenes.UnloadSubSceneAsync(loading).WaitAsync(_cancellationToken);
        }

        _cancellationToken.ThrowIfCancellationRequested();
    }

    /// <summary>Loads heroes, backgrounds, effects and sound banks side by side. One that is missing does not hold the episode.</summary>
    public async Task PrepareScene()
    {
        foreach (var model in _models)
        {
            model.SetEyeTargets(_storyDataConfig!.LookAtTargetDefines);
            model.LipSpeedMillisec = _storyDataConfig.LipSpeedMillisec;
        }

        await Task.WhenAll(_storyData!.PrepareCommands.ConvertAll(Prepare));
        _cancellationToken.ThrowIfCancellationRequested();
        await Task.WhenAll(BankNames(ZRNStoryPrepareCommandId.BGMBankLoad).Select(WaitForBank));
    }

    /// <summary>Stops a playing episode and releases what <see cref="PrepareScene"/> loaded.</summary>
    public void ReleaseScene()
    {
        Abort();
        _showingHeroModels.Clear();
        _models.ForEach(model => model.Release());
        _bgImage.Sprite = null;
        foreach (var sprite in _bgSprites.Values)
        {
            sprite?.CancelAndRelease();
        }

        _bgSprites.Clear();
        ReleasePools();
        ReleaseSoundBanks();
        Bgm?.StopBgm(unloadBank: true);
    }

    public void Release()
    {
        ReleaseScene();
        _configHandle?.CancelAndRelease();
        _dataHandle?.CancelAndRelease();
        IsLoaded = false;
        (_configHandle, _dataHandle, _storyDataConfig, _storyData) = (null, null, null, null);
    }

    private async Task<T> LoadRequiredAsync<T>(string key, Action<ResourceAssetHandle<T>> keep) where T : class
    {
        var handle = ResourceManager.RequestLoadAssetAsync<T>(key, this);
        keep(handle);
        var asset = await handle;
        _cancellationToken.ThrowIfCancellationRequested();
        return asset ?? throw new FileNotFoundException($"The story asset \"{key}\" could not be loaded");
    }

    private List<string> BankNames(params ZRNStoryPrepareCommandId[] kinds) =>
        [.. _storyData!.PrepareCommands.Where(command => kinds.Contains(command.commandId)).Select(command => command.paramStr01)];

    private Task Prepare(ZRNStoryPrepareCommandData command)
    {
        switch (command.commandId)
        {
            case ZRNStoryPrepareCommandId.HeroLoad:
                return _models.Find(model => model.IsEmpty)?.LoadHeroAsync(command.param01, command.param02, optionEnabled: true, CancellationToken.None) ?? Task.CompletedTask;
            case ZRNStoryPrepareCommandId.BGLoad:
                return PrepareBackgroundAsync(command.param01);
            case ZRNStoryPrepareCommandId.Effect2DLoad:
                return PrepareEffectAsync(_effect2dPools, command.param01, _effectRoot);
            case ZRNStoryPrepareCommandId.Effect3DLoad:
                return PrepareEffectAsync(_effect3dPools, command.param01, _effect3dRoot);
            case ZRNStoryPrepareCommandId.VoiceBankLoad:
                return PrepareBank(_loadedVoiceBankNames, command.paramStr01);
            case ZRNStoryPrepareCommandId.SEBankLoad:
                return PrepareBank(_loadedSEBankNames, command.paramStr01);
            case ZRNStoryPrepareCommandId.BGMBankLoad:
                Bgm?.LoadBank(command.paramStr01, isStream: true, unloadBanks: false);
                break;
        }

        return Task.CompletedTask;
    }

    private async Task PrepareBackgroundAsync(int index)
    {
        _bgSprites.Add(index, null);
        if (_storyDataConfig!.GetBGAssetKey(index) is { Length: > 0 } key)
        {
            await (_bgSprites[index] = ResourceManager.RequestLoadAssetAsync<Sprite>(key, this));
        }
    }

    private async Task PrepareEffectAsync(Dictionary<int, ZRNStoryEffectManager?> pools, int index, Transform root)
    {
        pools.Add(index, null);
        if (_storyDataConfig!.GetEffectAssetKey(index) is { Length: > 0 } key)
        {
            var pool = pools[index] = new ZRNStoryEffectManager(root);
            await pool.LoadTemplateAsync(key);
            _cancellationToken.ThrowIfCancellationRequested();
            await pool.PreloadAsync(_models.Count, threshold: 1);
        }
    }

    private Task PrepareBank(List<string> loadedNames, string bankName)
    {
        loadedNames.Add(bankName);
        Sound?.LoadBank(bankName, isStreamingType: true);
        return WaitForBank(bankName);
    }

    /// <summary>A bank that failed counts as finished; its cues are silent.</summary>
    private Task WaitForBank(string bankName) => Wait.Unless(() => Sound?.IsBankLoading(bankName) != true, _cancellationToken);

    private void ReleasePools()
    {
        foreach (var pool in _effect2dPools.Values.Concat(_effect3dPools.Values))
        {
            pool?.Dispose();
        }

        _effect2dPools.Clear();
        _effect3dPools.Clear();
        _currentEffect = null;
    }

    private void ReleaseSoundBanks()
    {
        foreach (var bankName in _loadedVoiceBankNames.Concat(_loadedSEBankNames))
        {
            Sound?.UnloadBank(bankName);
        }

        _loadedVoiceBankNames.Clear();
        _loadedSEBankNames.Clear();
    }
}
