namespace Lumenwise.Minigames.Bounce.Shell;

/// <summary>Hands a message to all who want to hear of its kind, in the order in which they came.</summary>
public sealed class MessageRouter
{
    private readonly Dictionary<Type, List<MessageHandler>> handlers = [];
    private readonly List<Delegate> pendingRemovals = [];
    private bool isRaisingMessage;

    /// <summary>The same method of the same object is heard once.</summary>
    public void AddHandler<T>(Action<T> handler) where T : class
    {
        if (!handlers.TryGetValue(typeof(T), out var known))
            handlers.Add(typeof(T), known = []);
        if (!known.Exists(entry => entry.Delegate.Equals(handler)))
            known.Add(new MessageHandler(handler.Target, handler, message => handler((T)message)));
    }

    /// <summary>While a message goes round the handler stays until it is through.</summary>
    public void RemoveHandler<T>(Action<T> handler) where T : class
    {
        if (!handlers.TryGetValue(typeof(T), out var known) || !known.Exists(entry => entry.Delegate.Equals(handler)))
            return;

        if (isRaisingMessage)
            pendingRemovals.Add(handler);
        else
            Remove(known, handler);
    }

    /// <summary>Whoever fails ends this message for all after him, and nobody else hears of it.</summary>
    public void RaiseMessage(object msg)
    {
        if (!handlers.TryGetValue(msg.GetType(), out var known))
            return;

        try
        {
            isRaisingMessage = true;
            foreach (var handler in known)
                handler.Call(msg);
            isRaisingMessage = false;
            foreach (var removed in pendingRemovals)
                Remove(known, removed);
            pendingRemovals.Clear();
        }
        catch (Exception failure)
        {
            isRaisingMessage = false;
            Run.Current.Log.Write($"Exception while raising message {msg}: {failure}", LogType.Error);
        }
    }

    public void Reset() => handlers.Clear();

    private static void Remove(List<MessageHandler> known, Delegate handler)
    {
        if (known.FindIndex(entry => entry.Delegate.Equals(handler)) is >= 0 and var place)
            known.RemoveAt(place);
    }

    /// <param name="Target">None for a method that belongs to no object.</param>
    public sealed record MessageHandler(object? Target, Delegate Delegate, Action<object> Call);
}
