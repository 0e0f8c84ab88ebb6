using Tempolane.Engine;
using Vay.SLAEditor;

namespace Vay.BeatSync;

/// <summary>Holds the authoring records of the heroes' spot lights. The live takes their colours from the lighting timeline.</summary>
public sealed class CharacterSpotLightDataAsset : Component
{
    public sealed class CharacterSpotLightData : DeepCopyObject
    {
        public int characterIndex;
        public int colorIndex;
        public List<CharacterSpotLightActive> activeDataList = [];

        public override DeepCopyObject DeepCopy() => SceneCopy.DeepCopy(this);
    }

    public sealed class CharacterSpotLightActive : SLAData
    {
        public int lightType;
        public Color color;
    }
}
