/*
 * Builds pools of particle effects ahead of time, so that a clip only has to take an instance and
 * play it. On waking, the component walks the effect tracks of its player, gives each pair of
 * template and parent an id, waits for the colour controller, then fills and tints one pool per
 * id. Clips later ask IdOf for their id and hand it to PlayEffect, which finds nothing to play
 * until the pools exist.
 */
using Tempolane.Engine;
using Vay.BeatSync;
using Vay.Timeline;

/// <summary>Keeps a pool of ready instances for each effect that the timeline on its object names.</summary>
public sealed class PlayEffectController : Component
{
    /// <summary>
    /// An entry's id is the count before it was added, so the third gets 2. Removing entries would
    /// let an id be given twice.
    /// </summary>
    private readonly List<PoolBaseDataSet> _baseDataList = [];
    private readonly List<Pool> _poolList = [];

    /// <summary>Kept here because the clips are shared by all players of the timeline.</summary>
    private readonly Dictionary<PlayEffectClip, int> _ids = [];
    private ColorIndexController? _colorController;
    /// <summary>
    /// Read by ChangeEffectColor, so it must be set before a pool is tinted.
    /// </summary>
    private Color _particleColor;

    [FromScene(Optional = true)] public int ObjectNum { get; set; } = 5;

    public bool IsInitialized { get; private set; }

    public void SetupTrackData(ColorIndexController? colorController) => _colorController = colorController;

    /// <summary>
    /// No pool has the id -1, so playing an unknown clip does nothing.
    /// </summary>
    public int IdOf(PlayEffectClip clip) => _ids.GetValueOrDefault(clip, -1);

    /// <summary>Effects of the same template and parent share an id, and the colour of the first.</summary>
    public int AddBaseData(SceneTemplate template, Transform? parent, int colorIndex)
    {
        if (_baseDataList.Find(data => data.baseObj == template && data.parent == parent) is { } known)
        {
            return known.id;
        }

        _baseDataList.Add(new PoolBaseDataSet(_baseDataList.Count, template, parent, colorIndex));
        return _baseDataList[^1].id;
    }

    public void PlayEffect(int id)
    {
        foreach (var pool in _poolList)
        {
            if (pool.Check(id))
            {
                StageParticles.PlayAll(pool.GetObject().Transform);
            }
        }
    }

    public void ChangeEffectColor(SceneObject effect) => StageParticles.TintForPool(effect, _particleColor);

    /// <summary>
    /// The task is not awaited; IsInitialized turns true when the pools are ready.
    /// </summary>
    protected override void OnWake() => CreatePoolsAsync().Forget("The stage's effects");

    private async Task CreatePoolsAsync()
    {
        var player = Get<TimelinePlayer>();
        foreach (var track in player?.Asset?.Tracks.OfType<PlayEffectTrack>() ?? [])
        {
            // Only tracks with a colour index supply a controller, and the last of them serves all
            // pools.
            if (track.ColorIndex >= 0 && player!.Bound(track) is ColorIndexController colors)
            {
                SetupTrackData(colors);
            }

            // Clips without a template get no entry, so IdOf returns -1 for them.
            foreach (var clip in track.Clips.OfType<PlayEffectClip>().Where(clip => clip.ParticleObject != null))
            {
                _ids[clip] = AddBaseData(clip.ParticleObject!, player!.Find<SceneObject>(clip.ParentObject)?.Transform, track.ColorIndex);
            }
        }

        // The colours are read below, so the controller has to be ready first. With no controller
        // the pattern fails and the wait ends at once.
        await Wait.While(() => _colorController is { isInitialized: false }, DestroyToken);
        foreach (var data in _baseDataList)
        {
            _poolList.Add(new Pool(data, StageParticles.CreatePool(data.baseObj.Root, data.parent, ObjectNum)));
            // If no colour comes back, the new pool stays untinted.
            if (_colorController?.GetStageLightColor(data.colorIndex) is { } color)
            {
                _particleColor = color.bgColor;
                _poolList[^1].pool.ForEach(ChangeEffectColor);
            }
        }

        IsInitialized = true;
    }

    protected override void OnDestroy() => _poolList.ForEach(pool => pool.Clear());

    public sealed record PoolBaseDataSet(int id, SceneTemplate baseObj, Transform? parent, int colorIndex);

    public sealed record Pool(PoolBaseDataSet baseData, List<SceneObject> pool)
    {
        public bool Check(int id) => baseData.id == id;

        public SceneObject GetObject() => StageParticles.TakeFromPool(pool, baseData.baseObj.Root, baseData.parent);

        public void Clear()
        {
            pool.ForEach(instance => instance.Destroy());
            pool.Clear();
        }
    }
}
