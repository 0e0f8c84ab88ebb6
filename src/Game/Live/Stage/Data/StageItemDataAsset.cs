using System.Numerics;
using Tempolane.Engine;
using Vay.SLAEditor;

namespace Vay.BeatSync;

/// <summary>What the heroes hold during a song, and when.</summary>
[SceneData]
public sealed class StageItemDataAsset
{
    public List<MusicItemPositionData> positionDataList = [];
    public List<MusicItemActiveData> activeDataList = [];

    public sealed class MusicItemPositionData : StageRecord
    {
        public int objectIndex;
        public int characterIndex;

        /// <summary>For authoring; the live loads the template that the hero's attach item names.</summary>
        public SceneTemplate? obj;

        /// <summary>Index into the hero's attach items; -1 for no item.</summary>
        public int attachIndex = -1;
        public Vector3 localPosition;
        public Vector3 localScale = Vector3.One;
        public Vector3 localRotation;
        public string attachName = "";
    }

    public sealed class MusicItemActiveData : SLAData
    {
        public int objectIndex;
        public EffectData? effectData;

        public override DeepCopyObject DeepCopy()
        {
            var copy = (MusicItemActiveData)MemberwiseClone();
            copy.effectData = effectData == null ? null : CopyHelper.DeepCopy(effectData);
            return copy;
        }
    }

    public sealed class EffectData : StageRecord
    {
        public bool isColorChange;

        /// <summary>The particles are played and stopped, and the item stays.</summary>
        public bool isStopEffect;
        [NonSerialized] public ParticleColor[] startColors = [];

        /// <summary>The start colours as files write them.</summary>
        public Color[] Colors { get => StageParticles.ToColors(startColors); set => startColors = StageParticles.FromColors(value); }
    }
}
