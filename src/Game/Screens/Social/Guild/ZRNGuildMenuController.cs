/*
 * Moves between the guild panels with a stack whose top is the panel in use. ToNext hides the top
 * and pushes another panel, BackToPrev pops and shows the one below, and closing takes over when
 * only the first panel is left. StartMe pushes that first panel and then connects the buttons,
 * list rows and confirmation panels to these two methods. The detail panel is shared by three
 * kinds of viewer, so ToDetail adjusts its controls before showing it.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The guild screen: navigation between static panels. It reads no data and sends no request.</summary>
public sealed class ZRNGuildMenuController : UIMenuControllerBase
{
    [FromScene] private SceneObject _myGuildRoot;
    [FromScene] private SceneObject _guildDetailRoot;
    [FromScene] private SceneObject _guildEditRoot;
    [FromScene] private SceneObject _kickListRoot;
    [FromScene] private SceneObject _kickConfirmationRoot;
    [FromScene] private SceneObject _approvalRoot;
    [FromScene] private SceneObject _searchGuildRoot;
    [FromScene] private SceneObject _createGuildRoot;
    [FromScene] private SceneObject _secedeGuildRoot;
    [FromScene] private SceneObject _secedeConfirmationRoot;
    [FromScene] private SceneObject _devolutionGuildRoot;
    [FromScene] private SceneObject _devolutionMemberSelectRoot;
    [FromScene] private SceneObject _devolutionConfirmationRoot;
    [FromScene] private SceneObject _dissolutionGuildRoot;
    [FromScene] private SceneObject _dissolutionConfirmationRoot;
    [FromScene] private SceneObject _masterControl;
    [FromScene] private UIButton _backButton;
    [FromScene] private UIButton _closeButton;
    [FromScene] private UIButton _searchGuildButton;
    [FromScene] private UIButton _createGuildButton;
    [FromScene] private UIButton _secedeGuildButton;
    [FromScene] private UIButton _devolutionGuildButton;
    [FromScene] private UIButton _dissolutionGuildButton;
    [FromScene] private UIButton _toTimelineButton;
    [FromScene] private UIButton _joinButton;
    [FromScene] private UIButton _editButton;
    [FromScene] private UIButton _kickButton;
    [FromScene] private UIButton _applicantListButton;
    [FromScene] private UIButton _saveButton;
    [FromScene] private UIButton _createButton;

    /// <summary>
    /// The bottom entry is _myGuildRoot and is not popped. The same panel may be on the stack more
    /// than once.
    /// </summary>
    private readonly Stack<SceneObject> _activeHistory = new();

    public void ToNext(SceneObject panel)
    {
        // Peek throws on an empty stack, so StartMe must have pushed the first panel. Hiding comes
        // before showing, so a panel that is already on top stays visible.
        _activeHistory.Peek().SetActive(false);
        panel.SetActive(true);
        _activeHistory.Push(panel);
    }

    public void BackToPrev()
    {
        // With one entry there is nothing to return to. From my guild, search and detail (three
        // entries), the first call shows search, the second my guild, and the third closes the
        // screen.
        if (_activeHistory.Count <= 1)
        {
            Close();
            return;
        }

        _activeHistory.Pop().SetActive(false);
        _activeHistory.Peek().SetActive(true);
    }

    public void Close() => BackToPreviousScene(dontpop: false, changeInputGuard: false);

    public void ToDetailToMaster() => ToDetail(isMaster: true, isMember: true);

    public void ToDetailToMember() => ToDetail(isMaster: false, isMember: true);

    public void ToDetailToOutsider() => ToDetail(isMaster: false, isMember: false);

    public void ToKickConfirmation() => ToNext(_kickConfirmationRoot);

    protected override void StartMe()
    {
        base.StartMe();
        // Pushed without being activated, and before any button is wired, because both ToNext and
        // BackToPrev read the top of the stack.
        _activeHistory.Push(_myGuildRoot);
        _closeButton.WhenClicked(Close);
        // Save and create do the same as back: they return by one panel.
        foreach (var button in new[] { _backButton, _saveButton, _createButton })
        {
            button.WhenClicked(BackToPrev);
        }

        (UIButton Button, SceneObject Panel)[] links = [
            (_searchGuildButton, _searchGuildRoot), (_createGuildButton, _createGuildRoot), (_secedeGuildButton, _secedeGuildRoot), (_devolutionGuildButton, _devolutionGuildRoot),
            (_dissolutionGuildButton, _dissolutionGuildRoot), (_editButton, _guildEditRoot), (_kickButton, _kickListRoot), (_applicantListButton, _approvalRoot)];
        // Each pass has its own panel variable, so every handler keeps the panel of its own pair.
        foreach (var (button, panel) in links)
        {
            button.WhenClicked(() => ToNext(panel));
        }

        All<GuildListItem>(_myGuildRoot).ForEach(row => row.Init(ToDetailToMaster, null, ""));
        All<GuildListItem>(_searchGuildRoot).ForEach(row => row.Init(ToDetailToOutsider, null, ""));
        All<GuildListItem>(_secedeGuildRoot).ForEach(row => row.Init(null, () => ToNext(_secedeConfirmationRoot), "TXT_GEN@UI_Guild_0003"));
        All<GuildListItem>(_devolutionGuildRoot).ForEach(row => row.Init(null, () => ToNext(_devolutionMemberSelectRoot), "TXT_GEN@UI_Guild_0004"));
        All<GuildListItem>(_dissolutionGuildRoot).ForEach(row => row.Init(null, () => ToNext(_dissolutionConfirmationRoot), "TXT_GEN@UI_Guild_0005"));
        // Init touches only the select button, so the passes below can add their buttons to the
        // same rows.
        All<MemberItem>(Object).ForEach(row => row.Init(null));
        All<MemberItem>(_devolutionMemberSelectRoot).ForEach(row => row.SetupForDevolution(() => ToNext(_devolutionConfirmationRoot)));
        All<MemberItem>(_kickListRoot).ForEach(row => row.SetupForKick(ToKickConfirmation));
        // Approving and rejecting both lead back to the panel before the applicant list.
        All<MemberItem>(_approvalRoot).ForEach(row => row.SetupForApproval(BackToPrev, BackToPrev));
        // Cancelling and completing the hold both go back one panel, for example from the kick
        // confirmation to the kick list.
        All<GuildConfirmation>(Object).ForEach(panel => panel.Init(BackToPrev));
    }

    /// <summary>
    /// Inactive objects are included because rows inside panels that are hidden at the start must
    /// be wired too.
    /// </summary>
    private static List<T> All<T>(SceneObject root) where T : class => root.GetAllInChildren<T>(includeInactive: true);

    /// <summary>
    /// Master controls depend on isMaster alone, while timeline and join exclude each other. An
    /// outsider (false, false) sees join only, and a plain member (false, true) sees the timeline
    /// button only.
    /// </summary>
    private void ToDetail(bool isMaster, bool isMember)
    {
        _masterControl.SetActive(isMaster);
        _toTimelineButton.SetActive(isMember);
        _joinButton.SetActive(!isMember);
        ToNext(_guildDetailRoot);
    }

    [Sample("ZRNGuild")]
    private static Task Sample(Preview preview) => preview.OverHomeAsync<ZRNGuildMenuController>();
}
