using System.Numerics;
using ExcelAsset;
using Tempolane.Engine;

namespace Vay;

/// <summary>The second hero that a chain can bring in.</summary>
public sealed partial class CharacterFacialProcessor
{
    private const int RevealMilliseconds = 500;

    private const double SecondsToStay = 1.5;
    private const double SecondsToLeave = 0.4;

    /// <summary>Not zero, where the bones of hair and hem would lose their directions.</summary>
    private const float SmallestScale = 0.02f;

    private static readonly Vector3 OutOfSight = new(1000, 0, 0);

    private Character3DModel? _addModel;

    public Character3DModel? AddedHero => _addModel;

    private async Task AddHeroAsync(int heroId, int chainNumber, bool isSubCharacter, CancellationToken token)
    {
        if (_model?.SubHero is not { } template)
        {
            return;
        }

        EndAddedHero();
        _model.SubCharaContainer?.LocalPosition = isSubCharacter ? Vector3.Zero : OutOfSight;

        var added = _addModel = template.Copy(_model.SubCharaContainer ?? Transform);
        added.Object.SetActive(true);
        added.SetMainHero(_model);
        added.Setup(heroId, CostumeModel.DefaultCostumeId, useMusicItem: true, [HeroVoicePattern.SceneType.CalledAsSub], isSubCharacter);
        var hasCome = false;
        try
        {
            if (await added.LoadAsync(isMain: false, isSubCharacter))
            {
                await Wait.Unless(() => added.CharacterVoice is not { IsLoaded: false }, token);
                await Wait.Frame(token);
                added.blinkAct = true;
                added.PlayReaction(HeroVoicePattern.SceneType.CalledAsSub, chainNumber);
                hasCome = true;
                SeeOffAsync(added).Forget("Seeing off a guest");
            }
        }
        finally
        {
            // The chain that asked for the guest may have been cut short meanwhile.
            if (!hasCome)
            {
                EndAddedHero(added);
            }
        }
    }

    /// <summary>When both have had their say, the guest leaves with a spring. Sideways the picture's edge would cut it.</summary>
    private async Task SeeOffAsync(Character3DModel guest)
    {
        var token = guest.DestroyToken;
        await Wait.Unless(() => !isProcess && !guest.IsProcessingFacial, token);
        await Wait.Seconds(SecondsToStay, token);
        await Tween.Scale(guest.Transform, new Vector3(SmallestScale), SecondsToLeave).With(Ease.InBack).BoundTo(guest);
        EndAddedHero(guest);
    }

    /// <summary>An added hero comes into sight shortly after its pose has begun.</summary>
    private async Task RevealAsync(HeroVoicePattern.SceneType sceneType)
    {
        if (sceneType == HeroVoicePattern.SceneType.CalledAsSub && _model?.MainHero?.SubCharaContainer is { } container)
        {
            await Wait.Milliseconds(RevealMilliseconds, DestroyToken);
            container.Alive()?.LocalPosition = Vector3.Zero;
        }
    }

    /// <summary>Another guest may have taken its place already.</summary>
    private void EndAddedHero(Character3DModel guest)
    {
        if (_addModel == guest)
        {
            EndAddedHero();
        }
    }

    private void EndAddedHero()
    {
        if (_addModel.IsAlive())
        {
            _addModel.CharacterController?.ResetItemActive();
            _addModel.Unload();
            _addModel.Object.Destroy();
        }

        _addModel = null;
    }
}
