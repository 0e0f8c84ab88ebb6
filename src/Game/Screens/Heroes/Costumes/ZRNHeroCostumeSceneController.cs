/*
 * Shows a hero's 3D model in one costume and lets the player switch to the card's other costume or
 * change the camera. Setup fills the screen, and ChangeHeroCostume swaps the model; its load runs
 * unawaited and ends in OnLoaded. _costumeIndex holds the costume id on show, and CloseScene sends
 * it to the opener before going back.
 */
using R3;
using Tempolane.Engine;
using static Vay.Character3DModel;

namespace Vay;

/// <summary>Shows a card's hero in the card's costumes.</summary>
public sealed class ZRNHeroCostumeSceneController : UIMenuControllerBase
{
    private readonly Subject<int> _onClosedSubject = new();
    private readonly List<(CardModel Card, int CostumeId)> _cards = [];

    [FromScene] private Character3DModel _hero3DModel;
    [FromScene] private UIButton _zoomOutButton;
    [FromScene] private UIButton _changeColorButton;
    [FromScene] private RichText _costumeName;
    [FromScene] private RichText _heroName;
    [FromScene] private UIImage _ground;

    private int _heroInfoId;
    private int _costumeIndex;
    private bool _isZoomOut;
    /// <summary>
    /// Kept in a field because the voice can play only after the load, long after the call that
    /// asked for the change.
    /// </summary>
    private bool _playChangeVoice = true;

    /// <summary>The costume shown last.</summary>
    public Observable<int> OnClosedAsObservable() => _onClosedSubject;

    public void Setup(int heroInfoId, int costumeIndex, int cardId)
    {
        // Must be set before ChangeHeroCostume, which looks up the name and the model by it.
        _heroInfoId = heroInfoId;
        _heroName.Text = HeroModel.Get(heroInfoId).HeroFullName;
        _ground.LoadHidden(HeroModel.Get(heroInfoId).DetailBackImage);
        ChangeHeroCostume(costumeIndex, playChangeVoice: false);
        _hero3DModel.Loaded.Subscribe(_ => OnLoaded()).AddTo(this);

        var card = CardModel.Get(cardId);
        _cards.Clear();
        _cards.AddRange(card.AllCostumes.Values.Select(costume => (card, costume.CostumeInfoId)));
        // The button appears if the card has more than one costume, but can be pressed only when
        // none of them is still closed.
        _changeColorButton.SetActive(_cards.Count > 1);
        _changeColorButton.Interactable = card.GetClosedCostumesCount() == 0;
    }

    public void ChangeHeroCostume(int costumeIndex, bool playChangeVoice)
    {
        // Asking for the costume already recorded does nothing, so the model is not loaded again.
        if (costumeIndex == _costumeIndex)
        {
            return;
        }

        (_costumeIndex, _playChangeVoice) = (costumeIndex, playChangeVoice);
        _costumeName.Text = CostumeModel.Get(_heroInfoId, costumeIndex).Name;
        // The old model goes before the new one is set up on the same component.
        _hero3DModel.Unload();
        _hero3DModel.Setup(_heroInfoId, costumeIndex);
        _hero3DModel.LoadAsync().Forget("Loading a hero");
    }

    public void SwitchHero3DModelImage()
    {
        _isZoomOut = !_isZoomOut;
        _hero3DModel.SetCameraTransform(_isZoomOut ? CameraTransformType.HeroCostumeZoom : CameraTransformType.HeroCostume);
    }

    public void SwitchHero3DModelColor()
    {
        // Takes the first of the card's costumes that is not on show. With costumes 11 and 12,
        // pressing goes from 11 to 12 and back. If there is no other, FindIndex gives -1 and
        // nothing happens.
        if (_cards.FindIndex(entry => entry.CostumeId != _costumeIndex) is >= 0 and var other)
        {
            ChangeHeroCostume(_cards[other].CostumeId, playChangeVoice: false);
        }
    }

    /// <summary>Leaves the input guard up; the opener lowers it.</summary>
    public void CloseScene()
    {
        // Everything below runs only if TryLeave agrees. The costume is sent before going back,
        // since unloading disposes the subject.
        if (TryLeave())
        {
            _hero3DModel.Unload();
            _onClosedSubject.OnNext(_costumeIndex);
            BackToPreviousScene(dontpop: false, changeInputGuard: false);
        }
    }

    public override void OnBeforeUnload()
    {
        base.OnBeforeUnload();
        _onClosedSubject.Dispose();
    }

    public override void OnPressBackKey() => OnPressBackKeyForOutgameHeader();

    protected override void StartMe()
    {
        base.StartMe();
        _zoomOutButton.OnAcceptedClickAsObservable().Subscribe(_ => SwitchHero3DModelImage()).AddTo(this);
        _changeColorButton.OnAcceptedClickAsObservable().Subscribe(_ => SwitchHero3DModelColor()).AddTo(this);
        CommonUIManager.Instance!.CreateOutgameHeader().PushOnBackButtonClickedAsObservable().Subscribe(_ => CloseScene()).AddTo(this);
    }

    /// <summary>
    /// Runs after each load, the first as well as those after a costume change. Blinking follows
    /// whether the model did load.
    /// </summary>
    private void OnLoaded()
    {
        _hero3DModel.blinkAct = _hero3DModel.IsLoaded;
        if (_playChangeVoice)
        {
            _hero3DModel.PlayVoice(ExcelAsset.HeroVoicePattern.SceneType.CostumeChange);
        }
    }
}
