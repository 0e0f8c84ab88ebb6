/*
 * Blend folds the profiles of the volumes into one blended profile and lists the passes it calls
 * for; Apply then runs them as a chain in which each pass reads what the one before it wrote.
 * Blend has to come first each frame, because Apply only uses the pass list and NeedsDepth that it
 * left. Slots stay from frame to frame, one for each exact type of effect. A slot's settings
 * object is also the one held by the blended profile, so renderers see new values without any
 * copying.
 */
namespace Tempolane.Engine;

/// <summary>Blends the volumes of one camera and draws their effects: the engine's in one shared pass, then the game's own in turn.</summary>
internal sealed class PostStack : IDisposable
{
    private readonly List<Slot> _slots = [];
    private readonly List<PostEffectRenderer> _passes = [];
    private readonly PostProfile _blended = new();
    private SharedPostPass? _shared;

    public List<PostVolume> Volumes { get; } = [];

    public bool NeedsDepth { get; private set; }

    /// <summary>Works out this frame's values and passes.</summary>
    public void Blend()
    {
        foreach (var slot in _slots)
        {
            // Without this, the values blended last frame would be the starting point of this one.
            slot.Reset();
        }

        foreach (var volume in Volumes)
        {
            if (volume.Weight > 0 && volume.UsedProfile is { } profile)
            {
                Add(profile, volume.Weight);
            }
        }

        _passes.Clear();
        var isSharing = false;
        foreach (var slot in _slots)
        {
            if (!slot.Settings.IsEnabledAndSupported())
            {
                continue;
            }

            if (slot.Renderer != null)
            {
                _passes.Add(slot.Renderer);
            }
            else if (!isSharing)
            {
                isSharing = true;
                // The shared pass goes first wherever its effects stand: slots of own A, engine B,
                // own C, engine D give shared, A, C.
                _passes.Insert(0, _shared ??= new SharedPostPass(_blended));
            }
        }

        NeedsDepth = false;
        // Asked only after blending, since the shared pass answers from the blended values.
        foreach (var pass in _passes)
        {
            NeedsDepth |= (pass.GetCameraFlags() & CameraNeeds.Depth) != 0;
        }
    }

    /// <summary>Changes the colours of the target in place. Its depth stays for the cameras that follow.</summary>
    public void Apply(GraphicsDevice device, Camera camera, RenderTarget target)
    {
        if (_passes.Count == 0)
        {
            return;
        }

        var first = target;
        if (!target.IsPlainTexture)
        {
            first = device.Rent(target.Width, target.Height, depth: NeedsDepth);
            device.Blit(target, first);
            if (NeedsDepth)
            {
                device.CopyDepth(target, first);
            }
        }

        var source = first;
        for (var i = 0; i < _passes.Count; i++)
        {
            // A pass must not draw into a target whose colour or depth it reads.
            var readsTarget = source == target || (first == target && (_passes[i].GetCameraFlags() & CameraNeeds.Depth) != 0);
            // With a plain target, a single pass reads the target, so it draws into a rented one
            // that is copied back below. With two passes the second may draw straight into the
            // target, unless it reads its depth.
            var destination = i == _passes.Count - 1 && !readsTarget ? target : device.Rent(target.Width, target.Height, depth: false);
            _passes[i].Render(new PostContext(device, camera, source, destination, NeedsDepth ? first.DepthTexture : null));
            device.PostPasses++;
            // The first picture is kept to the end, as later passes may still read its depth.
            if (source != first)
            {
                device.Return(source);
            }

            source = destination;
        }

        if (source != target)
        {
            device.Blit(source, target);
            device.Return(source);
        }

        if (first != target)
        {
            device.Return(first);
        }
    }

    public void Dispose()
    {
        _shared?.Release();
        _slots.ForEach(static slot => slot.Renderer?.Release());
    }

    private void Add(PostProfile profile, float weight)
    {
        foreach (var effect in profile.Effects)
        {
            if (!effect.active)
            {
                continue;
            }

            // Parameters are matched by index, which works because the slot's settings come from
            // an effect of the same type.
            var (from, into) = (effect.Parameters, SlotOf(effect).Settings.Parameters);
            for (var i = 0; i < from.Length; i++)
            {
                if (from[i].IsOverridden)
                {
                    into[i].BlendTo(from[i], weight);
                }
            }
        }
    }

    private Slot SlotOf(PostEffectSettings effect)
    {
        foreach (var known in _slots)
        {
            if (known.Settings.GetType() == effect.GetType())
            {
                return known;
            }
        }

        var slot = new Slot(effect);
        _slots.Add(slot);
        _blended.Effects.Add(slot.Settings);
        return slot;
    }

    /// <summary>One type of effect: its blended values and its renderer.</summary>
    private sealed class Slot
    {
        private readonly PostEffectSettings _defaults;

        public Slot(PostEffectSettings example)
        {
            (Settings, _defaults) = (example.CreateDefault(), example.CreateDefault());
            // Off in the defaults too, so that after each Reset an effect stays off until a volume
            // overrides its switch.
            Settings.enabled.Value = _defaults.enabled.Value = false;
            // Null means that the shared pass draws this effect.
            Renderer = Settings.CreateRenderer();
            Renderer?.Blended = Settings;
            Renderer?.Init();
        }

        public PostEffectSettings Settings { get; }

        public PostEffectRenderer? Renderer { get; }

        public void Reset()
        {
            var (from, into) = (_defaults.Parameters, Settings.Parameters);
            for (var i = 0; i < from.Length; i++)
            {
                into[i].BlendTo(from[i], 1);
            }
        }
    }
}
