namespace Lumenwise.Minigames.BallThrowing.Course;

/// <summary>Breaks when something first comes into it.</summary>
public sealed class Pot : Component
{
    private bool isHit;

    protected override void OnContactBegin(Contact contact)
    {
        if (isHit)
            return;

        isHit = true;
        Object.Get<Animator>()!.Fire("pot");
    }
}
