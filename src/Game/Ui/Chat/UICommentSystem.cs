/*
 * Keeps posted comments in a pool and sends them across the area again and again. A post runs at
 * once on a random lane and joins the pool; the first one in the pool also starts the loop in
 * RunCyclesAsync, which replays the pool until its token is cancelled. Moving texts are
 * UICommentBody copies, used again once they have reached their goal. ClearComment ends the loop
 * and drops both the bodies and the pool.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>
/// Comments that run across an area in cycles: each posted comment once a cycle, on shuffled lanes.
/// Whoever places it calls <see cref="InitComment"/> and then <see cref="StartComment"/>.
/// </summary>
public sealed partial class UICommentSystem : Component
{
    private const float commentIntervalSec = 0.2f;
    private const float restartIntervalSec = 3;
    private const float CommentYMax = 700;
    private const float CommentYMin = -500;
    private const float CommentHeight = 100;

    [FromScene] private UICommentBody _bodyOrigin;
    [FromScene] private Toggle _disableComment;
    [FromScene] private UIButton _postButton;
    [FromScene] private SceneObject _postPage;
    [FromScene] private UIButton _executeButton;
    [FromScene] private UIButton _cancelButton;
    [FromScene] private TextField _inputField;
    [FromScene] private Transform _commentPlane;
    private List<UICommentBody>? _commentObject;
    private List<string>? commentPool;
    private float[]? lines;

    /// <summary>Ends the running cycles, and the waits between them.</summary>
    private IDisposable? _spawner;

    public void InitComment()
    {
        if (!_disableComment.IsOn)
        {
            ClearComment();
            commentPool = [];
            _commentObject = [];
        }
    }

    public void StartComment()
    {
        // Without InitComment there is no body list and nothing starts. With an empty pool Spawn
        // does nothing either, and the first post starts the cycles.
        if (_commentObject != null && !_disableComment.IsOn)
        {
            lines ??= InitLines();
            Spawn(delaySeconds: 0);
        }
    }

    public void ClearComment()
    {
        // The loop is cancelled before the bodies go, so that it does not go on using destroyed
        // ones.
        _spawner?.Dispose();
        _spawner = null;
        _commentObject?.ForEach(body => body.Object.DestroyNow());
        _commentObject = null;
        commentPool = null;
    }

    /// <param name="isOn">The comments were switched off.</param>
    public void OnToggleChanged(bool isOn)
    {
        // No lanes yet means that nothing was started or posted, so there is nothing to switch.
        if (lines == null)
        {
            return;
        }

        ClearComment();
        if (!isOn)
        {
            // The pool starts empty again: comments from before the switch do not come back.
            InitComment();
            StartComment();
        }
    }

    protected override void OnFirstFrame()
    {
        _postPage.SetActive(false);
        _postButton.OnAcceptedClickAsObservable().Subscribe(_ =>
        {
            _inputField.Text = "";
            _postPage.SetActive(true);
        }).AddTo(this);
        _cancelButton.OnAcceptedClickAsObservable().Subscribe(_ => _postPage.SetActive(false)).AddTo(this);
        _executeButton.OnAcceptedClickAsObservable().Subscribe(_ => Post(_inputField.Text)).AddTo(this);
    }

    protected override void OnDestroy() => _spawner?.Dispose();

    /// <summary>
    /// One lane for each step of the height, both ends included: (700 + 500) / 100 + 1 = 13 lanes,
    /// from -500 to 700.
    /// </summary>
    private static float[] InitLines() => [.. Enumerable.Range(0, (int)((CommentYMax - CommentYMin) / CommentHeight) + 1).Select(lane => CommentYMin + lane * CommentHeight)];

    private void Post(string comment)
    {
        // An empty text leaves the page open, while any other closes it, even when comments are
        // switched off.
        if (comment.Length == 0)
        {
            return;
        }

        _postPage.SetActive(false);
        if (_disableComment.IsOn)
        {
            return;
        }

        lines ??= InitLines();
        (commentPool ??= []).Add(comment);
        GetCommentBody().Run(comment, Rect.Width, Get_Y_Blank(Chance.Shared.Next(lines.Length)));
        // Later posts need no new loop, as the running one reads the pool's count afresh for each
        // cycle.
        if (commentPool.Count == 1)
        {
            Spawn(restartIntervalSec);
        }
    }

    private void Spawn(float delaySeconds)
    {
        if (commentPool is { Count: > 0 })
        {
            // Disposing the former cycles first keeps two loops from replaying the same pool.
            _spawner?.Dispose();
            var cycles = new CancellationDisposable();
            _spawner = cycles;
            RunCyclesAsync(commentPool, delaySeconds, cycles.Token).Forget(Object.Path);
        }
    }

    private async Task RunCyclesAsync(List<string> comments, float delaySeconds, CancellationToken token)
    {
        await Wait.Seconds(delaySeconds, token);
        while (true)
        {
            Chance.Shared.Shuffle(lines!);

            // What is posted during a cycle joins the next one.
            for (int index = 0, count = comments.Count; index < count; index++)
            {
                await Wait.Seconds(commentIntervalSec, token);
                GetCommentBody().Run(comments[index], Rect.Width, Get_Y_Blank(index));
            }

            // A new cycle waits until each body has reached its goal, those of direct posts
            // included.
            await Wait.While(IsCommentRunning, token);
            await Wait.Seconds(restartIntervalSec, token);
        }
    }

    private UICommentBody GetCommentBody()
    {
        _commentObject ??= [];
        // Bodies still on their way are left alone; a copy is made only when none is free.
        if (_commentObject.Find(body => body.CurrentState is UICommentBody.State.Idle or UICommentBody.State.Goal) is not { } free)
        {
            free = _bodyOrigin.Copy(_commentPlane);
            _commentObject.Add(free);
        }

        return free;
    }

    /// <summary>
    /// With more comments than lanes the lanes repeat: of 13, index 13 takes the first again.
    /// </summary>
    private float Get_Y_Blank(int index) => lines![index % lines.Length];

    private bool IsCommentRunning() => _commentObject?.Exists(body => body.CurrentState != UICommentBody.State.Goal) == true;
}
