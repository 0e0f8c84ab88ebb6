using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Where a model stands in the hero screens, so that tall hats stay in the picture.</summary>
public sealed class CharacterRootParameter : Component
{
    [FromScene(Optional = true)] private List<Param> _cameraSizeParams = [];
    [FromScene(Optional = true)] private Param _paramForHeroInformation = new();

    public Param CameraSizeParamForHeroInformation => _paramForHeroInformation;

    public Vector3 ParamForHeroInformationPosition { get => _paramForHeroInformation.position; set => _paramForHeroInformation.position = value; }

    public float ParamForHeroInformationScale { get => _paramForHeroInformation.scale; set => _paramForHeroInformation.scale = value; }

    [SceneData]
    public sealed class Param
    {
        public Vector3 position;
        public float scale = 1;
    }
}
