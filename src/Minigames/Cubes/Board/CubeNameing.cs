namespace Lumenwise.Minigames.Cubes.Board;

/// <summary>Gives a cube its first number. It stands before <see cref="Movement"/>, which reads it.</summary>
public sealed class CubeNameing : Component
{
    public required Label label;
    public int NumberOnCube;
    public bool Change;

    protected override void OnCreated()
    {
        if (Change)
            label.text = $"{NumberOnCube}";
        Change = false;
    }
}
