namespace Lumenwise.Game.WorldActivities.Places;

/// <summary>Something is in the way: the story tells it to whoever comes in.</summary>
public sealed class ObsticleCollider : Component
{
    public required ActionList playerObstacle;

    protected override void OnContactBegin(Contact contact)
    {
        if (contact.Mine.isTrigger || contact.Other.isTrigger)
            playerObstacle.Play();
    }
}
