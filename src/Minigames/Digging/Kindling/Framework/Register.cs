namespace Corvane.Kindling.Framework;

/// <summary>Lets others find its object by name, as long as it is shown.</summary>
public sealed class Register : Component
{
    private static readonly PerVisit<List<GameObject>> registered = new(() => []);

    public static List<GameObject> register => registered.Value;

    public static GameObject? GetObject(string name) => register.Find(thing => thing.Name == name);

    protected override void OnEnabled() => register.Add(Object);

    protected override void OnDisabled() => register.Remove(Object);
}
