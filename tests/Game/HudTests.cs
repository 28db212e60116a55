/*
 * Plays the heads-up display in a real run and checks what a child would see and hear of goals,
 * lamps, ears and energy. Each test starts its own story with the display in the first place,
 * causes something through a manager or a component, lets time pass and then reads labels,
 * pictures and positions. The waits matter: the display moves and fades over seconds, so a check
 * made too early sees the state before.
 */
namespace Lumenwise.Tests.Game;

public sealed class HudTests : IDisposable
{
    /// <summary>
    /// It is put only into the first place, yet tests still find its parts after another place has
    /// opened, because it lives as long as the run.
    /// </summary>
    private const string Hud = """{ "template": "hud", "lives": "Run" }""";

    /// <summary>
    /// xUnit makes a new instance for each test, so no test sees the files of another. The run is
    /// disposed at the end of the test method, before Dispose deletes the folder under it.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory("hud").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void A_goal_drops_in_glows_and_rolls_up_into_its_flag()
    {
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", Hud));
        run.Advance(0.5);
        Assert.False(IsInView(run, "GoalLine"));

        run.Do(() => AnnouncementManager.AnnounceGoalAvailable(true, 3));
        run.Advance(1.5);
        Assert.True(IsInView(run, "GoalLine"));
        Assert.Equal(("Light the oven", "Go down the stairs"), (run.Get<Label>("GoalLine").text, run.Get<Label>("ClueLine").text));

        // Long enough for the line to roll up by itself; a click on the flag then brings it back.
        run.Advance(8);
        Assert.False(IsInView(run, "GoalLine"));
        run.Call("GoalFlag.Button.Click");
        run.Advance(1.5);
        Assert.True(IsInView(run, "GoalLine"));

        // Once the goal is withdrawn, the flag goes as well, so nothing is left to call the line
        // back.
        run.Do(() => AnnouncementManager.DenounceGoal(3));
        run.Advance(8);
        Assert.Equal((false, false), (IsInView(run, "GoalLine"), run.Root.Find("GoalFlag")!.IsActive));
    }

    [Fact]
    public void The_knight_speaks_of_the_goal_and_offers_to_go_there()
    {
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", Hud), ("QEV_Basement", ""));
        run.Do(() => AnnouncementManager.AnnounceGoalAvailable(true, 3));
        run.Advance(1.5);
        run.Call("GoalLine.Button.Click");
        run.Advance(0.6);
        Assert.Equal("Brrr. The house has cold feet.", run.Newest<SubtitlePanel>()!.Current?.text);
        Assert.False(run.Root.Find("HudScreen")!.IsActive); // it makes room for him

        run.Call("YesGo.Button.Click");
        run.Advance(1);
        Assert.Equal("QEV_Basement", run.Scenes.Current.Name);

        // The same goal is asked for again, but its place is already open, so no journey may be
        // offered.
        run.Call("Hud.InGameUI.GoalMessageButton");
        Assert.False(run.Root.Find("GoThere")!.IsActive); // he is there
    }

    [Fact]
    public void A_lamp_wakes_when_a_tablet_can_teach_here()
    {
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", $$"""{{Hud}}, { "name": "Stone", "SpellLearningTemplate": { "spellName": "The" } }"""), ("QEV_Basement", ""));
        run.Advance(0.5);
        Assert.Equal("ui/hud#spell-lamp-asleep", $"{run.Get<Image>("SpellLamp").art}");

        run.Call("Stone.SpellLearningTemplate.ActivateSpell");
        run.Advance(0.5);
        Assert.Equal("ui/hud#spell-lamp-awake", $"{run.Get<Image>("SpellLamp").art}");
        Assert.Equal("ui/hud#tale-lamp-asleep", $"{run.Get<Image>("TaleLamp").art}");

        // This place has no tablet, so the lamp must not stay awake from the one before.
        run.Open("QEV_Basement");
        run.Advance(0.5);
        Assert.Equal("ui/hud#spell-lamp-asleep", $"{run.Get<Image>("SpellLamp").art}");
    }

    [Fact]
    public void An_ear_reads_all_that_stands_beside_it_until_it_is_tapped_again()
    {
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", Hud));
        run.Do(() => AnnouncementManager.AnnounceGoalAvailable(true, 3));
        run.Advance(1.5);
        run.Call("GoalEar.Button.Click");
        run.Advance(0.1);
        // The goal and its clue are joined with an empty line between them into one text to be
        // read.
        Assert.Equal("Light the oven\n\nGo down the stairs", run.Variables.GetText(53));
        Assert.True(run.Sound.IsAnyoneSpeaking);
        Assert.NotEqual(Color.White, run.Get<Button>("GoalEar").colour);

        run.Call("GoalEar.Button.Click");
        run.Advance(0.1);
        Assert.False(run.Sound.IsAnyoneSpeaking);
        Assert.Equal(Color.White, run.Get<Button>("GoalEar").colour);
    }

    [Fact]
    public void The_bar_tells_of_gains_and_losses_and_the_knight_of_little_energy()
    {
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", Hud));
        // From 50, a gain of 8 and a loss of 3 make 55. The label shows only the latest change,
        // -3, and its arrow is gone some seconds later.
        run.Variables.Set(0, 50);
        run.Call("EnergyDisplay.EnergyDisplay.EnergyGain", 8);
        run.Advance(0.5);
        run.Call("EnergyDisplay.EnergyDisplay.EnergyLoss", 3);
        run.Advance(2.1);
        Assert.Equal(("-3", true), (run.Get<Label>("EnergyChange").text, run.Root.Find("EnergyArrow")!.IsActive));
        run.Advance(2.5);
        Assert.Equal((55, false), (run.Get<Slider>("EnergyMeter").Value, run.Root.Find("EnergyArrow")!.IsActive));

        // 55 - 70 would be -15, but the energy stops at 0.
        run.Call("EnergyDisplay.EnergyDisplay.EnergyLoss", 70);
        run.Advance(4.5);
        Assert.Equal((0, "I am getting sleepy. A snack would be nice."), (run.Variables.GetInt(0), run.Newest<SubtitlePanel>()!.Current?.text));
    }

    /// <summary>
    /// Heights are in world units of 100 points, and only the upper edge is checked: 3.9 is in
    /// view, 4 is not. An object that is missing or switched off is not in view either.
    /// </summary>
    private static bool IsInView(Run run, string name) => run.Root.Find(name) is { IsActive: true } thing && thing.WorldPosition.Y * 100 < 400;
}
