namespace Vay;

/// <summary>Something that is saved as plain fields.</summary>
public abstract class EntityBase
{
    /// <summary>Gives every field its default.</summary>
    public abstract void Init();
}

/// <summary>
/// The saved form of one kind of player data. Its public fields, in their order, are its file; renaming one loses what
/// players have saved under the old name.
/// </summary>
public abstract class PlayerDataEntity : EntityBase
{
    public int version;

    protected PlayerDataEntity()
    {
        version = LatestVersion;
        Init();
    }

    public abstract int LatestVersion { get; }

    /// <summary>Runs after every load. By default a file of another version starts over.</summary>
    public virtual void Migrate()
    {
        if (version != LatestVersion)
        {
            Init();
        }

        version = LatestVersion;
    }

    public virtual void Reset() => Init();
}
