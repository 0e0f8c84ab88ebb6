namespace Vay;

/// <summary>Invitations of one kind, the newest last. They are pending until the notice has shown them.</summary>
internal sealed class Invitations<T>
{
    public List<T> Pending { get; } = [];

    public List<T> Shown { get; } = [];

    public void Accept()
    {
        Shown.AddRange(Pending);
        Pending.Clear();
    }

    public bool Exists(Predicate<T> match) => Shown.Exists(match) || Pending.Exists(match);

    public void Remove(Predicate<T> match)
    {
        Shown.RemoveAll(match);
        Pending.RemoveAll(match);
    }

    public void Clear() => Remove(static _ => true);
}
