namespace Lumenwise.Game.MinigameKit;

/// <summary>For a list of things that come and go all the time: one that is hidden is free.</summary>
public static class Spares
{
    extension(GameObject thing)
    {
        public bool IsFree => thing is { IsDestroyed: false, IsActive: false };
    }

    extension(List<GameObject> kept)
    {
        /// <summary>The first free one, still hidden; none if all are in use.</summary>
        /// <param name="kindOf">Where the list has several kinds: what tells them apart.</param>
        /// <param name="kind">The one that is wanted.</param>
        public GameObject? FindFree(Func<GameObject, string>? kindOf = null, string kind = "")
        {
            foreach (var thing in kept)
                if (thing.IsFree && (kindOf is null || kindOf(thing) == kind))
                    return thing;

            return null;
        }

        /// <summary>One more of them, hidden until somebody needs it.</summary>
        public GameObject Keep(GameObject thing)
        {
            thing.Shown = false;
            kept.Add(thing);
            return thing;
        }
    }
}
