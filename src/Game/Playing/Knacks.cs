using Lumenwise.Game.Reading.Casters;
using Lumenwise.Game.WorldActivities.Garden;
using Lumenwise.Game.WorldActivities.Locks.Riddles;
using Lumenwise.Game.WorldActivities.PowerAndHeat;

namespace Lumenwise.Game.Playing;

/// <summary>What a child does with things in the world that want more than a tap.</summary>
public sealed class Knacks(Run run)
{
    // In game seconds: more than any hand wants to be held, and until its magic has opened.
    private const double MostPatience = 5;

    private readonly Hand hand = new(run);

    /// <summary>What it would do now; nothing if no such game is on.</summary>
    public Deed? Next() => PickBoard() ?? Tickle() ?? MatchLamps();

    /// <summary>A stone hand that is awake wants to be held.</summary>
    public Deed? Charge(GameObject thing) => thing.Get<SpellCaster>() is { introductionComplete: true, spellCasterComplete: false } caster
        ? hand.Hold(thing, Math.Min(caster.holdTimer + 0.5, MostPatience))
        : null;

    // Those that fit the line above.
    private Deed? PickBoard() =>
        run.Scenes.Current.FindAll<ClickerLockButton>().Find(board => board is { correct: true, CanBeTapped: true }) is { } board ? Tap(board.Object) : null;

    // A finger stays on the frown until it smiles.
    private Deed? Tickle()
    {
        var sad = run.Scenes.Current.FindAll<Frown>().Find(frown => frown.Object.Get<Hotspot>() is { Enabled: true } && hand.Reach(frown.Object) is not null);
        return sad is null ? null : hand.Hold(sad.Object, sad.clickTimer + 0.1);
    }

    // The child looks which lamps light up one by one, and taps the same. If it has missed them, it touches those that show, to see them once more.
    private Deed? MatchLamps()
    {
        if (run.Newest<LightMatch>() is not { } game || !game.Exists() || game.Object.Get<Hotspot>() is not { Enabled: false })
            return null;
        if (game.heartGeneratorSprite.Object is { } heart && heart.Get<Hotspot>() is { Enabled: true })
            return Tap(heart);

        var lamps = game.Object.FindAll<ActivityLight>();
        return lamps.Exists(lamp => lamp.transmitter && IsLit(lamp)) ? new("watch lamps", Repeat(game)) : lamps.Exists(CanBeTapped) ? Tap(game.Object) : null;
    }

    private Deed? Tap(GameObject thing) => hand.Reach(thing) is { } at ? hand.Tap(thing.Name, at) : null;

    private IEnumerable<Func<bool>> Repeat(LightMatch game)
    {
        List<int> shown = [];
        var lamps = game.Object.FindAll<ActivityLight>();
        yield return () =>
        {
            if (game.Exists() && lamps.FindAll(lamp => lamp.transmitter && IsLit(lamp)) is [var one] && shown.LastOrDefault() != one.transmitterID)
                shown.Add(one.transmitterID);
            return !game.Exists() || lamps.Exists(CanBeTapped);
        };
        foreach (var number in shown)
        {
            if (!game.Exists() || lamps.Find(lamp => lamp.reciever && lamp.recieverID == number) is not { } lamp || hand.Reach(lamp.Object) is not { } at)
                yield break; // the child has left the place

            foreach (var wait in hand.Tap(lamp.Object.Name, at).Course)
                yield return wait;
        }
    }

    private static bool CanBeTapped(ActivityLight lamp) => lamp is { reciever: true } && lamp.Object.Get<Hotspot>()!.Enabled;
    private static bool IsLit(ActivityLight lamp) => lamp.Object.Get<Picture>()!.art == lamp.glowSprite;
}
