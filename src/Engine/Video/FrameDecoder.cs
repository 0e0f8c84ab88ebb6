namespace Tempolane.Engine;

/// <summary>Decodes one frame at a time on the thread pool, into a buffer that it reuses.</summary>
internal sealed class FrameDecoder : IThreadPoolWorkItem
{
    private byte[] _pixels = [];
    private volatile bool _isBusy;

    /// <summary>While true, nothing else of this object may be used.</summary>
    public bool IsBusy => _isBusy;

    public VideoClip? Clip { get; private set; }

    public int Frame { get; private set; }

    public bool IsDamaged { get; private set; }

    public Span<byte> Pixels => _pixels.AsSpan(0, Clip!.Width * Clip.Height * 4);

    public void Start(VideoClip clip, int frame)
    {
        (Clip, Frame, _isBusy) = (clip, frame, true);
        ThreadPool.UnsafeQueueUserWorkItem(this, preferLocal: false);
    }

    void IThreadPoolWorkItem.Execute()
    {
        if (_pixels.Length < Clip!.Width * Clip.Height * 4)
        {
            _pixels = new byte[Clip.Width * Clip.Height * 4];
        }

        IsDamaged = !Clip.Decode(Frame, Pixels);
        _isBusy = false;
    }
}
