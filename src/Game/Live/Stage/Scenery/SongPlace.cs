using System.Numerics;
using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay.Ingame;

/// <summary>Gives the plain stage of the 2D live the look of its song's place. A song without one is played at the usual festival.</summary>
public sealed class SongPlace : Component
{
    [FromScene] private Material _sky;
    [FromScene] private Material _moon;
    [FromScene] private Material _ground;
    [FromScene] private Material _street;
    [FromScene] private Material _weather;

    /// <summary>Those that take their pictures from the place's sheet.</summary>
    [FromScene] private List<Material> _pieces = [];

    /// <summary>Materials that only know the colours.</summary>
    [FromScene(Optional = true)] private List<Material> _others = [];

    private IEnumerable<Material> All => [_sky, _ground, _street, _weather, .. _pieces, .. _others];

    public async Task Show(int songId)
    {
        var key = Assets.Exists<PlaceLook>(PlaceLook.KeyOf(songId)) ? PlaceLook.KeyOf(songId) : PlaceLook.Usual;
        if (await StageSchedule.LoadAsync<PlaceLook>(key, this) is { } look)
        {
            Show(look);
        }
    }

    /// <summary>The materials outlive the live, its pictures do not.</summary>
    protected override void OnDestroy()
    {
        foreach (var material in All)
        {
            material.MainTexture = null;
        }
    }

    private void Show(PlaceLook look)
    {
        foreach (var material in All)
        {
            material.SetColor("_Top", look.Top);
            material.SetColor("_Low", look.Low);
            material.SetColor("_Dusk", look.Dusk);
            material.SetColor("_Light", look.Light);
        }

        foreach (var picture in (Texture?[])[look.Skyline, look.Floor])
        {
            picture?.Repeat = true;
        }

        _sky.MainTexture = look.Skyline;
        _sky.SetFloat("_Stars", look.Stars);
        _moon.SetVector("_Moon", new Vector4(look.Moon, 0, 0));
        _ground.MainTexture = look.Floor;
        _pieces.ForEach(material => material.MainTexture = look.Pieces);
        _street.Color = look.Street;
        _weather.SetColor("_AirColor", look.Air);
        _weather.SetVector("_Air", new Vector4(look.AirMotion, look.AirSize.X, look.AirSize.Y));
    }
}
