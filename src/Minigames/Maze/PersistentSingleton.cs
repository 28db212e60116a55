namespace Mirewold;

/// <summary>A component of which there is one, and which stays from scene to scene until the visit ends.</summary>
public abstract class PersistentSingleton<T> : Singleton<T> where T : PersistentSingleton<T>
{
    protected override void OnCreated()
    {
        base.OnCreated();
        Object.Lives = Lives.Visit;
    }
}
