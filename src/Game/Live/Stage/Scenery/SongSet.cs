using System.Numerics;
using Tempolane.Engine;

namespace Vay.BeatSync;

/// <summary>The root of a song's own set: what the stage looks like while the song plays there, and which of its usual pieces make room.</summary>
public sealed class SongSet : Component
{
    /// <summary>Pieces of the plain stage that this set replaces.</summary>
    [FromScene(Optional = true)] private List<string> _hides = [];
    [FromScene(Optional = true)] private List<Paint> _palette = [];

    public IReadOnlyList<string> Hides => _hides;

    public static string KeyOf(int songId) => $"Song_{songId}_Set";

    /// <summary>Builds the set of a song among the pieces of the plain stage. A song without one plays on the plain stage.</summary>
    public static async Task Build(int songId, Transform stage, Component owner)
    {
        if (Assets.Exists<SceneTemplate>(KeyOf(songId)) && await StageSchedule.LoadAsync<SceneTemplate>(KeyOf(songId), owner) is { } template)
        {
            template.Instantiate(stage);
        }
    }

    protected override void OnWake()
    {
        foreach (var name in _hides)
        {
            Transform.Parent!.Find(name)!.Object.SetActive(false);
        }

        _palette.ForEach(static paint => paint.Apply());
    }

    /// <summary>The materials outlive the live.</summary>
    protected override void OnDestroy() => _palette.ForEach(static paint => paint.Restore());

    /// <summary>One colour of materials of the stage.</summary>
    [SceneData]
    public sealed class Paint
    {
        [FromScene] private List<Material> _materials = [];
        [FromScene] private string _property = "";
        [FromScene] private Color _color;
        private Vector4[] _originals = [];

        public void Apply()
        {
            _originals = [.. _materials.Select(material => material.GetVector(_property))];
            _materials.ForEach(material => material.SetColor(_property, _color));
        }

        public void Restore()
        {
            foreach (var (material, original) in _materials.Zip(_originals))
            {
                material.SetVector(_property, original);
            }
        }
    }
}
