/*
 * Chooses the header's parts and title from the key of the newest scene. FollowScenes subscribes
 * to scene messages, each of which leads to UpdateViewSetting; that asks SettingFor what to show
 * and passes it on to SetActive and SetTitle. The last key is kept so that RestoreViewSetting can
 * apply it again. Null parts or a null title mean "leave it", while Parts.None hides the parts.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

// Which parts of the header each screen shows.
public sealed partial class ZRNOutgameHeaderController
{
    private const Parts Titled = Parts.Title | Parts.Back | Parts.Config;
    /// <summary>
    /// The config button stays hidden while the key of any scene in Scene.All contains this text.
    /// </summary>
    private const string StageSceneMark = "VayStg";

    /// <summary>
    /// These have no entry in Settings, so without IgnoreUpdateView they would hide the header's
    /// parts.
    /// </summary>
    private static readonly List<string> _ignoreUpdateViewSceneKeys =
        [SceneKeyDef.LoginBonus, SceneKeyDef.EventRankingResult, SceneKeyDef.SecretMissionGet, SceneKeyDef.PlayerLevelUp];

    /// <summary>Missing parts or a missing title leave those as they are.</summary>
    private static readonly Dictionary<string, (Parts? Parts, string? TitleId)> Settings = new()
    {
        [SceneKeyDef.HomeMenu] = (Parts.Status | Parts.Config, null),
        [SceneKeyDef.Event] = (Titled, "TXT_UI@Event_Title"),
        [SceneKeyDef.SongSelect] = (Titled, "TXT_UI@SongSelect_Title"),
        [SceneKeyDef.Gacha] = (Titled | Parts.Gacha, "TXT_UI@Gacha"),
        [SceneKeyDef.GachaCostume] = (Titled | Parts.Gacha, "TXT_UI@GachaCostume"),
        [SceneKeyDef.DeckEdit] = (Titled, "TXT_UI@DeckEdit_Title"),
        [SceneKeyDef.HeroList] = (Titled, "TXT_UI@HeroList_Title"),
        [SceneKeyDef.CardList] = (Titled, "TXT_GEN@UI_CardList_Title"),
        [SceneKeyDef.CardDetail] = (Titled, "TXT_UI@CardPreview_Title"),
        [SceneKeyDef.Config] = (null, null),
        [SceneKeyDef.HeroInformation] = (Parts.Back | Parts.Config, null),
        [SceneKeyDef.HeroCostume] = (Parts.Title | Parts.Back, "TXT_UI@GachaCostume"),
        [SceneKeyDef.StoryList] = (Titled, "TXT_UI@StoryList_Title"),
        [SceneKeyDef.FriendMenu] = (Parts.Config, null),
        [SceneKeyDef.ReplayMenu] = (Parts.Config, null),
        [SceneKeyDef.SNSIntegration] = (Parts.Config, null),
        [SceneKeyDef.PlayLog] = (Parts.Config, null),
        [SceneKeyDef.FriendInvitations] = (Parts.Config, null),
        [SceneKeyDef.IDRoomCreate] = (Parts.Config, null),
        [SceneKeyDef.CardDetail_Simple] = (Parts.Title | Parts.Back, "TXT_UI@CardPreview_Title"),
        [SceneKeyDef.Store] = (Titled | Parts.Gacha | Parts.RareTicket, "TXT_UI@Shop"),
    };

    [FromScene] private AlphaGroup _visibility;
    [FromScene] private SceneObject _statusRoot;
    [FromScene] private SceneObject _gachaStatusRoot;
    [FromScene] private SceneObject _titleLabel;
    [FromScene] private UIText _titleText;
    /// <summary>
    /// Key of the last update, kept even if that update changed nothing. Until the first one it is
    /// empty, which makes RestoreViewSetting do nothing.
    /// </summary>
    private string _prevSceneKey = "";
    private bool _isShowStory;

    /// <summary>
    /// Each value is its own bit, so parts combine with | and are read with HasFlag. Status |
    /// Config is 1 + 8 = 9, for example.
    /// </summary>
    [Flags]
    private enum Parts
    {
        None = 0,
        Status = 1,
        Title = 2,
        Back = 4,
        Config = 8,
        Gacha = 16,
        RareTicket = 32,
    }

    /// <summary>
    /// The home's menu screens count as the home scene, so for HomeMenu the key comes from the
    /// MenuState. If the home can't be found, the scene's own key is returned.
    /// </summary>
    string? ISharedControls.Screen => SceneSystem.Instance.Alive()?.GetLatestSceneKey() is var latest && latest == SceneKeyDef.HomeMenu && SceneUtils.TryGetHomeMenuScene(out var home)
        ? HomeScreens.MenuSceneKeys[(int)home.MenuState] : latest;

    /// <summary>While set, the home's pop-up scenes leave the header as it is.</summary>
    public bool IgnoreUpdateView { get; set; }

    public void UpdateViewSetting(string? sceneKey) => UpdateViewSetting(sceneKey, keepsTitle: false);

    private void UpdateViewSetting(string? sceneKey, bool keepsTitle)
    {
        // Returning here also keeps _prevSceneKey, so a moment without a scene doesn't lose the
        // setting to restore.
        if (string.IsNullOrEmpty(sceneKey))
        {
            return;
        }

        // The button that leads to the store is pointless in the store itself. FirstOrDefault
        // allows for a header without one.
        _gachaStoreButton.FirstOrDefault()?.SetActive(sceneKey != SceneKeyDef.Store);
        var (parts, titleId) = SettingFor(sceneKey);
        if (parts is { } shown)
        {
            SetActive(
                shown.HasFlag(Parts.Status), shown.HasFlag(Parts.Title), shown.HasFlag(Parts.Back), globalMenuButtonActive: false,
                shown.HasFlag(Parts.Config), shown.HasFlag(Parts.Gacha), shown.HasFlag(Parts.RareTicket));
        }

        // The title stays if the setting has none, if the caller keeps it, or if the event screen
        // is showing stories and has set its own.
        if (titleId != null && !keepsTitle && !(sceneKey == SceneKeyDef.Event && _isShowStory))
        {
            SetTitle(titleId);
        }

        _prevSceneKey = sceneKey;
    }

    /// <param name="keepsTitle">For a screen that lay over another one: that may have given itself another title.</param>
    public void RestoreViewSetting(bool keepsTitle = false) => UpdateViewSetting(_prevSceneKey, keepsTitle);

    public void SetActive(
        bool statusActive, bool titleActive, bool backButtonActive, bool globalMenuButtonActive, bool configButtonActive, bool statusGacha = false, bool statusRareTicket = false)
    {
        // The gacha status takes the place of the normal one, so the two are never on together.
        _statusRoot.SetActive(statusActive && !statusGacha);
        _titleLabel.SetActive(titleActive);
        _backButton.SetActive(backButtonActive);
        SetBackButtonInteractable(backButtonActive);
        // The stage check runs at each call, so a setting that includes Config can still leave the
        // button hidden.
        _configButton.SetActive(configButtonActive && !Scene.All.Any(scene => scene.Key.Contains(StageSceneMark, StringComparison.Ordinal)));
        _gachaStatusRoot.SetActive(statusGacha);
        // The two tickets exclude each other. The gacha ticket also depends on _hasGachaTicket,
        // which SetGachaTicketInfo stores.
        _gachaTicketObject.SetActive(!statusRareTicket && _hasGachaTicket);
        _shopTicketObject.SetActive(statusRareTicket);
    }

    public void SetTitle(string textId) => _titleText.TextId = textId;

    /// <summary>Sets the title to a finished text.</summary>
    public void SetTitle_2(string text) => _titleText.Text = text;

    /// <summary>While the event screen shows its stories, it sets the title itself.</summary>
    public void SetShowStory(bool isShowStory) => _isShowStory = isShowStory;

    /// <summary>
    /// Hides the header while a dialog below it stands, as it would stand sharp before the dialog's blurred background.
    /// A screen that opens over the dialog shows it.
    /// </summary>
    public void HideWhile(BaseDialog dialog)
    {
        var scenes = SceneSystem.Instance!;
        // The count at the start is the measure for later messages. With 1 sub scene now, a load
        // makes it 2 and shows the header, and the unload back to 1 hides it again.
        var screens = scenes.CurrentAllSubScenes.Count;
        Show(false);
        Observable.Merge(Messages.Receive<Gpf.SceneLoadedMessage>().AsUnitObservable(), Messages.Receive<Gpf.SceneUnloadedMessage>().AsUnitObservable())
            .TakeUntil(dialog.OnCloseStart)
            .Subscribe(_ => Show(scenes.CurrentAllSubScenes.Count > screens), _ => Show(true)).AddTo(this);

        void Show(bool isShown)
        {
            // Hidden by alpha, so the object stays active. Touches must be switched off as well,
            // or the invisible buttons would still react.
            _visibility.Alpha = isShown ? 1 : 0;
            _visibility.TakesTouches = isShown;
        }
    }

    private (Parts? Parts, string? TitleId) SettingFor(string sceneKey)
    {
        if (sceneKey == SceneKeyDef.HomeMenu && SceneUtils.TryGetHomeMenuScene(out var home))
        {
            // A side effect of looking up the setting: the banner is refreshed each time the
            // home's setting is asked for.
            home.EventBanner.EventBannerLocalRefresh();
            // A screen inside the home is open, so neither the home's parts nor a title may
            // replace what the header shows.
            if (home.MenuState != ZRNGrandMenuEnum.Home)
            {
                return (null, null);
            }
        }

        if (Settings.TryGetValue(sceneKey, out var setting))
        {
            return setting;
        }

        // Reached by scenes without an entry. LoginBonus gives null while IgnoreUpdateView is set
        // and the header stays; otherwise, as for an unlisted scene, None hides the parts.
        return (IgnoreUpdateView && _ignoreUpdateViewSceneKeys.Contains(sceneKey) ? null : Parts.None, null);
    }

    /// <summary>
    /// A loaded scene applies its own key, except for the two overlays filtered out here. An
    /// unloaded one applies the key of the scene that is now the latest.
    /// </summary>
    private void FollowScenes()
    {
        Messages.Receive<Gpf.SceneLoadedMessage>()
            .Where(message => message.LoadedSceneKey != SceneKeyDef.Config && message.LoadedSceneKey != SceneKeyDef.TimingAdjustment)
            .Subscribe(message => UpdateViewSetting(message.LoadedSceneKey)).AddTo(this);

        // The settings open over any screen, also over one that has given itself another title.
        Messages.Receive<Gpf.SceneUnloadedMessage>()
            .Subscribe(message => UpdateViewSetting(SceneSystem.Instance.Alive()?.GetLatestSceneKey(), keepsTitle: message.UnloadedSceneKey == SceneKeyDef.Config)).AddTo(this);
    }
}
