/*
 * Shows the points of a hit as a rising text from a pool, with separate pools for normal and fever
 * messages. Initialize has to run first, as it fills the pools; GetObject then fetches a message
 * by type, stops the one on show and starts the new one. _playingMessageObj holds the message on
 * show, and the callback at a message's end clears it.
 */
using System.Globalization;
using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Lets the points of each hit rise beside the score, one at a time.</summary>
public sealed class ScoreMessagePooler : Component
{
    [FromScene(Optional = true)] private float _moveY = 50;
    [FromScene(Optional = true)] private MessageTextMeshObject? _messageObject;
    [FromScene(Optional = true)] private MessageTextMeshObject? _messageObjectGold;
    [FromScene(Optional = true)] private Transform? _container;
    [FromScene(Optional = true)] private int _num = 10;

    private readonly List<PoolData> _poolList = [];
    /// <summary>
    /// Made once and handed to every message, so that a hit does not allocate a delegate.
    /// </summary>
    private readonly Action _onEnded;
    private MessageTextMeshObject? _playingMessageObj;

    public ScoreMessagePooler() => _onEnded = ForgetEnded;

    public enum MessageType
    {
        Normal,

        /// <summary>In gold, while the fever burns.</summary>
        Fever,
    }

    /// <summary>Makes all messages and shows them for a frame, so that no hit pays for it.</summary>
    public async Task Initialize()
    {
        CreateTextMessagePool(_messageObject, MessageType.Normal);
        CreateTextMessagePool(_messageObjectGold, MessageType.Fever);
        // With both templates set and _num at 10 this fetches 20 messages; the list keeps them, so
        // that the same ones can be switched off after the frame.
        var warmed = _poolList.SelectMany(set => Enumerable.Range(0, _num).Select(_ => set.Pool.GetObject())).ToList();
        warmed.ForEach(message => message.Prepare());
        await Wait.Frame(DestroyToken);
        warmed.ForEach(message => message.Object.SetActive(false));
    }

    public void CreateTextMessagePool(MessageTextMeshObject? obj, MessageType type)
    {
        // A template that the scene leaves out gets no pool, and GetObject then returns null for
        // its type.
        if (obj != null)
        {
            var pool = new ObjectPool<MessageTextMeshObject>();
            pool.CreatePool(obj, _container ?? Transform, _num);
            _poolList.Add(new PoolData(type, pool));
        }
    }

    /// <summary>Starts a message; the one before it makes room.</summary>
    public MessageTextMeshObject? GetObject(MessageType type, int score, float scoreUpAmount, bool isFeverNow)
    {
        MessageTextMeshObject? message = null;
        foreach (var set in _poolList)
        {
            message = set.Type == type ? set.Pool.GetObject() : message;
        }

        if (message == null)
        {
            return null;
        }

        message.Transform.LocalScale = Vector3.Zero;
        // Must be read before Stop, whose callback sets the field to null; read later, it would be
        // false and each message would fade in from nothing.
        var takesOver = _playingMessageObj != null;
        _playingMessageObj?.Stop();
        _playingMessageObj = message;
        Span<char> text = stackalloc char[32];
        message.Initialize(text[..Write(text, score, scoreUpAmount)], _moveY, Color.White, _onEnded, takesOver);
        return message;
    }

    public void SetVisible(bool value) => IngameUIControllerBase.SetComponentVisible(_container, value);

    /// <returns>How many characters it took.</returns>
    internal static int Write(Span<char> text, int score, float scoreUpAmount)
    {
        // An interpolated string would box the numbers until the runtime has optimised it.
        score.TryFormat(text, out var length, "+0;-0", CultureInfo.InvariantCulture);
        // A factor of 1 or less is left out: 1200 points at 1.5 give "+1200 (×1.5)", at 1 just
        // "+1200".
        if (scoreUpAmount > 1)
        {
            scoreUpAmount.TryFormat(text[length..], out var factorLength, " (×0.0)", CultureInfo.InvariantCulture);
            length += factorLength;
        }

        return length;
    }

    private void ForgetEnded()
    {
        // All messages share this callback, so the check for an inactive object keeps the end of
        // another message from clearing the one on show.
        if (_playingMessageObj is { Object.ActiveSelf: false })
        {
            _playingMessageObj = null;
        }
    }

    private sealed record PoolData(MessageType Type, ObjectPool<MessageTextMeshObject> Pool);
}
