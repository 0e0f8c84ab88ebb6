using Tempolane.Engine;

namespace Vay;

/// <summary>
/// The counted touch block: up while anybody holds it. It can be forced off for a while, so that an emergency
/// dialog stays touchable, and put back to the count that it has by then.
/// </summary>
public sealed class InputBlock : Component
{
    private const int NoGuardValue = 0;
    private const int GuardBackupInvalid = -1;
    private int _guardCount = NoGuardValue;
    private int _backupCount = GuardBackupInvalid;

    /// <summary>The block over everything; none before the app-wide canvases wake.</summary>
    public static InputBlock? Overall { get; set; }

    public bool IsGuarding => _guardCount > NoGuardValue;

    public void Init() => Object.SetActive(false);

    public void Activate()
    {
        if (_backupCount >= 0)
        {
            _backupCount++;
            return;
        }

        _guardCount++;
        Object.SetActive(true);
    }

    public void Deactivate()
    {
        if (_backupCount >= 0)
        {
            _backupCount--;
            return;
        }

        _guardCount = Math.Max(_guardCount - 1, NoGuardValue);
        if (_guardCount == NoGuardValue)
        {
            Object.SetActive(false);
        }
    }

    /// <summary>Takes the block down. With <paramref name="backup"/> the count is kept for <see cref="Restore"/>; a count kept earlier stays.</summary>
    public void ForceDeactivate(bool backup)
    {
        if (!backup)
        {
            _backupCount = GuardBackupInvalid;
        }
        else if (_backupCount < 0)
        {
            _backupCount = _guardCount;
        }

        _guardCount = NoGuardValue;
        Object.SetActive(false);
    }

    public void Restore()
    {
        if (_backupCount < 0)
        {
            return;
        }

        _guardCount = _backupCount;
        _backupCount = GuardBackupInvalid;
        Object.SetActive(IsGuarding);
    }

    /// <summary>Holds the block until the answer is disposed; works on a missing block as well.</summary>
    public static AutoScope Auto(InputBlock? block) => new(block.Alive());

    public sealed class AutoScope : IDisposable
    {
        private InputBlock? _instance;

        internal AutoScope(InputBlock? instance)
        {
            _instance = instance;
            instance?.Activate();
        }

        public void Dispose()
        {
            _instance.Alive()?.Deactivate();
            _instance = null;
        }
    }
}
