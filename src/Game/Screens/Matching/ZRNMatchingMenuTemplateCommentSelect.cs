/*
 * Keeps at most one page of phrases open. A press on a tab changes the two state fields, and
 * Refresh then applies them to all pages, so the check mark and list of a page stay in step.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Pages of phrases behind tabs. A tab opens its page; the open page's tab closes it.</summary>
public sealed class ZRNMatchingMenuTemplateCommentSelect : Component
{
    [FromScene] private List<Page> _page;

    private int _selectedIndex;
    private bool _isOpen;

    /// <summary>
    /// With page 1 open, pressing tab 1 closes it, while pressing tab 2 moves straight to page 2.
    /// With everything closed, any tab opens its page.
    /// </summary>
    public void OnTabClicked(int index)
    {
        (_isOpen, _selectedIndex) = (!_isOpen || index != _selectedIndex, index);
        Refresh();
    }

    protected override void OnFirstFrame()
    {
        foreach (var (index, page) in _page.Index())
        {
            page._tab.OnAcceptedClickAsObservable().Subscribe(_ => OnTabClicked(index)).AddTo(this);
        }

        // Starts with all pages closed, as _isOpen is still false.
        Refresh();
    }

    private void Refresh()
    {
        foreach (var (index, page) in _page.Index())
        {
            page._checkMark.SetActive(_isOpen && index == _selectedIndex);
            page._list.SetActive(_isOpen && index == _selectedIndex);
        }
    }

    [SceneData]
    public sealed class Page
    {
        [FromScene] public UIButton _tab;
        [FromScene] public SceneObject _checkMark;
        [FromScene] public SceneObject _list;
    }
}
