/*
 * Passes messages through one MessageRouter that ServiceFactory holds. EventHandlerIni drops it
 * with all its handlers and registers a new one, so handlers must be added after that call.
 */
namespace Lumenwise.Minigames.Bounce.Shell;

/// <summary>How the things of a ring level tell each other what happens.</summary>
public static class GameUtils
{
    private static MessageRouter Router
    {
        get
        {
            // Made at first use: if none is known, one is registered and the property asks itself
            // again, now finding it.
            if (ServiceFactory.Instance.Resolve<MessageRouter>() is { } known)
                return known;

            ServiceFactory.Instance.RegisterSingleton<MessageRouter>();
            return Router;
        }
    }

    /// <summary>Each level begins with nobody listening.</summary>
    public static void EventHandlerIni()
    {
        EventHandlerReset();
        ServiceFactory.Instance.RegisterSingleton<MessageRouter>();
    }

    public static void EventHandlerReset() => ServiceFactory.Instance.Reset();

    /// <summary>
    /// Handlers are found by the message's exact type, so one added for a base type hears nothing
    /// of a derived one.
    /// </summary>
    public static void RaiseMessage(object msg) => Router.RaiseMessage(msg);

    public static void AddHandler<T>(Action<T> handler) where T : class => Router.AddHandler(handler);

    public static void RemoveHandler<T>(Action<T> handler) where T : class => Router.RemoveHandler(handler);
}
