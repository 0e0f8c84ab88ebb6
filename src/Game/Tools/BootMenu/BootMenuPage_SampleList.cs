/*
 * Lists the sample keys and the plain scenes as rows on waking, and opens a chosen one through a
 * Preview, whose task is kept in DeveloperTools.OpeningSample.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Every screen, dialog and tool that has a <see cref="SampleAttribute">sample</see>, a row each.</summary>
public sealed class BootMenuPage_SampleList : BootMenuPageBase
{
    [FromScene] private BootMenuListItem _itemTemplate;
    [FromScene] private Transform _listRoot;
    [FromScene] private TextField _filter;

    /// <summary>Scenes that have neither a sample nor a controller.</summary>
    [FromScene] private List<string> _plainScenes = [];

    protected override void OnWake()
    {
        // Union drops repeats, so a key that both sources name gets one row.
        foreach (var key in SampleAttribute.Keys.Union(_plainScenes).Order(StringComparer.OrdinalIgnoreCase))
        {
            var row = _itemTemplate.Copy(_listRoot);
            row.Init(key, key, Open);
            // Each row hides itself while its key lacks the trimmed text; a blank filter shows
            // them all.
            _filter.Changed.Add(text => row.Object.SetActive(key.Contains(text.Trim(), StringComparison.OrdinalIgnoreCase)));
        }
    }

    private static void Open(string key)
    {
        DeveloperTools.OpeningSample = OpenAsync(new Preview(key));
        DeveloperTools.OpeningSample.Forget($"The sample {key}");
    }

    private static Task OpenAsync(Preview preview) => !preview.NeedsGame ? preview.TemplateAsync<Transform>() : preview.OpenAsync();
}
