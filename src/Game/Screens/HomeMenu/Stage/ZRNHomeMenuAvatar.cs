/*
 * Ties together the parts of one avatar and answers geometric questions about its plate. Init and
 * one of the SetAvatarIndex methods prepare it, then the player data and the show and hide
 * operations fill and reveal it. On each update it drives the walk animation, but only while a
 * living body exists and the animation is enabled. The body is drawn by the avatar manager under
 * AvatarIndex, while frame, status window and chat bubble are scene objects of this component.
 */
using System.Numerics;
using PBCommonTeam;
using R3;
using Tempolane.Engine;
using Vay.ZRNAvatar;

namespace Vay;

/// <summary>One avatar on the home's square: its body, frame, status window and chat bubble. The profile card uses it too.</summary>
public sealed partial class ZRNHomeMenuAvatar : Component
{
    public const long InvalidPlayerId = 0;
    private const float BubbleMargins = 52;
    private const float NarrowestBubble = 110;
    private const float WidestBubble = 300;

    [FromScene] private ZRNHomeMenuAvatarAnimation _animation;
    [FromScene] private SceneObject _avatarObject;
    [FromScene] private UIButton _avatarTapButton;
    [FromScene] private ZRNAvatarFrame _frame;
    [FromScene] private ZRNAvatarImage _avatar;
    [FromScene] private Transform _animationRoot;
    [FromScene] private SceneObject _statusWindowRoot;
    [FromScene] private UITextPro _statusWindowText;
    [FromScene] private SceneObject _chatWindowRoot;
    [FromScene] private RichText _chatWindowText;
    [FromScene] private float _chatDisplayTime = 10;
    [FromScene] private List<PointedAt> _pointedAt;

    private bool _isOutlineOn;
    private Canvas? _bodyCanvas;
    private IDisposable? _chatTimer;

    public Action? OnAvatarTapped { get; set; }

    /// <summary>The number of the body in the avatar manager.</summary>
    public int AvatarIndex { get; private set; }

    public bool IsPointedAt => _pointedAt.Exists(static part => part.IsOn);

    public float AnimationRootY => _animationRoot.Position.Y;

    /// <param name="overrideSortOrder">Unless 0, the body is drawn at this canvas order, so that no body covers another avatar's frame.</param>
    public void Init(int overrideSortOrder)
    {
        // Checked at the moment of the click: empty slots, dummies with id 0 and avatars whose
        // logout effect has begun do not react. The handler is looked up then too, so it may be
        // set after Init.
        _avatarTapButton.OnAcceptedClickAsObservable().Where(_ => PlayerId != InvalidPlayerId && IsUsing).Subscribe(_ => OnAvatarTapped?.Invoke()).AddTo(this);
        if (overrideSortOrder != 0)
        {
            _bodyCanvas = _avatarObject.GetOrAdd<Canvas>();
            _bodyCanvas.OverrideSorting = true;
            SetBodyOrder(overrideSortOrder);
        }
    }

    /// <summary>
    /// Does nothing when Init was given 0, because the body then has no canvas of its own here.
    /// </summary>
    public void SetBodyOrder(int order) => _bodyCanvas?.Order = order;

    public void SetAvatarIndex(int avatarIndex, bool isOutlineOn, bool isForUI)
    {
        (AvatarIndex, _isOutlineOn) = (avatarIndex, isOutlineOn);
        // The outline choice is also kept in a field, since SetPlayerData applies it again later.
        _avatar.Initialize(avatarIndex, isOutlineOn, isForUI, isForSpUI: false);
    }

    public void SetAvatarIndexProfileCard()
    {
        (AvatarIndex, _isOutlineOn) = ((int)ZRNAvatarManager.SpSlot.ProfileCard, false);
        _avatar.Initialize(AvatarIndex, isOutlineOn: false, isForUI: false, isForSpUI: true);
    }

    /// <summary>Has no effect: <see cref="SetAvatarIndexProfileCard"/> chooses the special slot.</summary>
    public void UseSpUi() { }

    public void SetStatusWindow(TeamPlayerStatus status)
    {
        // Only these two states have a text; any other status hides the window.
        var isShown = status is TeamPlayerStatus.SongSelect or TeamPlayerStatus.SongPrep;
        _statusWindowRoot.SetActive(isShown);
        if (isShown)
        {
            _statusWindowText.TextId = status == TeamPlayerStatus.SongSelect ? "TXT_UI@General_IDRoomAvatar_SongSelect" : "TXT_UI@General_IDRoomAvatar_SongPrep";
        }
    }

    public void ResetStatuses()
    {
        SetStatusWindow(TeamPlayerStatus.Normal);
        SetParticipateStatus(false);
    }

    /// <summary>Shows a message for a while; a second one replaces it and restarts the time.</summary>
    public void SetChatWindow(string? message, bool flag_self_player)
    {
        // A rejected message leaves a bubble that is already open, and its timer, as they are.
        if (IsMute || string.IsNullOrEmpty(message))
        {
            return;
        }

        _chatWindowText.Text = message;
        // The text width plus margins, kept within the limits: 20 gives 72 and becomes 110, 200
        // gives 252, and 400 gives 452 and becomes 300.
        _chatWindowRoot.Rect.Width = Math.Clamp(_chatWindowText.PreferredWidth + BubbleMargins, NarrowestBubble, WidestBubble);
        _chatWindowRoot.SetActive(true);
        // Without this the first message's timer would close the second one early. With 10
        // seconds, a message at 0 and another at 6 keep the bubble open until 16.
        _chatTimer?.Dispose();
        _chatTimer = After(_chatDisplayTime, CloseChatWindow);
    }

    /// <summary>
    /// The timer keeps running, but its later call only hides a hidden window, and SetChatWindow
    /// disposes it before showing another message.
    /// </summary>
    public void CloseChatWindow() => _chatWindowRoot.SetActive(false);

    public void SetAvatarAnimation(AnimationType type)
    {
        if (type != AnimationType.Walking)
        {
            // Stops the avatar on its path while the body acts. UpdateAnimation sets the speed
            // back to 1 once the action is over.
            _animation.Speed = 0;
        }

        _animation.PlayOnBody(_avatar.Controller, type);
    }

    /// <summary>The reaction to a tap.</summary>
    public void Greet() => SetAvatarAnimation(AnimationType.Anim2);

    public void SetWalkAnimationEnable(bool isEnable)
    {
        if (!isEnable)
        {
            // The body would otherwise keep its walking clip while standing still, as
            // UpdateAnimation no longer runs when disabled.
            _animation.PlayOnBody(_avatar.Controller, AnimationType.Normal);
            _avatar.Controller?.SetDirection(Direction.Left);
        }

        _animation.Enabled = isEnable;
    }

    public void SetAvatarSilhouette()
    {
        _frame.SetEmpty();
        _avatar.Controller?.SetSilhouette(cacheUnloadParts: false);
        // Leaves _isOutlineOn alone, so the next SetPlayerData can restore the outline.
        _avatar.SetOutlineOn(false);
    }

    /// <summary>Plates hang below their avatar, over whoever stands in front of it.</summary>
    public bool PlateHidesFaceOf(ZRNHomeMenuAvatar other)
    {
        // Only somebody whose root is lower on the screen stands in front; at equal height neither
        // plate counts as hiding the other.
        if (other.AnimationRootY >= AnimationRootY)
        {
            return false;
        }

        Span<Vector3> plate = stackalloc Vector3[4], body = stackalloc Vector3[4];
        _frame.Rect.WorldCorners(plate);
        other._avatarObject.Rect.WorldCorners(body);
        // Corner 0 is the lower left and corner 2 the upper right.
        var (low, size) = (body[0], body[2] - body[0]);
        // The face is taken as the middle 40 percent of the width, between 50 and 90 percent of
        // the height. For a body 100 wide and 200 high at the origin that is x 30 to 70 and y 100
        // to 180, so a plate from (60, 150) to (160, 190) hides it, while one starting at x 70
        // does not.
        return plate[0].X < low.X + size.X * 0.7f && plate[2].X > low.X + size.X * 0.3f && plate[0].Y < low.Y + size.Y * 0.9f && plate[2].Y > low.Y + size.Y * 0.5f;
    }

    /// <summary>Whether no edge of the window cuts the plate.</summary>
    public bool IsPlateWhole()
    {
        Span<Vector3> plate = stackalloc Vector3[4];
        _frame.Rect.WorldCorners(plate);
        // Compares the left and right edges only; height plays no part.
        return plate[0].X >= 0 && plate[2].X <= Canvas.ScreenSize.X;
    }

    public bool PlateMeets(RectTransform other)
    {
        Span<Vector3> mine = stackalloc Vector3[4], theirs = stackalloc Vector3[4];
        _frame.Rect.WorldCorners(mine);
        other.WorldCorners(theirs);
        // Rectangles that merely touch along an edge do not meet, as the comparisons are strict.
        return mine[0].X < theirs[2].X && mine[2].X > theirs[0].X && mine[0].Y < theirs[2].Y && mine[2].Y > theirs[0].Y;
    }

    public void SetPlateShown(bool isShown) => _frame.SetPlateShown(isShown);

    public void FlashingAnim(float alpha, bool canvas) => _frame.Flashing(alpha, canvas);

    public void FlashingStop() => _frame.FlashinStop();

    protected override void OnUpdate()
    {
        if (_avatar.Controller.Alive() is { } body && _animation.Enabled)
        {
            _animation.UpdateAnimation(body);
        }
    }

    protected override void OnDisable() => _animation.OnAvatarDisabled();

    /// <summary>
    /// Ends a pending effect, so that its later steps do not work on a destroyed avatar.
    /// </summary>
    protected override void OnDestroy() => CancelEffect();
}
