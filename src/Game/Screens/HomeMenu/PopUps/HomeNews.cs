using PBCommonInformation;
using Tempolane.Engine;
using NewsTab = Vay.ZRNHighlightScreenController.Tab;

namespace Vay;

/// <summary>Fetches the news before it opens them.</summary>
internal sealed class HomeNews(Component home, ZRNHighlightScreenController screen)
{
    public bool IsOpen => screen.Object.ActiveSelf;

    /// <summary>Fetches the news and opens them: on the given tab, or by themselves on the first tab that has something new.</summary>
    public async Task OpenHighLightScreenAsync(NewsTab tab, bool isHighLightAutoOpen)
    {
        if (DebugSettingsAsset.IsOffline)
        {
            return;
        }

        // Opening a tab marks its news as read, so none may open without them.
        if (!await screen.SendAPI_InformationTable(home.DestroyToken))
        {
            return;
        }

        if (!isHighLightAutoOpen)
        {
            screen.Open(tab);
            return;
        }

        foreach (var (category, categoryTab) in ((InfoCategory, NewsTab)[])[(InfoCategory.Game, NewsTab.Game), (InfoCategory.Event, NewsTab.Event), (InfoCategory.Other, NewsTab.Other)])
        {
            if (screen.ExistsNew(category))
            {
                screen.Open(categoryTab);
                return;
            }
        }
    }
}
