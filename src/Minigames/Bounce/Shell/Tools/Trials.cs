namespace Lumenwise.Minigames.Bounce.Shell.Tools;

/// <summary>Notes who comes into its trigger.</summary>
public sealed class @holo : Component
{
    protected override void OnContactBegin(Contact contact) => Run.Log.Write(contact.Other.Object.Name);
}

/// <summary>Things of this layer pass through each other, in the second of the two worlds.</summary>
public sealed class ignoreCollisionScript : Component
{
    private const int Passing = 22;

    protected override void OnEnabled() => Run.Physics3D.Layers[Passing, Passing] = false;
}

/// <summary>Leads to the ball that runs, from wherever a maker has put it.</summary>
public sealed class Test : Component
{
    [Callable]
    public void LoadScene() => Context.LoadLevelAsyn("main", true);

    [Callable]
    public void ShowLeaderBoard() => Context.ShowLeaderBoard();
}
