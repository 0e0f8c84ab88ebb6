using Tempolane.Engine;

namespace Vay;

/// <summary>The deck editor's hooks for a tutorial. The tutorial has no step there, so nothing starts it.</summary>
public sealed class ZRNTutorialDeckEditController : TutorialScript
{
    public UIButton? FirstCardButton { get; set; }

    public Action? OnTutorialStart { get; set; }

    public static bool CheckTutorial() => !TutorialModel.Get(TutorialID.Live).Passed;

    public Task SetupAsync()
    {
        FindNavigator();
        return Wait.Frame(Token);
    }
}
