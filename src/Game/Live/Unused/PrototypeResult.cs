/*
 * Plays card animations and switches effects in one component, and ties the restart button to a
 * scene change in the other. The card component polls the global result flag on each update.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The cards of the prototype's result screen.</summary>
public sealed class CardManager : Component
{
    [FromScene(Optional = true)] public SceneObject[] EffectObject = [];
    [FromScene(Optional = true)] public Animator[] CardClickAni = [];

    public void On_Click_CardClick(int index) => CardClickAni[index].SetTrigger("click");

    public void InitEffect()
    {
        foreach (var effect in EffectObject)
        {
            effect.SetActive(false);
        }
    }

    protected override void OnUpdate()
    {
        if (GlobalData.Instance.isResultMode)
        {
            // Repeated on each update while the flag is set. Result mode needs an entry at index 0
            // in both arrays.
            CardClickAni[0].SetBool("end", true);
            EffectObject[0].SetActive(false);
        }
    }
}

/// <summary>Leads from the prototype's result back to the developer's menu.</summary>
public sealed class ResultController : Component
{
    [FromScene] private Button _restartButton;

    protected override void OnFirstFrame() =>
        _restartButton.Clicked.Add(() => SceneSystem.Instance!.ChangeMainScene<Gpf.SceneBase>(SceneKeyDef.BootMenu, new VaySceneEntryParamBase()));
}
