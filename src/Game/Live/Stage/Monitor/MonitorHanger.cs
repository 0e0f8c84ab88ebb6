using System.Numerics;
using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay.Ingame;

/// <summary>Holds the monitor up close for the count-down, then hangs it where it leaves the view to the notes. Menus over the stage have their own page about the song.</summary>
public sealed class MonitorHanger : Component
{
    [FromScene] private BackgroundPlayer _stage;

    /// <summary>Draws the monitor once more over the lane while it is up close.</summary>
    [FromScene] private Camera _frontCamera;

    /// <summary>The screens move in its space. Only they go below it: the page's canvas must not move.</summary>
    [FromScene] private Transform _holder;
    [FromScene(Optional = true)] private IngameScreenSongInfoController? _page;
    [FromScene] private Vector3 _near;
    [FromScene] private Vector3 _far;
    [FromScene(Optional = true)] private float _farScale = 0.5f;
    [FromScene(Optional = true)] private float _seconds = 0.5f;
    private float _shown;
    private float _way;

    protected override void OnWake() => Place();

    protected override void OnFirstFrame() => Transform.SetParent(_holder, keepWorldPlace: false);

    protected override void OnUpdate()
    {
        if (Move(ref _shown, _stage.IsOnStage) | Move(ref _way, _stage.IsCountDownEnded))
        {
            Place();
        }
    }

    private bool Move(ref float share, bool isWanted)
    {
        var before = share;
        var step = GameTime.Delta / _seconds;
        share = isWanted ? Math.Min(share + step, 1) : Math.Max(share - step, 0);
        return share != before;
    }

    private void Place()
    {
        var eased = _way * _way * (3 - 2 * _way);
        Transform.LocalPosition = Vector3.Lerp(_near, _far, eased);
        Transform.LocalScale = new Vector3(float.Lerp(1, _farScale, eased) * Ease.OutCubic.Apply(_shown));
        _page?.ShowFromAfar(_way > 0.5f);
        _frontCamera.Enabled = _shown > 0 && _way < 1;
    }
}
