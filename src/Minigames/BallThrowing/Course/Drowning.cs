namespace Lumenwise.Minigames.BallThrowing.Course;

/// <summary>Is gone as soon as it falls into the water.</summary>
public sealed class Drowning : Component
{
    public required GameObject effect;

    protected override void OnContactBegin(Contact contact)
    {
        if (contact.Other.Object.Tag != "BottomBorder")
            return;

        effect.Copy(Run.Scenes.Current, Object.WorldPosition);
        Object.Destroy();
    }
}
