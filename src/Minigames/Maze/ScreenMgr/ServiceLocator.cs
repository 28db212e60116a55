/*
 * Keeps one object for each type and hands it out on request. The first use of Instance makes the
 * locator, whose constructor enters itself as the one of this run and throws if there is one
 * already.
 */
namespace ScreenMgr;

/// <summary>Where services are found by their type.</summary>
public sealed class ServiceLocator
{
    private static readonly PerRun<ServiceLocator?> instance = new();

    private readonly Dictionary<Type, object> services = [];

    public ServiceLocator()
    {
        if (instance.Value is not null)
            throw new InvalidOperationException("There can be only one instance of a the Services class. It is a singleton...");

        instance.Value = this;
    }

    public static ServiceLocator Instance => instance.Value ?? new ServiceLocator();

    /// <summary>
    /// The key is the type T of the call, not the type of the object: what is registered as a base
    /// type is found only under that base type.
    /// </summary>
    public void Register<T>(T service, bool overwrite) where T : class
    {
        if (!overwrite && services.ContainsKey(typeof(T)))
            throw new InvalidOperationException($"A service of that name ({typeof(T).Name})  has already been registered!");

        services[typeof(T)] = service;
    }

    public T Get<T>() where T : class =>
        services.TryGetValue(typeof(T), out var service) ? (T)service : throw new KeyNotFoundException($"There is no service {typeof(T).Name}.");

    public void Clear() => services.Clear();

    public void Debug() => Run.Current.Log.Write(
        $"Debug Services List:\n{string.Concat(services.Select(entry => $"* {entry.Key} = {entry.Value}\n"))}Total: {services.Count} services registered.");
}
