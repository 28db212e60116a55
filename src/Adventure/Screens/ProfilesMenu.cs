namespace Lumenwise.Adventure.Screens;

/// <summary>The children who play here, each on a row.</summary>
public sealed class ProfilesMenu : RowsMenu
{
    private List<string> names = [];

    protected override List<string> FindLabels() => names = Profiles.Instance.All.ConvertAll(Profiles.Instance.LabelOf);

    // An account may have put them in another order meanwhile.
    protected override void Choose(int number)
    {
        var name = names[number];
        Profiles.Instance.Tap(FindLabels().IndexOf(name));
    }
}
