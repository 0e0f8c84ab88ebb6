/*
 * Checks that tapping a tab opens its page, closes the other one, and closes its own page when
 * tapped again. The test writes a small scene to a temporary folder, loads it over the home menu
 * and taps through its tabs.
 */
using Tempolane.Engine;

namespace Tempolane.Tests.Screens;

public sealed class TemplateCommentSelectTests : ScreenFixture
{
    /// <summary>
    /// The attributes of a Page refer by name to objects further down in the same scene.
    /// </summary>
    private const string Pages = """
        <Scene>
          <Phrases>
            <Canvas order="400"/>
            <ZRNMatchingMenuTemplateCommentSelect>
              <_page><Page _tab="Tab1" _checkMark="Mark1" _list="List1"/><Page _tab="Tab2" _checkMark="Mark2" _list="List2"/></_page>
            </ZRNMatchingMenuTemplateCommentSelect>
            <Tab1 template="KitButton" anchor="left"/><Mark1/><List1/>
            <Tab2 template="KitButton" anchor="right"/><Mark2/><List2/>
          </Phrases>
        </Scene>
        """;

    [Fact]
    public void A_tab_opens_its_page_and_closes_it_again()
    {
        Open<Vay.ZRNHomeMenuController>("ZRNHomeMenu");
        var folder = Directory.CreateDirectory(Path.Combine(Folder, "scenes")).FullName;
        File.WriteAllText(Path.Combine(folder, "PhrasePages.scene.xml"), Pages);
        Assets.AddFolder(folder);
        SceneLoader.Load("PhrasePages")!.Start();
        // The folder is needed only for loading, so it is taken out of the asset search before the
        // taps.
        Assets.RemoveFolder(folder);
        // The steps build on each other: Tab2 first replaces page 1, and its second tap leaves
        // both lists hidden.
        foreach (var (tab, first, second) in new[] { ("Tab1", true, false), ("Tab2", false, true), ("Tab2", false, false) })
        {
            Tap(tab);
            Assert.Equal((first, second), (IsShown("List1"), IsShown("List2")));
        }
    }
}
