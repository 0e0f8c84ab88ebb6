/*
 * Runs a highlight round five places until it stops at the song that the server has drawn, then
 * shows that song and closes. Init puts the places in order from left to right, and Setup stores
 * the push, without which OnUpdate does nothing. From there State moves forward through the
 * spinning states to Fix, ShowDecided and Finish, with _animTime counting the spin as a whole and
 * then each pause anew. The draw is settled beforehand, so the end of the spin only waits for its
 * place to come round.
 */
using HSTnSongSelect;
using PBCommonTeam;
using Tempolane.Engine;

namespace Vay;

/// <summary>The roulette that reveals which member's song the server has drawn. It cannot be skipped.</summary>
public sealed partial class ZRNIDRoomSongLotDialog : BaseDialog
{
    public const int AvatarMaxNum = 5;

    /// <summary>The places from left to right; the room's first member stands in the middle.</summary>
    private static readonly int[] RouletteOrder = [3, 1, 0, 2, 4];

    [FromScene] private ZRNIDRoomSongLotSettings _settings;
    [FromScene] private ZRNIDRoomSongLotAvatar[] _lotAvatars;
    [FromScene] private SceneObject _lotHintText;
    [FromScene] private SceneObject _decisionRoot;
    [FromScene] private UIImage _decisionSongImage;
    [FromScene] private RichText _decisionSongTitle;

    /// <summary>
    /// The same objects as in _lotAvatars, but in screen order: _litIndex and
    /// _decisionSongRouletteIndex count in this array, while members and avatars are numbered in
    /// the other.
    /// </summary>
    private ZRNIDRoomSongLotAvatar[] _lotAvatarsForRoulette = [];
    private HSWSTnSongSelectFinishPush? _songSelectFinishPush;
    private int _decisionSongRouletteIndex = -1;
    private int _litIndex = -1;
    private float _animTime;

    public enum LottingState { Init, Fast, Slow, Adjust, Fix, ShowDecided, Finish }

    public LottingState State { get; private set; }

    public Action<HSWSTnSongSelectFinishPush>? OnLotFinished { get; set; }

    public override void Init()
    {
        base.Init();
        foreach (var (index, place) in _lotAvatars.Index())
        {
            place.Init(index);
        }

        _lotAvatarsForRoulette = [.. RouletteOrder.Select(index => _lotAvatars[index])];
        _decisionRoot.SetActive(false);
    }

    public void Setup(HSWSTnSongSelectFinishPush push) => Setup(push, TeamManager.I.TeamPlayers);

    public override void OnPressBackKey() { }

    protected override void OnOpenEndInternal() => LowerInputGuard();

    protected override void OnUpdate()
    {
        if (_songSelectFinishPush == null)
        {
            return;
        }

        // The frame that leaves Init adds nothing, so the spin starts at time 0 however long that
        // frame took.
        _animTime += State == LottingState.Init ? 0 : GameTime.Delta;
        switch (State)
        {
            // Relies on the order of the enum: Init, Fast, Slow and Adjust come first, and all of
            // them spin.
            case <= LottingState.Adjust:
                Spin();
                break;
            case LottingState.Fix when _animTime >= _settings.LottingFixSongShowTime:
                (State, _animTime) = (LottingState.ShowDecided, 0);
                Array.ForEach(_lotAvatars, place => place.HideSongArea());
                _lotHintText.SetActive(false);
                _decisionRoot.SetActive(true);
                UIButton.PlaySE(SystemSe.OK);
                break;
            case LottingState.ShowDecided when _animTime >= _settings.LottingDecidedSongShowTime:
                State = LottingState.Finish;
                // Finish matches no case here, so the handler is called once even if another
                // update follows.
                OnLotFinished?.Invoke(_songSelectFinishPush);
                CloseImmediately();
                break;
        }
    }

    protected override void OnDestroy()
    {
        ZRNAvatarManager.Existing?.ClearAvatarObjectsForUI();
        base.OnDestroy();
    }

    [Sample("IDRoomSongLotDialog")]
    private static async Task Sample(Preview preview)
    {
        var dialog = await preview.DialogAsync<ZRNIDRoomSongLotDialog>();
        List<PBTeamPlayer> members =
        [
            new() { PlayerId = PlayerController.PlayerId, PlayerName = PlayerController.PlayerName, AvatarInfo = PlayerInfoModel.Get().Profile.Avatar.AvatarInfo },
            .. SamplePlayers.Take(3).Select(other => new PBTeamPlayer { PlayerId = other.PlayerId, PlayerName = other.PlayerName, AvatarInfo = other.AvatarInfo }),
        ];
        IDRoomSongSelectManager.I.SongSelects.AddRange(
            members.Zip(MasterManager.SongInfoMaster.Records.Keys, (member, song) => new HSWSTnSongSelectPush { PlayerId = member.PlayerId, SongInfoId = song }));
        dialog.Setup(new() { SongInfoId = preview.Get("song", 100100) }, members);
    }

    private void Setup(HSWSTnSongSelectFinishPush push, List<PBTeamPlayer> members)
    {
        _songSelectFinishPush = push;
        foreach (var (index, place) in _lotAvatars.Index())
        {
            place.Setup(members.ElementAtOrDefault(index));
        }

        _decisionSongImage.ShowJacket(push.SongInfoId);
        _decisionSongTitle.Text = RoomViews.SongTitle(push.SongInfoId);
        // When several members chose the drawn song, the leftmost is taken. When no place has it,
        // the stop is the first member's place, index 2 in the middle, so that the spin can still
        // end.
        var drawn = Array.Find(_lotAvatarsForRoulette, place => place.SongInfoId == push.SongInfoId) ?? _lotAvatars[0];
        _decisionSongRouletteIndex = Array.IndexOf(_lotAvatarsForRoulette, drawn);
    }

    private void Spin()
    {
        State = _animTime <= _settings.LottingFastAnimTime ? LottingState.Fast
            : _animTime <= _settings.LottingFastAnimTime + _settings.LottingSlowAnimTime ? LottingState.Slow
            : LottingState.Adjust;
        // With the default settings the highlight has passed 16 places after 2 seconds and 16 + 9
        // = 25 after 4, so Adjust begins at 25 % 5 = place 0 and goes on at one place a second. A
        // stop at index 3 comes at distance 28, after 7 seconds.
        var lit = (int)_settings.DistanceAt(_animTime) % AvatarMaxNum;
        if (lit != _litIndex)
        {
            // At first _litIndex is -1, which finds no place to darken.
            _lotAvatarsForRoulette.ElementAtOrDefault(_litIndex)?.DoLotting(false);
            _lotAvatarsForRoulette[_litIndex = lit].DoLotting(true);
            UIButton.PlaySE(SystemSe.Tap);
        }

        if (State == LottingState.Adjust && lit == _decisionSongRouletteIndex)
        {
            (State, _animTime) = (LottingState.Fix, 0);
        }
    }
}
