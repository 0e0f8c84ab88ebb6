using Tempolane.Engine;

namespace Vay;

/// <summary>What the player holds before and after paying. Below zero means that it is not enough.</summary>
internal readonly record struct Balance(int Before, int After)
{
    public Color Pick(Color normal, Color reduced, Color shortage) => After < 0 ? shortage : After < Before ? reduced : normal;

    public void Show(UITextPro before, UITextPro after, Color afterColor)
    {
        before.RichText.SetCount(Before);
        after.RichText.SetCount(After);
        after.Color = afterColor;
    }
}
