using System.Numerics;
using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay.Ingame;

/// <summary>Gives the plain stage of the 2D live the look of its song's place. A song without one is played at the usual festival.</summary>
public sealed class SongPlace : Component
{
    /// <summary>Pictures of a sheet that stand beside the lane: two buildings and the lamp. The fourth hangs in the sky.</summary>
    private const int Standing = 3;
    private static readonly int Drawn = ShaderProperty.Id("_Drawn");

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
        var drawn = Enumerable.Range(0, Standing).Select(column => FindDrawn(look.Pieces, column)).ToArray();
        foreach (var material in _pieces)
        {
            material.MainTexture = look.Pieces;
            material.SetVectorArray(Drawn, drawn);
        }

        _street.Color = look.Street;
        _weather.SetColor("_AirColor", look.Air);
        _weather.SetVector("_Air", new Vector4(look.AirMotion, look.AirSize.X, look.AirSize.Y));
    }

    /// <summary>What a picture of the sheet and its light take of their cell, so that nothing is spent on the empty air around them.</summary>
    private static Vector4 FindDrawn(Texture? sheet, int column)
    {
        if (sheet == null)
        {
            return new Vector4(0, 0, 1, 1);
        }

        var (body, light) = (sheet.FindDrawn(new Vector4(column, 2, column + 1, 4) / 4), sheet.FindDrawn(new Vector4(column, 0, column + 1, 2) / 4));
        return new Vector4(Math.Min(body.X, light.X), Math.Min(body.Y, light.Y), Math.Max(body.Z, light.Z), Math.Max(body.W, light.W));
    }
}
