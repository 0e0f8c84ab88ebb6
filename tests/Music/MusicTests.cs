using Tempolane.Engine;
using Tempolane.Tests.Audio;
using Vay;

namespace Tempolane.Tests.Music;

/// <summary>The game's sound services over small sounds on the silent device.</summary>
public abstract class MusicTests : IDisposable
{
    private readonly List<SceneObject> _services = [];

    protected SoundFolder Sounds { get; } = new();

    protected SoundManager Sound { get; }

    protected MusicTests()
    {
        _ = Sounds.Audio;
        Sound = Service<SoundManager>();
        Sound.UseInstalledFiles = false;
    }

    public virtual void Dispose()
    {
        _services.ForEach(service => service.DestroyNow());
        Sounds.Dispose();
    }

    /// <summary>Adds a service that lives as long as the test.</summary>
    protected T Service<T>() where T : Component, new()
    {
        _services.Add(new SceneObject(typeof(T).Name));
        return _services[^1].Add<T>();
    }

    /// <summary>A bank whose cues sound for a second each.</summary>
    protected void Bank(string name, params string[] cues)
    {
        Sounds.Sine("second.ogg", 1).Bank(name, string.Concat(cues.Select(cue => $"<Cue name='{cue}' file='second.ogg' release='0.2' category='{name}' />")));
    }

    protected void Load(string name, params string[] cues)
    {
        Bank(name, cues);
        Sound.LoadBank(name);
        Sounds.WaitUntil(() => !Sound.IsBankLoading());
    }
}
