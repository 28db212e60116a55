namespace Lumenwise.Adventure.Screens;

/// <summary>The children who play here, each on a row.</summary>
public sealed class ProfilesMenu : RowsMenu
{
    protected override List<string> FindLabels() => Profiles.Instance.All.ConvertAll(Profiles.Instance.LabelOf);
    protected override void Choose(int number) => Profiles.Instance.Tap(number);
}
