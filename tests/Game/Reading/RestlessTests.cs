/*
 * Taps at random on word games and wizard's tales, then checks that the child can still get out or
 * read on. Random is given fixed seeds, so the same choices are drawn again and a failure can be
 * repeated. The games are opened again whenever they close, until the time is up; a tale gets a
 * limited number of taps and is then handed to TaleReader, which reads it to its end.
 */
using Lumenwise.Game.Playing;

namespace Lumenwise.Tests.Game;

/// <summary>A small child taps everywhere, and quickly.</summary>
public sealed class RestlessTests
{
    [Theory]
    [InlineData("castSpells", "SpellCasting", "LeaveCaster")]
    [InlineData("playArcade", "Arcade", "LeaveArcade")]
    [InlineData("openChat", "Chat", "LeaveChat")]
    public void Random_taps_neither_break_a_game_of_words_nor_trap_the_child(string list, string screen, string wayOut)
    {
        using var run = Story.Start(("QEV_PlayerHome", """{ "name": "Nothing" }"""));
        run.Do(() => ActivityManager.CompletedSpells.AddRange(Enum.GetValues<Spells>()));
        var (chance, game, opened) = (new Random(5), run.Root.Find(screen)!, 0);
        // Fifteen minutes of game time. The waits average one second, so this comes to some 900
        // taps.
        for (var end = run.Clock.GameTime + 900; run.Clock.GameTime < end;)
        {
            // Opens the game anew only when it is shut and no action list is still running.
            if (!game.IsActive && !ActionRunner.Instance.IsBlocked)
            {
                opened++;
                run.Do(() =>
                {
                    (run.Story.IsSpellCasterSingle, run.Story.SingleSpellCasterIndex, run.Story.SpellArcadeIndex) = (chance.Next(4) > 0, chance.Next(12), chance.Next(3));
                    (run.Story.MultipleSpellCasterIndex, run.Story.SpellCasterPartIndex) = (chance.Next(2), chance.Next(3));
                    // Only the chat takes an argument, a number from 0 to 7.
                    run.Content.Template(list)!.Get<ActionList>()!.Play(list == "openChat" ? [chance.Next(8)] : []);
                });
            }

            // Mostly where there is something to tap.
            var buttons = game.FindAll<Button>().Where(button => button.CanBeUsed && (button.Object.Name != wayOut || chance.Next(60) == 0)).ToList();
            // If any button is usable, two of three taps go to one; the others land anywhere. The
            // way out is listed in about one turn of sixty, so that games last a while.
            var at = buttons.Count > 0 && chance.Next(3) > 0 ? run.At(buttons[chance.Next(buttons.Count)].Object) : new Vector2(chance.Next(120, 1280), chance.Next(110, 720));
            run.Tap(at.X, at.Y);
            run.Advance(chance.NextDouble() * 2);
        }

        run.Await(() => !game.IsActive || run.Root.Find(wayOut)!.Shown);
        if (game.IsActive)
            run.TapOn(wayOut);
        run.Advance(1);
        Assert.False(game.IsActive || ActionRunner.Instance.IsBlocked);
        // At least 3 shows that the game was left and opened again; at most 200, that it did not
        // shut at once each time.
        Assert.InRange(opened, 3, 200);
    }

    /// <summary>Not only left: read to its end, whatever was touched before.</summary>
    [Theory]
    [MemberData(nameof(TaleTests.Tales), MemberType = typeof(TaleTests))]
    public void After_random_taps_each_tale_can_still_be_read(int tale, int screen)
    {
        using var run = Pupil.Start();
        var (child, hand, chance, book) = (new TaleReader(run), new Hand(run), new Random(tale), run.Root.Find("WizardsTale")!);
        child.Open(tale, screen);
        for (var taps = 0; taps < 200 && child.IsReading; taps++)
        {
            // The buttons that leave the book or turn back are left out, so that the taps stay in
            // the tale.
            var buttons = book.FindAll<Button>().FindAll(button => button.CanBeUsed && button.Object.Name is not ("LeaveTale" or "TaleBack") && hand.CanTap(button.Object));
            // Mist that can be reached is rubbed one time in four; otherwise a button is tapped,
            // and if there is none, only time passes.
            if (run.Newest<PanelData>() is { unrevealedImage: { Object.IsActive: true } mist } && hand.CanTap(mist.Object) && chance.Next(4) == 0)
                run.Play(hand.Rub(mist.Object));
            else if (buttons.Count > 0)
                run.TapOn(buttons[chance.Next(buttons.Count)].Object);
            run.Advance(chance.NextDouble());
        }

        // The taps may have left the words open. If not, this does nothing.
        child.TryTap("CloseWords");
        // Fails if the book is not shut within TaleReader's patience, and names the last deeds.
        child.Read();
    }
}
