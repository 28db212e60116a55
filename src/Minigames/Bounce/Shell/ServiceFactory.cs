/*
 * Maps an asked type to a made type and hands out instances through Resolve. Singletons are
 * created on the first request and kept under the asked type, while transients are created on
 * every request. One factory is shared by the whole run. Reset empties it except for made services
 * that implement IMultiSceneSingleton, and HandleNewSceneLoaded lets those among them that are
 * components react to a new scene.
 */
namespace Lumenwise.Minigames.Bounce.Shell;

/// <summary>A service that outlives the resetting of all others.</summary>
public interface IMultiSceneSingleton
{
    IEnumerator<Wait> HandleNewSceneLoaded();
}

/// <summary>Makes services when they are first asked for: once, or anew each time.</summary>
public sealed class ServiceFactory
{
    private static readonly PerRun<ServiceFactory> instance = new(static () => new ServiceFactory());

    private readonly Dictionary<Type, Type> singletons = [];
    private readonly Dictionary<Type, Type> transients = [];
    /// <summary>
    /// Keyed by the asked type, as singletons is; a type that is in singletons but not in here is
    /// registered but not made yet.
    /// </summary>
    private readonly Dictionary<Type, object> singletonInstances = [];

    public static ServiceFactory Instance => instance.Value;

    public bool IsEmpty => singletons.Count == 0 && transients.Count == 0;

    public void RegisterSingleton<T>() where T : class => RegisterSingleton<T, T>();

    /// <summary>One that was made already stays until everything is reset.</summary>
    public void RegisterSingleton<TAsked, TMade>() where TAsked : class where TMade : class => singletons[typeof(TAsked)] = typeof(TMade);

    /// <summary>
    /// Stored at once under T, replacing an earlier instance, so Resolve never has to create it.
    /// </summary>
    public void RegisterSingleton<T>(T instance) where T : class =>
        (singletons[typeof(T)], singletonInstances[typeof(T)]) = (instance.GetType(), instance);

    public void RegisterTransient<TAsked, TMade>() where TAsked : class where TMade : class => transients[typeof(TAsked)] = typeof(TMade);

    /// <summary>None if nobody has registered it.</summary>
    /// <param name="onlyExisting">Makes no new singleton.</param>
    public T? Resolve<T>(bool onlyExisting = false) where T : class
    {
        // Singletons win over transients if a type is registered as both. With onlyExisting and
        // nothing made yet, the answer is null and the transients aren't tried.
        if (singletons.TryGetValue(typeof(T), out var single))
        {
            if (!singletonInstances.TryGetValue(typeof(T), out var made) && !onlyExisting)
                singletonInstances.Add(typeof(T), made = MakeSingleton(typeof(T), single));
            return (T?)made;
        }

        return transients.TryGetValue(typeof(T), out var type) ? (T)Activator.CreateInstance(type)! : null;
    }

    public void Reset()
    {
        // ToList is needed here: the query is lazy and would otherwise run only after the
        // dictionaries were cleared, finding nothing.
        var staying = singletonInstances.Where(known => known.Value is IMultiSceneSingleton).ToList();
        singletons.Clear();
        transients.Clear();
        singletonInstances.Clear();
        foreach (var (asked, service) in staying)
            (singletons[asked], singletonInstances[asked]) = (service.GetType(), service);
    }

    public void HandleNewSceneLoaded()
    {
        // The routine is started on the service itself, so one that is no Component survives a
        // reset but isn't called here.
        foreach (var service in singletonInstances.Values)
            if (service is Component component and IMultiSceneSingleton lasting)
                component.Start(lasting.HandleNewSceneLoaded());
    }

    private static object MakeSingleton(Type asked, Type made)
    {
        // The made type needs a public constructor without parameters. A component also needs an
        // object to live on, so it gets a new one in the current scene.
        var service = Activator.CreateInstance(made)!;
        if (service is Component component)
            new GameObject($"{asked.FullName} (singleton)", Run.Current.Scenes.Current).Add(component);
        return service;
    }
}
