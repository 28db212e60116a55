namespace Mirewold;

/// <summary>A component of which there is one.</summary>
public abstract class Singleton<T> : Component where T : Singleton<T>
{
    private static readonly string madeName = $"(singleton) {typeof(T).FullName}";

    /// <summary>The one that lives. If there is none it is made, and stays until the visit ends.</summary>
    public static T Instance
    {
        get
        {
            var run = Run.Current;
            if (run.Newest<T>() is { } living)
                return living;
            if (run.Scenes.Current.IsDestroyed)
                throw new InvalidOperationException($"The scene with the {typeof(T).Name} ends at this moment.");

            var holder = new GameObject(madeName, run.Scenes.Current) { Lives = Lives.Visit };
            return holder.Add(Activator.CreateInstance<T>());
        }
    }

    /// <summary>Of two, the one that an author has put there stays; of two such, the first.</summary>
    protected override void OnCreated()
    {
        var all = Run.Root.FindAll<T>();
        if (all.Count > 1)
            (all.Find(one => one.Object.Name == madeName) ?? all[1]).Object.Destroy();
    }
}
