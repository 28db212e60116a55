using System.Globalization;

namespace Lumenwise.Minigames.BallThrowing.Throwing;

/// <summary>Writes down which dot has met something, for whoever builds a level.</summary>
public sealed class MaskScript : Component
{
    private const string Dot = "Dot (";
    private const int Most = 40;

    public void collided(GameObject dot)
    {
        if (dot.Name.StartsWith(Dot, StringComparison.Ordinal) && int.TryParse(dot.Name.AsSpan(Dot.Length).TrimEnd(')'), NumberStyles.None, CultureInfo.InvariantCulture, out var index) && index < Most)
            Run.Log.Write(dot.Name);
    }
}
