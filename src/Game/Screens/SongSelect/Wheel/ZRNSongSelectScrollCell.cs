/*
 * Shows one entry of the wheel and poses it by its position. The wheel calls UpdateContent when
 * the entry changes and UpdatePosition when it moves; a tap goes back through Context.OnSelected
 * with the cell's index.
 */
using R3;
using Tempolane.Engine;
using static Vay.SongSelect.Utils;

namespace Vay;

/// <summary>A song on the wheel. Its place, size and fade are a clip sampled at its position.</summary>
public sealed partial class ZRNSongSelectScrollCell : WheelCell<int, ZRNSongSelectScrollContext>
{
    private static readonly int ScrollState = Animator.Hash("Scroll");

    [FromScene] private Animator _animator;
    [FromScene] private SongCellFace _face;
    [FromScene] private SceneObject _lock;
    [FromScene] private UIButton _cellSelectButton;

    private float _currentPosition;

    /// <summary>
    /// 0 in the centre; a position of 0.3 gives 0.2. The wheel sorts its cells by this.
    /// </summary>
    public float DistanceFromCenter => MathF.Abs(_currentPosition - 0.5f);

    public override void Initialize() => _cellSelectButton.OnAcceptedClickAsObservable().Subscribe(_ => Context.OnSelected?.Invoke(Index)).AddTo(this);

    public override void UpdateContent(int itemData)
    {
        _face.Show(itemData, "TXT_GEN@UI_SongSelect_RandomSongName", Context.CurrentEvent, Context.CurrentScoreRankingEvent);
        _lock.SetActive(itemData != RandomSongId && CheckIsLocked(itemData, SongSoundMaster.DefaultVocalIndex));
    }

    public override void UpdatePosition(float position)
    {
        _currentPosition = position;
        // At speed 0 the clip does not run on by itself, so the position alone decides the pose.
        _animator.Speed = 0;
        _animator.Play(ScrollState, 0, position);
    }

    public void UpdateNew() => _face.UpdateNew();

    /// <summary>
    /// Poses the cell again from the last position, without waiting for the wheel to move.
    /// </summary>
    protected override void OnEnable() => UpdatePosition(_currentPosition);
}
