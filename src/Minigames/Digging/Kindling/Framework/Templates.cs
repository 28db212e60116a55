namespace Corvane.Kindling.Framework;

/// <summary>Copies to keep for later. Whoever ends one hides it if its name has the mark of a pool, and destroys it otherwise.</summary>
public static class Templates
{
    public const string PoolMark = "(Pooled Game Object)";

    internal const string CopyMark = "(Clone)";

    extension(GameObject thing)
    {
        public bool IsPooled => thing.Name.Contains(PoolMark);

        /// <summary>Hides what stands in the scene only to be copied. A template of its own file is never seen.</summary>
        public void PutAway()
        {
            if (thing.IsPartOf(thing.Run.Root))
                thing.Shown = false;
        }

        /// <summary>Back into its pool, or gone for good.</summary>
        public void Retire()
        {
            if (thing.IsPooled)
                thing.Shown = false;
            else
                thing.Destroy();
        }

        /// <summary>A copy that nobody has seen yet, in the scene itself.</summary>
        internal GameObject MakeHidden(bool isPooled)
        {
            var wasShown = thing.Shown;
            thing.Shown = false;
            var copy = thing.Copy(thing.Run.Scenes.Current);
            thing.Shown = wasShown;
            copy.Name = thing.Name + (isPooled ? PoolMark : CopyMark);
            return copy;
        }
    }
}
