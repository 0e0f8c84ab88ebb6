/*
 * Renders a stored document into one string builder, cuts the text into pages and shows one page
 * at a time. A click on an array's button replaces the rows with the expanded elements of that
 * array, while the array buttons stay in place. Both views fill _rows and end in ShowRows, which
 * empties it for the next one.
 */
using System.Text;
using System.Text.Json;
using Tempolane.Engine;

namespace Vay;

/// <summary>Shows one document of the offline store as coloured rows, with a button for each of its arrays.</summary>
public sealed partial class DebugJsonViewer : Component
{
    /// <summary>A collection of thousands of cards would be too much for one label.</summary>
    private const int RowsPerPage = 100;

    /// <summary>
    /// The name of each button is also the name of the document it opens.
    /// </summary>
    [FromScene] private List<Button> JsonList = [];
    [FromScene] private RichText _jsonString;
    [FromScene] private SceneObject _buttonList;
    [FromScene] private Button _buttonPrefab;
    [FromScene] private Button _moreButton;
    private readonly StringBuilder _rows = new();
    private string[][] _pages = [];
    private int _page;

    public static bool CheckExistJson(string name) => ServerDataSave.ExistSaveDataByName(name);

    public void Reload()
    {
        CheckExistJsons();
        ViewJson("PlayerLogin");
    }

    public void CheckExistJsons() => JsonList.ForEach(button => button.Interactable = CheckExistJson(button.Name));

    public void ViewJson(string name)
    {
        // The buttons of the last document have to go first, since Render adds new ones as it
        // meets arrays.
        _buttonList.Transform.DestroyChildren();
        Render(ServerDataSave.GetDocument(name), isInline: false, isInObject: false, expandsArrays: false);
        ShowRows();
    }

    public void secondButton(JsonElement array)
    {
        RenderElements(array);
        ShowRows();
    }

    /// <summary>
    /// Wraps from the last page to the first. Before the first view there are no pages, and the
    /// remainder would divide by zero.
    /// </summary>
    public void NextPage() => ShowPage((_page + 1) % _pages.Length);

    protected override void OnFirstFrame()
    {
        JsonList.ForEach(button => button.Clicked.Add(() => ViewJson(button.Name)));
        Reload();
    }

    private void ShowRows()
    {
        // Splitting gives at least one piece even for empty text, so page 0 exists. 250 pieces
        // make pages of 100, 100 and 50.
        _pages = [.. _rows.ToString().Split('\n').Chunk(RowsPerPage)];
        _rows.Clear();
        _moreButton.Object.SetActive(_pages.Length > 1);
        ShowPage(0);
    }

    private void ShowPage(int page)
    {
        (_page, _jsonString.Text) = (page, string.Join('\n', _pages[page]));
        _moreButton.Object.GetInChildren<RichText>(includeInactive: true)!.Text = $"Page {page + 1} / {_pages.Length}";
        _jsonString.Object.GetInParents<ScrollArea>()?.VerticalPosition = 1;
    }

    private void AddArrayButton(string key, JsonElement array)
    {
        var button = _buttonPrefab.Copy(_buttonList.Transform);
        button.Object.Find("Text")!.Get<RichText>()!.Text = _translate.TryGetValue(key, out var label) ? key + "\n" + label : RichText.Literal(key);
        // The click reads the element later, so the document behind it must not be disposed while
        // the button lives.
        button.Clicked.Add(() => secondButton(array));
    }
}
