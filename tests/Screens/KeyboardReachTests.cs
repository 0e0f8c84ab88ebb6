using System.Numerics;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Screens;

/// <summary>Whatever the mouse can press, the arrows reach, and no step of theirs leads astray.</summary>
public sealed class KeyboardReachTests : ScreenFixture
{
    private const int MostRows = 40;
    private static readonly Key[] Arrows = [Key.Left, Key.Right, Key.Up, Key.Down];

    /// <summary>Controls that the arrows skip, because a key does their work.</summary>
    private static readonly string[] Skipped =
    [
        // The arrows turn wheels and pages and scroll rows themselves, and Enter chooses the song.
        "SongWheel/UpButton", "SongWheel/DownButton", "SongWheelCell/Body", "SelectedSong/FrameButton", "/ArrowLButton", "/ArrowRButton", "/ArrowButtonL", "/ArrowButtonR",

        // Holding Enter on a choice explains its item.
        "First/Frame/Info", "Second/Frame/Info", "Third/Frame/Info",

        // Tab leads to these numbers of the model viewer; the arrows set them with their sliders.
        "TimeRow/Number", "FovRow/Number",
    ];

    /// <summary>Parts, whose screens have one, and a screen that is empty without a server.</summary>
    private static readonly string[] WithoutMainControl =
        ["HeroCostumeCarousel", "ResultRewards", "ResultRankingRewards", "HeroMissionList", "StoreCategoryList", "KitDialog", "CommentSystem", "ZRNGachaCostume"];

    [Theory]
    [MemberData(nameof(ScreenFixtureTests.Samples), MemberType = typeof(ScreenFixtureTests))]
    public void The_arrows_reach_every_control_of_a_screen_and_lead_back(string key)
    {
        Player.Settle = 1;
        Finish(new Preview(key).OpenAsync());
        Seconds(3);

        // Visitors walk about, and the way back leads to nobody who has gone behind another one since.
        DeveloperTools.FindAll<ZRNHomeMenuAvatarAnimation>().ForEach(visitor => visitor.Enabled = false);

        // A field that starts out being edited keeps the arrows until Enter.
        if (Pressable().Any(control => control is TextField { IsEditing: true }))
        {
            Press(Key.Return);
        }

        // Whoever comes here by keys sees at once where they are.
        KeyboardFocus.Show();
        Seconds(0.5);
        var isLost = KeyboardFocus.Current == null && Pressable().Any() && !WithoutMainControl.Contains(key);
        var faults = FaultsOfArrows();
        if (isLost)
        {
            faults.Add("Nothing has the focus at first");
        }

        foreach (var tab in Pressable().Where(control => control is Toggle { IsOn: false } && control.Name.EndsWith("Tab", StringComparison.Ordinal)).ToList())
        {
            if (FocusTargets.IsWithinReach(tab.Object))
            {
                Tap(tab.Object);
                faults.AddRange(FaultsOfArrows());
            }
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults.Distinct()));
    }

    [Theory]
    [InlineData("ToHeroList")]
    [InlineData("ToMemberList")]
    [InlineData("ToStory")]
    [InlineData("PlayLog")]
    public void Whoever_comes_home_finds_the_focus_where_they_left(string button)
    {
        Open<ZRNHomeMenuController>("ZRNHomeMenu");
        PressByKeys(button);
        Until(() => !CanTap("ToSongSelect"), "the screen");
        Seconds(1);

        // Where the header has this button, it is the same one as the home's.
        if (CanTap("ConfigButton"))
        {
            TabKey.MoveTo("ConfigButton", () => Press(Key.Tab));
        }

        Back();
        Until(() => CanTap("ToSongSelect"), "the home");
        Seconds(0.5);
        Assert.Equal(button, KeyboardFocus.Refresh()?.Name);
    }

    [Theory]
    [InlineData("ZRNHomeMenu", "SubMenu/Timeline", Key.Down, "PlayLog")]
    [InlineData("ZRNEvent", "SongSelectButton", Key.Up, "PointList")]
    public void An_arrow_goes_to_what_lies_next(string key, string from, Key arrow, string expected)
    {
        Finish(new Preview(key).OpenAsync());
        Until(() => CanTap(from), from);
        Seconds(1);
        KeyboardFocus.MoveTo(Find(from));
        Press(arrow);
        Assert.Contains(expected, KeyboardFocus.Refresh()?.Path, StringComparison.Ordinal);
    }

    [Fact]
    public void Down_takes_the_rows_of_a_list_one_by_one()
    {
        Finish(new Preview("StoreCategoryList").OpenAsync());
        Seconds(1);
        var places = new List<float>();
        for (var i = 0; i < 5; i++)
        {
            Press(Key.Down);
            places.Add(FocusTargets.Box(KeyboardFocus.Current!.Rect).Center.Y);
        }

        Assert.All(places.Zip(places.Skip(1)), pair => Assert.InRange(pair.First - pair.Second, 90, 110));
    }

    [Fact]
    public void Holding_Enter_on_a_choice_explains_its_item_and_does_not_choose_it()
    {
        Open<ZRNLoginBonusSceneController>("ZRNLoginBonus");
        Seconds(3);
        KeyboardFocus.Set(Find("Choices/Second"));
        HoldKey(Key.Return, 1);
        Assert.IsType<ItemExplainDialog>(TopDialog);
        Picture("choice explained");
        Back();
        Assert.False(Find<Toggle>("Choices/Second").IsOn);
        Press(Key.Return);
        Assert.Equal((true, null), (Find<Toggle>("Choices/Second").IsOn, TopDialog));
    }

    [Fact]
    public void The_hero_of_an_event_answers_Enter()
    {
        var hero = Open<ZRNEventSceneController>("ZRNEvent").Character3DModel;
        Until(() => hero.IsLoaded && hero.IsPlayingMotion, "the greeting");
        Until(() => !hero.IsPlayingMotion && !hero.IsPlayingVoice && !hero.IsProcessingFacial, "the end of the greeting");
        PressByKeys("HeroImage");
        Assert.True(hero.IsPlayingMotion);
        Picture("event hero focused");
    }

    [Theory]
    [InlineData("ZRNHeroCostume")]
    [InlineData("ZRNPlayerLevelUp")]
    public void Left_and_right_turn_a_focused_hero_and_up_leads_away(string key)
    {
        Finish(new Preview(key).OpenAsync());
        Seconds(2);
        TabKey.MoveTo("HeroImage", () => Press(Key.Tab));
        var hero = DeveloperTools.FindAll<Character3DModel>()[0].Root;
        Press(Key.Left);
        Assert.InRange(hero.LocalAngles.Y, 10, 30);
        HoldKey(Key.Right, 0.5);
        Assert.InRange(hero.LocalAngles.Y, 300, 340);
        Picture("hero turned by keys " + key);
        Press(Key.Up);
        Assert.NotEqual("HeroImage", KeyboardFocus.Current?.Name);
    }

    private static IEnumerable<Control> Pressable() => ShownUi.Objects().Select(one => one.Get<Control>()).OfType<Control>()
        .Where(control => control is { CanAct: true } and not ScrollBar && !FocusTargets.IsCover(control.Object)
            && (FocusTargets.IsWithinReach(control.Object) || FocusTargets.TouchPoint(control.Object) != null));

    /// <summary>Visitors walk about. While one stands before another, the arrows choose the one in front.</summary>
    private static bool StandsBehindSomebody(Control control)
    {
        const string visitor = "/Walk/Touch";
        var box = FocusTargets.Box(control.Object.Rect);
        return control.Object.Path.EndsWith(visitor, StringComparison.Ordinal) && Pressable().Any(other => other != control
            && other.Object.Path.EndsWith(visitor, StringComparison.Ordinal) && MathF.Abs(FocusTargets.Box(other.Object.Rect).Center.X - box.Center.X) < box.Width / 2);
    }

    /// <summary>
    /// The opposite arrow leads back, a step to the side leads further than up or down, and none passes over a control. The row of a list is as high as
    /// the list for what stands beside it. A field may send the focus on when it ends.
    /// </summary>
    private string? FaultOfStep(SceneObject from, Key arrow)
    {
        var to = KeyboardFocus.Current!;
        var (a, b) = (BoxBeside(from, to), BoxBeside(to, from));
        var gap = Vector2.Abs(b.Center - a.Center) - (a.Size + b.Size) / 2;
        if (arrow is Key.Left or Key.Right && gap.Y > MathF.Max(gap.X, 0) && !TakesKeys(to))
        {
            return $"{arrow} leaves the row of {from.Path} for {to.Path}";
        }

        if (Pressable().FirstOrDefault(one => one.Object != from && one.Object != to && IsPassedOver(one.Object, from, to, KeyboardFocus.DirectionOf(arrow))) is { } passed)
        {
            return $"{arrow} from {from.Path} to {to.Path} passes over {passed.Object.Path}";
        }

        Player.Key(arrow switch { Key.Left => Key.Right, Key.Right => Key.Left, Key.Up => Key.Down, _ => Key.Up });
        var back = KeyboardFocus.Current;
        KeyboardFocus.MoveTo(to);
        return back == from || (back == to && TakesKeys(to)) || from.Get<TextField>() != null ? null : $"{arrow} from {from.Path} to {to.Path} has no way back";
    }

    private static Area BoxBeside(SceneObject one, SceneObject other) =>
        FocusTargets.Box(FocusTargets.ScrollAreaAbove(one) is { } list && !FocusTargets.IsWithin(other, list.Object) ? list.View : one.Rect);

    /// <summary>It lies wholly between the two, straight ahead of the first. A list that the step enters has scrolled since.</summary>
    private static bool IsPassedOver(SceneObject one, SceneObject from, SceneObject to, Vector2 direction)
    {
        if (FocusTargets.ScrollAreaAbove(to) is { } list && !FocusTargets.IsWithin(from, list.Object) && FocusTargets.IsWithin(one, list.Object))
        {
            return false;
        }

        var (a, b, box) = (FocusTargets.VisibleBox(from), FocusTargets.VisibleBox(to), FocusTargets.VisibleBox(one));
        var isStraightAhead = direction.X == 0 ? box.Center.X > a.X && box.Center.X < a.Right : box.Center.Y > a.Y && box.Center.Y < a.Top;
        return isStraightAhead && IsBeyond(box, a) && IsBeyond(b, box);

        bool IsBeyond(Area far, Area near) => Vector2.Dot(far.Center - near.Center, direction) >= Vector2.Dot(far.Size + near.Size, Vector2.Abs(direction)) / 2 - 1;
    }

    /// <summary>A slider, a wheel or a hero turns instead, and a long text scrolls.</summary>
    private static bool TakesKeys(SceneObject target)
    {
        for (var at = target.Transform; at != null; at = at.Parent)
        {
            if (at.Object.Components.Any(component => component is IFocusKeys && (component is not ScrollArea || at.Object == target)))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Tries each arrow on each control that was reached so far. The rows of a list share their path and count as one.</summary>
    private List<string> FaultsOfArrows()
    {
        var astray = new List<string>();
        var missed = Pressable().Select(control => control.Object.Path).Where(path => !Skipped.Any(end => path.EndsWith(end, StringComparison.Ordinal))).ToHashSet();
        var reached = new List<SceneObject>();
        Push(Key.Left);
        for (var i = 0; i < reached.Count && missed.Count > 0; i++)
        {
            foreach (var arrow in Arrows.Where(_ => FocusTargets.IsWithinReach(reached[i])))
            {
                KeyboardFocus.MoveTo(reached[i]);
                if (!Push(arrow))
                {
                    continue;
                }

                if (FaultOfStep(reached[i], arrow) is { } fault)
                {
                    astray.Add(fault);
                }

                // A list recycles its rows, so only going on leads to what lies behind its end.
                for (var rows = 0; rows < MostRows && KeyboardFocus.Current!.GetInParents<ListScroller>() != null && Push(arrow); rows++)
                {
                }
            }
        }

        Settle();
        return [.. astray, .. Pressable().Where(control => !StandsBehindSomebody(control)).Select(control => control.Object.Path).Where(missed.Contains)];

        bool Push(Key arrow)
        {
            var before = KeyboardFocus.Current;
            Player.Key(arrow);
            if (KeyboardFocus.Current is not { } now)
            {
                return false;
            }

            if (!reached.Contains(now))
            {
                reached.Add(now);
                missed.Remove(now.Path);
            }

            return now != before;
        }
    }
}
