namespace Lumenwise.Adventure.World;

/// <summary>A thing that can look in several ways, one at a time. Its pictures hang below it and are called like "lamp-off" and "lamp-on".</summary>
public sealed class Guise : Component
{
    /// <summary>How it looks at first; if nothing stands here, as it is drawn.</summary>
    public string startsAs = "";

    /// <summary>What stands behind the dash of the picture that can be seen.</summary>
    public string Now => Object.Children.FirstOrDefault(picture => picture.Shown && picture.Name.Contains('-'))?.Name.Split('-')[^1] ?? "";

    /// <summary>Without such a picture everything stays as it is.</summary>
    [Callable]
    public void Become(string state)
    {
        if (!Has(state))
        {
            Run.Log.Write($"{Object.Name} can't become \"{state}\".", LogType.Warning);
            return;
        }

        foreach (var picture in Object.Children)
            if (picture.Name.Contains('-'))
                picture.Shown = IsCalled(picture, state);
    }

    public bool Has(string state) => Object.Children.Any(picture => IsCalled(picture, state));

    protected override void OnCreated()
    {
        if (startsAs.Length > 0)
            Become(startsAs);
    }

    private static bool IsCalled(GameObject picture, string state) => picture.Name.EndsWith($"-{state}", StringComparison.Ordinal);
}
