namespace Tempolane.Engine;

/// <summary>
/// Decodes a song or a long piece of background music while it plays, some six seconds ahead of what is heard. It works on
/// the thread pool, and uses the memory of what has been heard again.
/// </summary>
internal sealed class LongSound : IThreadPoolWorkItem
{
    /// <summary>Shorter sounds are decoded as a whole.</summary>
    public const double Seconds = 30;

    private const int BlockFrames = 1 << 16;
    private const int BlocksAhead = 4;
    private const int FramesAtOnce = 4096;

    private readonly string _name;
    private readonly Func<Stream> _open;
    private readonly SoundData _data;
    private Stream? _file;
    private VorbisReader? _reader;
    private float[] _buffer = [];

    /// <summary>Changes only while nobody works with it.</summary>
    private VoiceRange _range;
    private long _heard;
    private volatile bool _isWorking;
    private volatile bool _isReadable;
    private volatile bool _hasFailed;

    private LongSound(string name, Func<Stream> open)
    {
        (_name, _open) = (name, open);
        _data = new SoundData { Source = this };
    }

    /// <summary>Begins with the start of the file.</summary>
    public static SoundData Open(string name, Func<Stream> open)
    {
        var sound = new LongSound(name, open);
        sound.Follow(0, default);
        return sound._data;
    }

    /// <summary>Called in every frame with what is heard, or what will be heard first.</summary>
    public void Follow(long frame, VoiceRange range)
    {
        Volatile.Write(ref _heard, frame);
        if (_hasFailed || _isWorking)
        {
            return;
        }

        _range = range;
        if (!_isReadable || NextMissing() >= 0)
        {
            _isWorking = true;
            _data.Own();
            ThreadPool.UnsafeQueueUserWorkItem(this, preferLocal: false);
        }
    }

    public void Execute()
    {
        try
        {
            if (_reader == null)
            {
                Open();
            }

            for (int block; _data.IsShared && (block = NextMissing()) >= 0;)
            {
                Decode(block);
            }
        }
        catch (Exception e)
        {
            _hasFailed = true;
            _data.Complete(0);
            Log.Once(LogLevel.Warning, $"The sound {_name} cannot be decoded: {e.Message}");
        }

        _isWorking = false;
        _data.Release();
    }

    public void Close() => _file?.Dispose();

    private void Open()
    {
        _file = _open();
        _reader = new VorbisReader(_file);
        _buffer = new float[FramesAtOnce * _reader.Channels];
        _data.Allocate(_reader.Frames, _reader.Channels, _reader.SampleRate, BlockFrames);
        _isReadable = true;
    }

    private void Decode(int block)
    {
        _data.Open(block, FindSpare());
        var at = (long)block * BlockFrames;
        _reader!.GoTo(at);
        var end = Math.Min(at + BlockFrames, _data.Frames);
        while (at < end)
        {
            var count = _reader.Read(_buffer.AsSpan(0, (int)Math.Min(FramesAtOnce, end - at) * _data.Channels));
            if (count == 0)
            {
                _data.Complete(at);
                return;
            }

            _data.Append(block, _buffer.AsSpan(0, count * _data.Channels));
            at += count;
        }
    }

    /// <summary>The first block that is needed and not there; -1 for none.</summary>
    private int NextMissing()
    {
        for (var step = 0; step <= BlocksAhead && Ahead(step) is >= 0 and var block; step++)
        {
            var start = (long)block * BlockFrames;
            if (_data.DecodedFrom(start) < Math.Min(BlockFrames, _data.Frames - start))
            {
                return block;
            }
        }

        return -1;
    }

    /// <summary>The block that is heard so many blocks later; -1 after the end.</summary>
    private int Ahead(int steps)
    {
        var block = (int)(Volatile.Read(ref _heard) / BlockFrames);
        var end = _range.Loops ? _range.End : _data.Frames;
        for (; steps > 0; steps--)
        {
            if ((long)++block * BlockFrames >= end)
            {
                if (!_range.Loops)
                {
                    return -1;
                }

                block = (int)(_range.LoopStart / BlockFrames);
            }
        }

        return (long)block * BlockFrames < _data.Frames ? block : -1;
    }

    /// <summary>A block that nobody will hear soon; -1 for none. The one before the present block may still be read.</summary>
    private int FindSpare()
    {
        var before = (Volatile.Read(ref _heard) / BlockFrames) - 1;
        for (var block = 0; (long)block * BlockFrames < _data.Frames; block++)
        {
            if (_data.IsOpen(block) && block != before && !IsAhead(block))
            {
                return block;
            }
        }

        return -1;
    }

    private bool IsAhead(int block)
    {
        for (var step = 0; step <= BlocksAhead; step++)
        {
            if (Ahead(step) == block)
            {
                return true;
            }
        }

        return false;
    }
}
