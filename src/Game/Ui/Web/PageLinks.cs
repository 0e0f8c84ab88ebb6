using Tempolane.Engine;

namespace Vay;

/// <summary>Lays an underlined button over each link of a page's text, so that mouse and keyboard reach every one.</summary>
internal sealed class PageLinks(RichText page, Action<string> open)
{
    private const float UnderlineHeight = 2;

    private readonly List<SceneObject> _buttons = [];
    private IReadOnlyList<PageText.Link> _links = [];
    private Area? _placedFor;

    public void Set(IReadOnlyList<PageText.Link> links) => (_links, _placedFor) = (links, null);

    /// <summary>Places the buttons anew when the links or the page's rectangle have changed.</summary>
    public void Update()
    {
        var area = page.Rect.Area;
        if (_placedFor == area || area.Width <= 0)
        {
            return;
        }

        _placedFor = area;
        _buttons.ForEach(button => button.Destroy());
        _buttons.Clear();
        foreach (var link in _links)
        {
            foreach (var line in page.AreasOf(link.Start, link.End))
            {
                var button = new SceneObject(link.Text, page.Rect, rect: true);
                button.Rect.AnchorMin = button.Rect.AnchorMax = page.Rect.Pivot;
                (button.Rect.Size, button.Rect.AnchoredPosition) = (line.Size, line.Center);
                button.Add<HitArea>();
                button.Add<Button>().Clicked.Add(() => open(link.Address));
                _buttons.Add(button);

                var underline = new SceneObject("Underline", button.Rect, rect: true);
                underline.Rect.Stretch(top: line.Height - UnderlineHeight);
                underline.Add<Plate>().Color = PageText.LinkColor;
            }
        }
    }
}
