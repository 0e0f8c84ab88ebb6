/*
 * Works out the value of each animated shader property for a second of the song and passes it to
 * the colour controller. Initialize turns the asset into one ThroughData for each property, loads
 * the materials and notes their starting values in Original before the tracks go into newDataList.
 * UpdateByBeatSync then asks each track for its value. ChangeOriginalColors writes the starting
 * values back, both on destruction and before another asset replaces the tracks.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay.SLAEditor;
using Vay.Timeline;

namespace Vay.BeatSync;

/// <summary>Animates properties of the stage's shared materials through the song and puts their values back afterwards.</summary>
public sealed class StageMaterialColorController : Component, IMusicFollower
{
    /// <summary>One track for each property, whichever of its two forms the asset has.</summary>
    private readonly List<ThroughData> newDataList = [];
    private ColorIndexController? _colorIndexController;

    public bool isInitialized { get; private set; }

    public void Setup(string assetName, ColorIndexController? colorIndexController)
    {
        (isInitialized, _colorIndexController) = (false, colorIndexController);
        LoadAsync().Forget("Loading the stage's material colours");

        // A null asset is replaced by a new one, so that Initialize still runs through and sets
        // isInitialized.
        async Task LoadAsync() => await Initialize(await StageSchedule.LoadAsync<StageThroughColorDataAsset>(assetName, this) ?? new());
    }

    public void SetupForEditor(StageThroughColorDataAsset asset, ColorIndexController? colorIndexController)
    {
        (isInitialized, _colorIndexController) = (false, colorIndexController);
        Initialize(asset).Forget("Loading the stage's materials");
    }

    public void UpdateByBeatSync(float musicSecond)
    {
        foreach (var track in newDataList)
        {
            if (track.Advance(musicSecond) is { } value)
            {
                _colorIndexController?.ChangeParam(track.Material, track.nameIndex, value);
            }
        }
    }

    public void ChangeOriginalColors()
    {
        foreach (var track in newDataList)
        {
            // A track whose material did not load has nothing to restore and is passed over.
            track.Material?.SetVector(track.nameIndex, track.Original);
        }
    }

    /// <summary>The next update walks through every entry that has started, so it shows any second.</summary>
    public void SearchListIndex(float second) => newDataList.ForEach(static track => track.Rewind());

    void IMusicFollower.Seek(float second) => SearchListIndex(second);

    /// <summary>The materials outlive a live that is left before its result.</summary>
    protected override void OnDestroy() => ChangeOriginalColors();

    /// <summary>
    /// Settings and entries are joined by the setting's index. Of several settings with one index
    /// only the first is kept, so its entries are not played by two tracks.
    /// </summary>
    private static List<ThroughData> SetColorSettings(StageThroughColorDataAsset asset) => asset.colorSettings.DistinctBy(setting => setting.index).Select(setting =>
        new ThroughData(setting.materialName, setting.paramName, [.. asset.dataList.Where(entry => entry.colorSettingIndex == setting.index)], appliesEnded: true)).ToList();

    /// <summary>
    /// The first list that is not empty wins, in the order vectors, numbers, colours. With three
    /// numbers and two colours, the colours are ignored.
    /// </summary>
    private static List<ThroughData> SetColorSetting(StageThroughColorDataAsset asset) => asset.data.ConvertAll(list => new ThroughData(
        list.materialName, list.paramName, list.vector4List.Count > 0 ? [.. list.vector4List] : list.floatList.Count > 0 ? [.. list.floatList] : [.. list.colorList], appliesEnded: false));

    private async Task Initialize(StageThroughColorDataAsset asset)
    {
        // Has to come before the tracks are cleared, as they hold the starting values, and before
        // the loading below, which would otherwise read an animated value as the new Original.
        ChangeOriginalColors();
        newDataList.Clear();
        var tracks = asset.colorSettings.Count > 0 ? SetColorSettings(asset) : SetColorSetting(asset);
        // WhenAll returns the results in the order of the tasks, so Zip pairs each material with
        // its own track.
        var materials = await Task.WhenAll(tracks.Select(track => StageSchedule.LoadAsync<Material>(track.materialName, this)));
        foreach (var (track, material) in tracks.Zip(materials))
        {
            (track.Material, track.Original) = (material, material?.GetVector(track.nameIndex) ?? default);
            material?.Reserve(StageSchedule.Capacity);
        }

        // Tracks are added only once their materials are in, so updates during the loading find an
        // empty list.
        newDataList.AddRange(tracks);
        isInitialized = true;
    }

    /// <summary>The entries of one property. Materials keep colours, numbers and vectors alike as four numbers.</summary>
    /// <param name="appliesEnded">An entry is applied once more in the update that removes it.</param>
    private sealed class ThroughData(string material, string paramName, List<SLAData> entries, bool appliesEnded)
    {
        public readonly string materialName = material;
        public readonly int nameIndex = ShaderProperty.Id(paramName);
        private readonly List<SLAData> currentDataList = new(entries.Count);
        /// <summary>
        /// Index of the first entry not taken up yet. Advance stops at the first later one, so
        /// entries must be in ascending order of second.
        /// </summary>
        private int currentIndex;

        public Material? Material { get; set; }

        public Vector4 Original { get; set; }

        public void Rewind()
        {
            // Index and active list are reset together; with the old list kept, entries still
            // active would be added twice.
            currentIndex = 0;
            currentDataList.Clear();
        }

        /// <summary>The value at a second; null between entries, where the material keeps its last one.</summary>
        public Vector4? Advance(float second)
        {
            // Entries that have already ended are taken up as well and removed further down.
            while (currentIndex < entries.Count && entries[currentIndex].second <= second)
            {
                currentDataList.Add(entries[currentIndex++]);
            }

            // Mixed before the removal, so an entry that ended since the last update can still
            // give its value.
            var beforeRemoval = Mix(second);
            for (var i = currentDataList.Count - 1; i >= 0; i--)
            {
                // An entry still counts at exactly its EndSecond and goes only after it, unlike
                // the entries of the lights.
                if (second > currentDataList[i].EndSecond)
                {
                    currentDataList.RemoveAt(i);
                }
            }

            // Take a lone entry that ends at 4 and an update at 4.02: with appliesEnded its value
            // is returned, without it null.
            return appliesEnded ? beforeRemoval : Mix(second);
        }

        /// <summary>
        /// A number travels in X with zeros behind it. The last arm is a cast, so an entry of any
        /// other type throws.
        /// </summary>
        private static Vector4 ValueOf(SLAData entry) => entry switch
        {
            ThroughColorData data => data.color.ToVector(),
            NewThroughColorData data => data.param.ToVector(),
            NewThroughFloatData data => new Vector4(data.param, 0, 0, 0),
            _ => ((NewThroughVector4Data)entry).param,
        };

        /// <summary>
        /// Only the two oldest active entries are mixed; a third has no influence until one of them
        /// is removed.
        /// </summary>
        private Vector4? Mix(float second) => currentDataList switch
        {
            [] => null,
            [var only] => ValueOf(only),
            [var first, var next, ..] => Vector4.Lerp(ValueOf(first), ValueOf(next), StageSchedule.CrossfadeRate(first, next, second)),
        };
    }
}
