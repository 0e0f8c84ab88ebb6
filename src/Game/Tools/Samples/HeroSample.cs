/*
 * Shows one hero at a time in a chosen costume and keeps it lively. StepHero and NextCostume both
 * lead to ShowAsync, which stores the choice, clears the tap state and loads the model. From then
 * on OnUpdate moves the gaze target each frame and starts a waiting reaction once the hero has
 * been quiet long enough, while taps on the image reach Greet. _isWaiting is shared by these
 * paths: it marks a reaction that a tap may cut short.
 */
using System.Numerics;
using R3;
using Tempolane.Engine;
using SceneType = ExcelAsset.HeroVoicePattern.SceneType;

namespace Vay;

/// <summary>A place to meet the heroes: each follows the pointer, turns by a drag and answers a tap.</summary>
public sealed class HeroSample : Component
{
    /// <summary>How far in front of the camera the pointer is imagined.</summary>
    private const float PointerDistance = 4.4f;

    private readonly PointerEvent _pointer = new();
    [FromScene] private Character3DModel _hero;
    [FromScene] private Character3DImageView _heroImage;
    [FromScene] private Transform _gazeTarget;
    [FromScene] private RichText _heroName;
    [FromScene] private RichText _costumeName;
    [FromScene] private RichText _hint;
    private int _heroId = 1;
    private int _costumeId = CostumeModel.DefaultCostumeId;
    private int _taps;
    private int _waits;
    private float _quietSeconds;
    private bool _isWaiting;

    public void StepHero(int step)
    {
        var ids = HeroModel.GetAllIds();
        // An unknown id counts as index 0. Adding the count keeps the index from going negative on
        // a step back: with 10 heroes, index 0 and step -1 give (0 - 1 + 10) % 10 = 9.
        ShowAsync(ids[(Math.Max(ids.IndexOf(_heroId), 0) + step + ids.Count) % ids.Count], CostumeModel.DefaultCostumeId).Forget("Showing a hero");
    }

    public void NextCostume() => ChangeCostumeAsync().Forget("Changing a costume");

    /// <summary>Plays the next tap reaction. Only a hero who is merely waiting may be interrupted.</summary>
    public void Greet()
    {
        if (!_hero.IsLoaded || (_hero.IsProcessingFacial && !_isWaiting))
        {
            return;
        }

        // Taps run through the reactions in turn: with three of them the indices are 0, 1, 2 and
        // then 0 again, with one Sort between the rounds.
        if (_taps >= _hero.ReactionNum)
        {
            _taps = 0;
            _hero.Sort();
        }

        _hero.PlayReaction(0);
        _hero.PlayReaction(SceneType.TapReaction, _taps++);
        // From here on the running reaction is no longer a waiting one, so further taps are
        // refused until it has ended.
        _isWaiting = false;
    }

    protected override void OnWake() => _heroImage.OnTappedAsObservable().Subscribe(_ => Greet()).AddTo(this);

    protected override void OnUpdate()
    {
        FollowPointer();
        if (!_hero.IsLoaded || _hero.IsProcessingFacial || _hero.CharacterFacial is not { } chains)
        {
            _quietSeconds = 0;
            return;
        }

        _hero.CharacterController!.LookAtIKController?.Enabled = true;
        _hero.CharacterController.SetLookAtTarget(_gazeTarget);
        // The lower bound of 1 avoids a modulo by zero when there is no waiting reaction.
        var wait = _waits % Math.Max(chains.GetNumReactions(SceneType.HeroWait), 1);
        _quietSeconds += GameTime.Delta;
        // The scene parameter is compared in milliseconds: 5000 means more than five quiet
        // seconds. The time is not cleared here but by the branch above, as soon as the reaction
        // is being processed.
        if (_quietSeconds * 1000 > chains.GetSceneParam(SceneType.HeroWait, wait))
        {
            (_waits, _isWaiting) = (wait + 1, true);
            _hero.PlayReaction(SceneType.HeroWait, wait);
        }
    }

    [Sample("HeroSample")]
    private static async Task Sample(Preview preview)
    {
        var (hero, costume, tap) = (preview.Get("hero", 1), preview.Get("costume", 1), preview.Get("tap", -1));
        var sample = await preview.TemplateAsync<HeroSample>();
        await sample.ShowAsync(hero, costume);
        sample._hero.PlayReaction(SceneType.TapReaction, tap);
    }

    private async Task ChangeCostumeAsync()
    {
        // Costumes are numbered from 1, so the modulo comes before the addition: of three
        // costumes, 1 leads to 2 and 3 leads back to 1. The reaction is played only if loading
        // succeeded.
        if (await ShowAsync(_heroId, _costumeId % Math.Max(CostumeModel.GetCostumeCountForHero(_heroId), 1) + 1))
        {
            _hero.PlayReaction(SceneType.CostumeChange);
        }
    }

    /// <summary>
    /// The fields are set before the wait, so a further step taken during loading starts from the
    /// newest choice. Returns what LoadAsync reports; false while the hero is still loading does
    /// not count as a failure in the hint.
    /// </summary>
    private async Task<bool> ShowAsync(int heroId, int costumeId)
    {
        (_heroId, _costumeId, _taps, _isWaiting) = (heroId, costumeId, 0, false);
        _hero.Setup(heroId, costumeId, useMusicItem: true, [SceneType.TapReaction, SceneType.HeroWait, SceneType.CostumeChange]);
        _heroName.Text = _hero.HeroModel!.IsEmpty ? "Nobody" : _hero.HeroModel.HeroFullName;
        _costumeName.Text = _hero.CostumeModel!.IsEmpty ? "" : _hero.CostumeModel.Name;
        _hero.ResetRotate();
        var isShown = await _hero.LoadAsync();
        _hero.blinkAct = _hero.IsLoaded;
        _hint.Text = isShown || _hero.IsLoading ? "Tap to say hello. Drag to turn." : "This hero could not be loaded.";
        return isShown;
    }

    private void FollowPointer()
    {
        for (var i = 0; i < Input.Events.Count; i++)
        {
            if (Input.Events[i] is { Kind: InputKind.PointerMove or InputKind.PointerDown } input && _hero.Camera is { } camera)
            {
                _pointer.Position = input.Position;
                // The pointer's share of the image area is carried over to the camera's picture:
                // 100 from the left of an area 400 wide is pixel 200 of 800. Of several events in
                // a frame the last one decides, and without any the target stays where it is.
                var (area, local) = (_heroImage.Rect.Area, _pointer.In(_heroImage.Rect));
                var pixel = new Vector2((local.X - area.X) / area.Width * camera.Size.Width, (local.Y - area.Y) / area.Height * camera.Size.Height);
                _gazeTarget.Position = camera.ToWorld(pixel, PointerDistance);
            }
        }
    }
}
