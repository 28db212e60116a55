/*
 * Describes the state outside the current scene as text, so that two moments can be compared as
 * strings. Objects in the scene's own branch are left out of the counts, since they go with it.
 */
using System.Globalization;

namespace Lumenwise.Engine.Scripts;

/// <summary>All that outlasts a scene, in one line: after a mini-game it must be as it was before.</summary>
internal static class Remains
{
    public static string Of(Run run)
    {
        HashSet<GameObject> inScene = [.. run.Scenes.Current.Branch()];
        var lasting = run.Root.Branch().Count(thing => !inScene.Contains(thing));
        var (clock, sound, screen) = (run.Clock, run.Sound, run.Screen);
        // The invariant culture keeps the volumes and clock figures alike on machines with
        // different languages.
        return string.Create(CultureInfo.InvariantCulture, $"{lasting} objects, {run.Steps.CountOutside(inScene)} steps, "
            + $"{(sound.Music is null ? "no music" : "music")}, {(sound.AreEffectsOff ? "no effects, " : "")}volumes {sound.ListenerVolume} {sound.EffectsVolume} {sound.MusicVolume} {sound.SpeechVolume}, "
            + $"clock {clock.Scale} {clock.FrameRate} {clock.PhysicsStep}{(clock.IsHeld ? " held" : "")}, {(screen.IsPortrait ? "upright" : "wide")}, "
            + $"physics {Tell(run.Physics)}, 3D {Tell(run.Physics3D)}");
    }

    /// <summary>
    /// A change in a world is noticed only if it alters the text of its Gravity or Layers.
    /// </summary>
    private static string Tell(PhysicsWorld world) => $"{world.Gravity} {world.Layers}";
}
