namespace Lumenwise.Minigames.Cubes.Screens;

/// <summary>Shows without a word which two belong together now, and what they become.</summary>
public sealed class PairCard : Component
{
    public List<SmallCube> pair = [];
    public required SmallCube sum;

    protected override void OnFirstFrame()
    {
        Merging.Instance.Merged += Refresh;
        Refresh();
    }

    private void Refresh()
    {
        var twins = Merging.Instance.Cubes.GroupBy(cube => cube.NumberName).Where(cubes => cubes.Count() > 1).MinBy(cubes => cubes.Key);
        if (twins is null)
            return; // the last two are on their way

        foreach (var one in pair)
            one.Show(twins.Key);
        sum.Show(twins.Key + 1);
    }
}
