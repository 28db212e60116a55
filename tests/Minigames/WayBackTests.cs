/*
 * Checks that the Escape key would use the way back of the panel opened last. For each scene it
 * takes the buttons marked as a way back, opens the panels around one from the outside in,
 * compares the button with what the focus names, and shuts them from the inside out. Differences
 * are gathered over all scenes of a game and asserted at the end, so one run names them all.
 */
using Lumenwise.Game.MinigameKit;
using Lumenwise.Game.Playing;
using Lumenwise.Minigames.WordWheel.Screens;
using Lumenwise.Platformer.Screens;

namespace Lumenwise.Tests.Minigames;

public sealed class WayBackTests
{
    private const double TimeToBegin = 5; // real seconds, as is the next one
    private const double TimeToCome = 0.7;

    private static readonly ContentFolder content = new(TestRun.ContentFolder());

    /// <summary>Opens every panel that can be left, in the village and in its games, with all that it lies in.</summary>
    [Theory]
    [InlineData("", "QEV_Existence")]
    [InlineData("", "QEV_PlayerHome")]
    [InlineData("ball-throwing", "Logo", "Level1")]
    [InlineData("balloons", "Splash", "Game")]
    [InlineData("bounce", "Main_Menu", "Play")]
    [InlineData("card-battle", "scn_menu", "scn_select_level", "scn_play")]
    [InlineData("cubes", "Level 1")]
    [InlineData("digging", "Start")]
    [InlineData("line-drawing", "Boot", "game")]
    [InlineData("maze", "GamePlay")]
    [InlineData("plane", "Gameplay")]
    [InlineData("platformer", "Title", "GameLevel", "level_0_0")]
    [InlineData("table-ball", "Scene")]
    [InlineData("word-wheel", "Splash", "Level")]
    public void Escape_leaves_first_what_was_opened_last(string game, params string[] scenes)
    {
        using var run = new Run(content.Read, TestRun.Components);
        HashSet<GameObject> village = [];
        if (game != "")
        {
            run.Open("MinigameLoader");
            // What the loader scene holds is remembered here, so that its own buttons are not
            // taken for those of the game. For the village itself the set stays empty.
            village = [.. run.Root.Branch()];
            run.Do(() => run.Visit.Begin(content.Part($"bundles/{game}").Read));
        }

        List<string> left = [], stuck = [];
        foreach (var scene in scenes)
        {
            run.Open(scene);
            run.Advance(TimeToBegin);
            if (game == "")
                run.Root.Branch().ForEach(thing => run.Root.Find(thing.Name)); // some screens come when they are looked for
            // The list is complete before the first panel opens, because the loop changes the very
            // tree that the query walks.
            foreach (var wayBack in run.Root.Branch().Except(village).Select(thing => thing.Get<Button>()).OfType<Button>().Where(button => button.isWayBack).ToList())
            {
                // Around goes from the button up to the root; reversed, the outermost panel comes
                // first, and an inner one opens in a parent that is already shown.
                var panels = Around(wayBack.Object).Where(IsShut).Reverse().ToList();
                foreach (var panel in panels)
                {
                    run.Do(() => Open(panel));
                    run.Advance(TimeToCome);
                }

                // What is there all the time leaves no panel, and some panels show one button or another.
                if (panels.Count > 0 && wayBack.CanBeUsed && new Hand(run).CanTap(wayBack.Object))
                    (run.Focus.WayBack == wayBack ? left : stuck).Add($"{scene}: {run.Focus.WayBack?.Object.Name} instead of {wayBack.Object.Name}");
                foreach (var panel in Enumerable.Reverse(panels))
                    run.Do(() => Shut(panel));
                run.Advance(TimeToCome);
            }
        }

        Assert.Empty(stuck);
        // Without this the test would also pass if no button could be reached at all.
        Assert.NotEmpty(left);
    }

    private static IEnumerable<GameObject> Around(GameObject? thing)
    {
        for (; thing is not null; thing = thing.Parent)
            yield return thing;
    }

    /// <summary>
    /// A panel with one of these components counts as shut even while its object is shown, since
    /// they have an opening of their own that has to be called.
    /// </summary>
    private static bool IsShut(GameObject thing) => !thing.Shown || thing.Components.Any(part => part is DropPanel or Menu or TQPanelAction);

    private static void Open(GameObject panel)
    {
        panel.Shown = true;
        panel.Get<DropPanel>()?.Open();
        panel.Get<Menu>()?.IsOpen = true;
        panel.Get<TQPanelAction>()?.Appear(null);
    }

    /// <summary>
    /// Only the first kind that fits is used. A panel that has neither a DropPanel nor a
    /// TQPanelAction is just hidden, also one with a Menu.
    /// </summary>
    private static void Shut(GameObject panel)
    {
        if (panel.Get<DropPanel>() is { } drop)
            drop.Rest();
        else if (panel.Get<TQPanelAction>() is { } action)
            action.Disappear(null);
        else
            panel.Shown = false;
    }
}
