namespace Lumenwise.Game.SpellLearning.Fracture;

/// <summary>How a letter can fall. One with no mirror and no turn never does; one without a rule can fall in every way.</summary>
public sealed class LetterFractureCondition
{
    public string Character = "";

    /// <summary>0 upside down, 1 both ways, 2 left to right.</summary>
    public List<int> Scale = [0, 1, 2];

    /// <summary>Degrees from one turn to the next; 0 if it never turns.</summary>
    public float Rotation;

    internal bool IsFast => Scale.Count == 0 && Rotation == 0;
}
