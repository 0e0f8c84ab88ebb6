using Tempolane.Engine;

namespace Vay;

/// <summary>Shows the one of its effects that has the wanted size.</summary>
public sealed class ComboHitEffectController : Component
{
    [FromScene(Optional = true)] private ComboEFSet[] _comboEFSets = [];

    public enum Size { None, Small, Middle, Large }

    public void Setup(Size size)
    {
        foreach (var set in _comboEFSets)
        {
            set.obj?.SetActive(size != Size.None && size == set.size);
        }
    }

    [SceneData]
    public sealed class ComboEFSet
    {
        public Size size;
        public SceneObject? obj;
    }
}
