namespace Lumenwise.Game.Accounts.Players;

/// <summary>The words that a knight's name is made of, one from each list, with their pictures.</summary>
public sealed class KnightNames : Component
{
    public List<string> option1 = [];
    public List<string> option2 = [];
    public List<string> option3 = [];
    public List<Art> option1Images = [];
    public List<Art> option2Images = [];
    public List<Art> option3Images = [];

    /// <summary>A name that the wheels can make.</summary>
    public string Draw() => $"{Run.Random.Pick(option1)} {Run.Random.Pick(option2)} {Run.Random.Pick(option3)}";

    /// <summary>One that nobody has yet.</summary>
    internal string Draw(HashSet<string> taken)
    {
        var name = Draw();
        while (taken.Contains(name))
            name = Draw();
        return name;
    }

    /// <summary>Whether the wheels can make this name.</summary>
    public static bool CanMake(string name) =>
        KnightNames.Instance is var words && name.Split(' ') is [var first, var second, var third] && words.option1.Contains(first) && words.option2.Contains(second) && words.option3.Contains(third);
}
