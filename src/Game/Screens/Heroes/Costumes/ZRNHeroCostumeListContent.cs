/*
 * Fills one page with up to eight costume cells and poses it at a point of its scroll animation.
 * The scroller sets Context first, then calls UpdateContent when the page gets other costumes and
 * UpdatePosition as it moves. Clicks in the cells go to the subject in Context, which the pages
 * share.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>One page of the costume carousel.</summary>
public sealed class ZRNHeroCostumeListContent : Component
{
    public const int ChildNum = 8;

    private readonly CompositeDisposable _disposables = [];

    private ZRNHeroCostumeListCell[]? _childCells;
    private Animator? _animator;

    public ZRNHeroCostumeListDatas Context { get; set; } = new();

    public Animator Animator => _animator ??= Get<Animator>()!;

    /// <summary>0.5 in the middle of the view; 0 and 1 just outside it.</summary>
    public float CurrentPosition { get; private set; }

    public void UpdateContent(int[] costumeIds)
    {
        // Drops the subscriptions of the last fill; otherwise a click would be reported once for
        // each fill.
        _disposables.Clear();
        _childCells ??= [.. Object.GetAllInChildren<ZRNHeroCostumeListCell>(includeInactive: true)];
        foreach (var (place, cell) in _childCells.Index())
        {
            // With three ids, cells 0 to 2 are shown and the rest are hidden.
            cell.Object.SetActive(place < costumeIds.Length);
            if (place < costumeIds.Length)
            {
                cell.Setup(Context.heroInfoId, costumeIds[place], costumeIds[place] == Context.selectedIndex);
                cell.OnSelected.Subscribe(Context.OnSelectedOnly.OnNext).AddTo(_disposables);
            }
        }
    }

    public void UpdatePosition(float position)
    {
        // Kept even while the animator is inactive and cannot play, so that OnEnable can apply it
        // later.
        CurrentPosition = position;
        if (Animator.IsActiveAndEnabled)
        {
            Animator.Play("Scroll", 0, position);
        }

        // The clip serves as a set of poses: speed 0 holds it at the given position instead of
        // letting it run on.
        Animator.Speed = 0;
    }

    protected override void OnEnable() => UpdatePosition(CurrentPosition);

    protected override void OnDestroy() => _disposables.Dispose();
}
