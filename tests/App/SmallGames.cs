using Lumenwise.Adventure.World;
using Lumenwise.Game.WorldActivities.Garden;
using Lumenwise.Game.WorldActivities.PowerAndHeat;

namespace Lumenwise.Tests;

/// <summary>What a child does with a thing that wants more than a tap.</summary>
internal static class SmallGames
{
    /// <summary>Tells whether there was something to play.</summary>
    public static bool Play(Run run) => Tickle(run) || MatchLamps(run);

    // A finger stays on the frown until it smiles.
    private static bool Tickle(Run run)
    {
        if (run.Scenes.Current.FindAll<FrownFaces>().Find(face => face.Object.IsActive && face.Object.Get<Hotspot>() is { Enabled: true }) is not { } frown)
            return false;

        var at = run.Stage.MainCamera!.ToView(frown.Object.Get<Collider>()!.Bounds.Middle);
        run.Take(new PressEvent(0, at));
        run.Advance(frown.clickTimer + 0.1);
        run.Take(new ReleaseEvent(0, at));
        run.Advance(0.1);
        return true;
    }

    // The child looks which lamps light up one by one, and taps the same.
    private static bool MatchLamps(Run run)
    {
        if (run.Newest<LightMatch>() is not { } game || !game.Exists() || game.Object.Get<Hotspot>() is not { Enabled: false })
            return false;

        var heart = game.heartGeneratorSprite.Object.Get<Hotspot>()!;
        var lamps = game.Object.FindAll<ActivityLight>();
        if (!heart.Enabled && lamps.Exists(lamp => lamp.transmitter && IsLit(lamp)))
        {
            List<int> shown = [];
            run.Until(() =>
            {
                if (lamps.FindAll(lamp => lamp.transmitter && IsLit(lamp)) is [var one] && shown.LastOrDefault() != one.transmitterID)
                    shown.Add(one.transmitterID);
                return !game.Exists() || lamps.Exists(lamp => lamp.reciever && lamp.Object.Get<Hotspot>()!.Enabled);
            });
            if (!game.Exists())
                return false; // the child has left the place

            foreach (var number in shown)
                run.Do(lamps.Find(lamp => lamp.reciever && lamp.recieverID == number)!.Object.Get<Hotspot>()!.Tap);
        }

        if (!heart.Enabled)
            return false;

        run.Do(heart.Tap);
        return true;
    }

    private static bool IsLit(ActivityLight lamp) => lamp.Object.Get<Picture>()!.art == lamp.glowSprite;
}
