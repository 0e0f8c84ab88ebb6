/*
 * Plays the particle systems under this object at a note, in one of two ways. With updatePosition
 * the effect follows the note on each late update and stops when the music reaches the end second;
 * otherwise it is a burst that a timer switches off. PlayEffect has to come first, because it
 * collects the systems that the other methods stop and play.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Particles at a long note: one burst, or as long as the note lasts.</summary>
public sealed class LongNoteQBEffectController : NoteEffectController
{
    private NoteAssetBase? _noteAsset;
    private bool _updatePosition;
    private float _particleLength;
    private float _noteEndSecond;
    private ParticleSystem[] _myParticles = [];
    private bool _isPlayingParticle;
    private float _noteScale;

    public void PlayEffect(NoteAssetBase noteAsset, float endSecond, bool updatePosition, float noteScale)
    {
        (_noteScale, _noteEndSecond) = (noteScale, endSecond);
        if (_myParticles.Length == 0)
        {
            _myParticles = [.. Object.GetAllInChildren<ParticleSystem>(includeInactive: true)];
        }

        MeasureParticles();
        (_noteAsset, _updatePosition) = (noteAsset, updatePosition);
        UpdateEffect(new NoteAssetBase.ScalePosition3D(noteScale, noteAsset.MyNoteData.Position3D));
        // A following effect returns here and so gets neither the random turn nor the timer.
        if (updatePosition)
        {
            _isPlayingParticle = true;
            return;
        }

        Transform.LocalAngles = new Vector3(0, 0, Chance.Shared.NextSingle() * 359.9f);
        After(_particleLength, () => Object.SetActive(false));
    }

    public void UpdateEffect(NoteAssetBase.ScalePosition3D place)
    {
        Transform.Position = place.Position3D;
        Transform.LocalScale = new Vector3(place.Scale);
    }

    public void StopParticles()
    {
        // Starting a burst does not raise this flag; only a following effect or an unpause does.
        if (_isPlayingParticle)
        {
            StopAll();
            _isPlayingParticle = false;
        }
    }

    public void UnPauseParticles()
    {
        if (!_isPlayingParticle)
        {
            foreach (var particle in _myParticles)
            {
                // The array already lists nested systems, so each one is played without its
                // children.
                particle.Play(withChildren: false);
            }

            _isPlayingParticle = true;
        }
    }

    protected override void OnLateUpdate()
    {
        if (!_updatePosition || _noteAsset is not { } note)
        {
            return;
        }

        UpdateEffect(new NoteAssetBase.ScalePosition3D(_noteScale, note.MyNoteData.Position3D));
        // Without a living manager the left side is null and the comparison false, so the
        // particles run on.
        if (BeatSyncManager.Instance.Alive()?.CurrentMusicTime.Second >= _noteEndSecond)
        {
            StopAll();
        }
    }

    private void MeasureParticles()
    {
        if (_myParticles.Length == 0)
        {
            return;
        }

        // Keeps the first system from acting on the object by itself when it stops; the timer
        // hides a burst instead.
        _myParticles[0].StopAction = ParticleStopAction.None;
        if (_myParticles.Length == 1)
        {
            _particleLength = _myParticles[0].Duration;
        }

        // The first system counts only when it is alone: durations of 5, 1 and 2 give 2, not 5.
        for (var i = 1; i < _myParticles.Length; i++)
        {
            _particleLength = Math.Max(_particleLength, _myParticles[i].Duration);
        }
    }

    private void StopAll()
    {
        foreach (var particle in _myParticles)
        {
            particle.Stop(withChildren: false);
        }
    }
}
