/*
 * Throws random taps, strokes, saves and loads at a running game, and fails if a story keeps the
 * stage blocked for too long. The seed belongs to the starting place, so a failing row can be
 * repeated. Time is the run's own clock, moved on by Advance.
 */
using Lumenwise.Adventure.Lists;
using Lumenwise.Adventure.Saves;

namespace Lumenwise.Tests;

/// <summary>A child taps everywhere, and a game is saved and loaded when nobody expects it.</summary>
public sealed class MonkeyTests : IDisposable
{
    private const int Deeds = 600;
    private const double Patience = 120; // real seconds that a story may keep the stage, with nobody who skips

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [InlineData("QEV_PlayerHome", 1)]
    [InlineData("QEV_KnightsYard", 2)]
    [InlineData("QEV_Basement", 3)]
    [InlineData("QEV_GardenaMinorNorth", 4)]
    public void Nothing_that_is_tapped_breaks_the_game(string place, int seed)
    {
        using var run = new Run(new ContentFolder(TestRun.ContentFolder()).Read, TestRun.Components) { DataFolder = folder };
        var random = new Random(seed);
        run.Open(place);
        var freeAt = run.Clock.RealTime;
        for (var i = 0; i < Deeds && !run.IsOver; i++)
        {
            // Of 25 numbers one saves, one loads, three make a stroke and the other 20 tap. Saves
            // go to 0 or 2 but loads also try 1, and a load that finds nothing is fine here.
            switch (random.Next(25))
            {
                case 0: run.Do(() => SaveSystem.Instance.Save(random.Next(2) * 2)); break;
                case 1: run.Do(() => SaveSystem.Instance.TryLoad(random.Next(3))); break;
                case 2 or 3 or 4: Stroke(run, random); break;
                default: run.Tap(random.Next(1280), random.Next(720)); break;
            }

            run.Advance(random.NextDouble());
            // The time restarts whenever the stage is free or PutAway succeeds. If that last
            // happened at second 50, a stage still blocked at second 170 fails.
            if (!ActionRunner.Instance.IsBlocked || StoryPlayer.PutAway(run))
                freeAt = run.Clock.RealTime;

            Assert.True(run.Clock.RealTime < freeAt + Patience, $"A list in {run.Scenes.Current.Name} never lets go of the stage.");
        }
    }

    private static void Stroke(Run run, Random random)
    {
        run.Take(new PressEvent(0, new Vector2(random.Next(1280), random.Next(720))));
        run.Advance(random.NextDouble());
        var end = new Vector2(random.Next(1280), random.Next(720));
        run.Take(new MoveEvent(0, end));
        run.Advance(0.1);
        // Released where the move ended, with the same first number as the press, so the three
        // events make one stroke.
        run.Take(new ReleaseEvent(0, end));
    }
}
