/*
 * Holds the tables that ZRNStoryDataConfigExtension searches: positions and orientations by id,
 * targets and asset keys by list index, and offsets and scales by hero id.
 */
using System.Numerics;
using SerializableCollections;
using Tempolane.Engine;

namespace Vay;

/// <summary>Turns the small numbers of all scripts into places, angles and asset keys.</summary>
[SceneData]
public sealed class ZRNStoryDataConfig
{
    public List<FloatParam> PositionDefines = [];
    public List<FloatParam> OrientationDefines = [];
    public Vector2[] LookAtTargetDefines = [];
    public string[] BGAssetKeys = [];
    public string[] EffectAssetKeys = [];
    /// <summary>
    /// A hero without an entry gets offset 0, and scale 1 from HeroScales.
    /// </summary>
    public DictionaryIntFloat HeroYOffsets = [];
    public DictionaryIntFloat HeroScales = [];
    public int LipSpeedMillisec = 100;
    public int TapWaitMillisec;

    [SceneData]
    public sealed class FloatParam
    {
        /// <summary>
        /// Looked up by absolute value, so a negative id is never found; the first match wins.
        /// </summary>
        public int id;
        public float value;
    }

    public sealed class DictionaryIntFloat : SerializableDictionary<int, float>
    {
        public DictionaryIntFloat()
        {
        }

        public DictionaryIntFloat(IDictionary<int, float> pairs)
        {
            foreach (var (key, value) in pairs)
            {
                Add(key, value);
            }
        }
    }
}
