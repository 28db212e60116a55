namespace Lumenwise.Minigames.Bounce.Shell;

/// <summary>There is one of each, made when it is first asked for. It stays until the program ends.</summary>
public abstract class SingletonClass<T> where T : SingletonClass<T>, new()
{
    private static readonly PerRun<T> instance = new(static () => new T());

    public static T Instance => instance.Value;
}
