/*
 * Takes an episode from stored assets to a playable state and back. LoadAsync releases whatever
 * was loaded before, loads the config and the script, hands the texts to the text manager, fetches
 * the sound banks, prepares the scene and sets IsLoaded last, which Play requires. The config and
 * script handles stay in fields until Release, while the text handle is let go once its data has
 * been handed over.
 */
using Tempolane.Engine;
using Prepare = Vay.ZRNStoryPrepareCommandId;

namespace Vay;

public sealed partial class ZRNStoryPlayer
{
    private ResourceAssetHandle<ZRNStoryDataConfig>? _configHandle;
    private ResourceAssetHandle<ZRNStoryData>? _dataHandle;
    private ZRNStoryDataConfig? _storyDataConfig;
    private ZRNStoryData? _storyData;
    /// <summary>
    /// Index in the script's Commands of its last message. If that is 8, Play keeps the menu hidden
    /// from command 9 on.
    /// </summary>
    private int _lastMessageIndex;

    /// <summary>Loads the script and everything that it uses. Throws when the episode cannot be played.</summary>
    public async Task LoadAsync(int storyInfoId)
    {
        Release();
        // Release leaves the transition manager as it is, so a second load on the same player
        // skips the setup.
        if (!_transitionManager.IsInitialized)
        {
            await _transitionManager.Setup(_transitionRoot);
        }

        // The callback stores the handle before the load is awaited, so Release can also cancel a
        // load that is still under way.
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
            // The callback has set texts before the await, so a load that fails halfway gives its
            // handle back here too.
            ResourceManager.Release(texts);
        }

        await DownloadAssets();
        await PrepareScene();
        // Set last: a failure in any step above leaves it false, and Play then returns without
        // doing anything.
        IsLoaded = true;
    }

    /// <summary>Lets the loading screen fetch the episode's sound banks, where sounds are installed separately.</summary>
    public async Task DownloadAssets()
    {
        var bankCommands = _storyData!.PrepareCommands.Where(static command => command.commandId is Prepare.VoiceBankLoad or Prepare.BGMBankLoad or Prepare.SEBankLoad);
        var banks = bankCommands.Select(static command => command.paramStr01).ToList();
        if (banks.Count > 0)
        {
            await ZRNLoadingController.FetchAsync(new VaySceneEntryParamBase { loadingAudioIds = banks }, DestroyToken);
        }

        DestroyToken.ThrowIfCancellationRequested();
    }

    /// <summary>Loads heroes, backgrounds, effects and sound banks side by side. One that is missing does not hold the episode.</summary>
    public async Task PrepareScene()
    {
        // Has to come first, because ConvertAll below starts the hero loads on this same Cast.
        Cast.SetUp(_storyDataConfig!);
        // ConvertAll starts the preparations one after another without waiting, so they overlap. A
        // task that fails is reported once all the others have ended.
        await Task.WhenAll(_storyData!.PrepareCommands.ConvertAll(PrepareAsync));
        DestroyToken.ThrowIfCancellationRequested();
    }

    /// <summary>Stops a playing episode and releases what <see cref="PrepareScene"/> loaded.</summary>
    public void ReleaseScene()
    {
        // Play has to stop before the heroes, pictures and sounds it uses are released.
        Abort();
        Cast.Release();
        Pictures.Release();
        Effects.Release();
        _sounds.Release();
        BgmManager.Instance.Alive()?.StopBgm(unloadBank: true);
    }

    public void Release()
    {
        ReleaseScene();
        // Null before the first load and after an earlier release, so a repeated call passes over
        // both handles.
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
        // Checked before the null test, so a player destroyed during the load ends in a
        // cancellation and not in a missing file.
        DestroyToken.ThrowIfCancellationRequested();
        return asset ?? throw new FileNotFoundException($"The story asset \"{key}\" could not be loaded");
    }

    /// <summary>
    /// Needs _storyDataConfig for the background and effect keys. Commands of other kinds count as
    /// prepared at once.
    /// </summary>
    private Task PrepareAsync(ZRNStoryPrepareCommandData command) => command.commandId switch
    {
        Prepare.HeroLoad => Cast.LoadAsync(command.param01, command.param02, optionEnabled: true, CancellationToken.None),
        Prepare.BGLoad => Pictures.PrepareBackgroundAsync(command.param01, _storyDataConfig!.GetBGAssetKey(command.param01)),
        Prepare.Effect2DLoad => Effects.Prepare2DAsync(command.param01, _storyDataConfig!.GetEffectAssetKey(command.param01), _models.Count),
        Prepare.Effect3DLoad => Effects.Prepare3DAsync(command.param01, _storyDataConfig!.GetEffectAssetKey(command.param01), _models.Count),
        Prepare.VoiceBankLoad or Prepare.SEBankLoad or Prepare.BGMBankLoad => _sounds.PrepareAsync(command.commandId, command.paramStr01, DestroyToken),
        _ => Task.CompletedTask,
    };
}
