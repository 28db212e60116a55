namespace Lumenwise.Minigames.Bounce.Runner;

/// <summary>Lies in the air until the ball takes it.</summary>
public sealed class Coin : BaseObstacle
{
    protected override void OnContactBegin(Contact contact)
    {
        if (!Object.Shown) // the ball touches it with more than one side
            return;

        GameSceneController.Instance.PlayCoinPickup();
        GameController.Instance.PlusCoin(Object.WorldPosition + Vector3.Up);
        Object.Shown = false;
    }
}
