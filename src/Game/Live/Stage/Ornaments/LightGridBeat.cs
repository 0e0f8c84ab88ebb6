using Tempolane.Engine;
using Vay.MusicSync;

namespace VAY;

/// <summary>Moves a light grid on with the song's beats.</summary>
public sealed class LightGridBeat : MusicSyncModifierBase
{
    [FromScene] private LightarianGridController _grid;

    protected override void OnBeatImpl(int num) => _grid.OnBeat(num);
}
