using System.Numerics;
using ExcelAsset;
using R3;
using Tempolane.Engine;
using Vay.Timeline;

namespace Vay;

/// <summary>Shows one hero in a picture of its own for a screen: set it up, load it, then let it react and speak.</summary>
public sealed partial class Character3DModel : Component
{
    [FromScene] private Transform _root;
    [FromScene(Optional = true)] private bool _useForHeroInfomationAdjust = true;
    [FromScene(Optional = true)] private CharacterVoice? _characterVoice;
    [FromScene(Optional = true)] private UICharacterColorIndexController? _colorController;

    /// <summary>The template of a second hero, whom a chain can bring in.</summary>
    [FromScene(Optional = true)] private Character3DModel? _subHero;
    [FromScene(Optional = true)] private bool _isSubModel;
    [FromScene(Optional = true)] private Transform? _subCharaContainer;

    /// <summary>What all heroes share. It is named here so that it is read with the screen, before a hero is asked for.</summary>
    [FromScene(Optional = true)] private AnimatorController? _sharedMotions;
    [FromScene(Optional = true)] private SceneTemplate? _sharedItem;
    private Character3DModel? _mainHero;
    private bool _useMusicItem;
    private IReadOnlyList<HeroVoicePattern.SceneType> _facialSceneTypes = [];

    public HeroModel? HeroModel { get; set; }

    public CostumeModel? CostumeModel { get; set; }

    public SubCostumeModel? SubCostumeModel { get; set; }

    public CharacterControllerBase? CharacterController { get; set; }

    public CharaFacialController? CharacterFaicialController { get; set; }

    public CharacterFacialProcessor? CharacterFacial { get; set; }

    /// <summary>The chains of the first scene type, or without chains the model's reaction motions.</summary>
    public int ReactionNum { get; set; }

    public Transform Root => _root;

    public bool UseForHeroInfomationAdjust => _useForHeroInfomationAdjust;

    public CharacterVoice? CharacterVoice => _characterVoice;

    public UICharacterColorIndexController? ColorController => _colorController;

    public Character3DModel? SubHero => _subHero;

    public bool IsSubModel => _isSubModel;

    public Transform? SubCharaContainer => _subCharaContainer;

    public Character3DModel? MainHero => _mainHero;

    public bool IsUseMusicItem => _useMusicItem;

    public bool IsUseFacial => _facialSceneTypes.Count > 0;

    public bool IsPlayingMotion => CharacterController is { IsIdle: false };

    public bool IsPlayingVoice => _characterVoice is { IsPlayingVoice: true };

    public bool IsProcessingFacial => CharacterFacial is { IsProcessing: true };

    /// <summary>Chooses what the next load shows.</summary>
    public void Setup(int heroInfoId, int costumeInfoId, bool useMusicItem = false, IReadOnlyList<HeroVoicePattern.SceneType>? facialSceneTypes = null, bool useSubModel = false)
    {
        if (useSubModel)
        {
            Setup(SubCharacterModel.Get(heroInfoId), SubCostumeModel.Get(heroInfoId, costumeInfoId), useMusicItem, facialSceneTypes);
        }
        else
        {
            Setup(HeroModel.Get(heroInfoId), CostumeModel.Get(heroInfoId, costumeInfoId), useMusicItem, facialSceneTypes);
        }
    }

    public void Setup(HeroModel heroModel, CostumeModel costumeModel, bool useMusicItem = false, IReadOnlyList<HeroVoicePattern.SceneType>? facialSceneTypes = null)
    {
        CostumeModel = costumeModel;
        SetupHero(heroModel, useMusicItem, facialSceneTypes);
    }

    public void Setup(SubCharacterModel heroModel, SubCostumeModel costumeModel, bool useMusicItem = false, IReadOnlyList<HeroVoicePattern.SceneType>? facialSceneTypes = null)
    {
        SubCostumeModel = costumeModel;
        SetupHero(heroModel, useMusicItem, facialSceneTypes);
    }

    public void SetMainHero(Character3DModel model) => _mainHero = model;

    /// <summary>Plays a reaction motion; 0 returns to idle.</summary>
    public void PlayReaction(int reactionNumber) => CharacterController?.ChangeReaction(reactionNumber, 0, instant: false);

    /// <summary>Plays the chain of this number, or in a view without chains the motion.</summary>
    public void PlayReaction(HeroVoicePattern.SceneType sceneType, int reactionNumber)
    {
        if (IsUseFacial)
        {
            CharacterFacial?.StartFacialChain(sceneType, reactionNumber);
        }
        else
        {
            PlayReaction(reactionNumber);
        }
    }

    /// <summary>Plays a random chain.</summary>
    public void PlayReaction(HeroVoicePattern.SceneType sceneType)
    {
        if (IsUseFacial)
        {
            CharacterFacial?.StartFacialChain(sceneType);
        }
    }

    public void ResetReaction(bool isCancel = true) => CharacterFacial?.Cancel(isCancel);

    /// <summary>Shuffles the chains of the first scene type within their priorities.</summary>
    public void Sort()
    {
        if (IsUseFacial)
        {
            CharacterFacial?.Sort(_facialSceneTypes[0]);
        }
    }

    public void PlayVoice(string cueId) => _characterVoice?.PlayVoice(cueId);

    public void PlayVoice(HeroVoicePattern.SceneType sceneType) => PlayVoice(HeroModel?.SearchVoiceCueId(sceneType) ?? "");

    public void Rotate(float degrees) => _root.LocalRotation *= Angles.ToRotation(new Vector3(0, degrees, 0));

    public void ResetRotate() => _root.Rotation = Quaternion.Identity;

    protected override void OnWake()
    {
        // A screen may have started a load before it switched the view on.
        if (!IsLoading && !IsLoaded)
        {
            Unload();
        }
    }

    protected override void OnDestroy()
    {
        Unload();
        ReleaseRenderTexture();
        _loaded.OnCompleted();
    }

    private void SetupHero(HeroModel heroModel, bool useMusicItem, IReadOnlyList<HeroVoicePattern.SceneType>? facialSceneTypes)
    {
        _camera?.Target = RenderTexture;
        SetCameraTransform(_cameraTransformType);
        (HeroModel, _useMusicItem, _facialSceneTypes) = (heroModel, useMusicItem, facialSceneTypes ?? []);
        _characterVoice?.Setup(heroModel, IsUseFacial);
    }
}
