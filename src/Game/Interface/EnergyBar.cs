namespace Lumenwise.Game.Interface;

/// <summary>Shows how much energy the knight has.</summary>
public sealed class EnergyBar : Component
{
    public required Slider slider;

    public static void UpdateEnergyBar()
    {
        if (Run.Current.Newest<EnergyBar>() is { } bar)
            bar.slider.Value = bar.Run.Variables.GetInt(GameVariables.Energy);
    }
}
