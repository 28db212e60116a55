namespace Lumenwise.Minigames.Bounce.Rings.Items;

/// <summary>What the ball is glad to meet gives way, and comes back.</summary>
public abstract class ItemMapHelper : ItemMapInterface
{
    private const float Pressed = 0.7f;
    private const double PressTime = 0.12;

    protected override void OnPlayerEnterEvent(MainCharacterController player)
    {
        if (player.playerStatus != PlayerStatus.LIVE)
            return;

        PlayMySound();
        Help(player);
        look?.CompleteTweens();
        look?.TweenScale(new Vector3(1, Pressed, 1), PressTime).Yoyo(2);
    }

    protected abstract void Help(MainCharacterController player);
}

/// <summary>Pumps the ball up, or lets it go.</summary>
public sealed class ItemMapChangeSize : ItemMapHelper
{
    public PlayerSize mySizeType;

    protected override void Help(MainCharacterController player) => player.setSize(mySizeType);
}

/// <summary>Makes it quicker for a while.</summary>
public sealed class ItemMapSpeedUp : ItemMapHelper
{
    protected override void Help(MainCharacterController player) => Rules.SpeedUpPlayer();
}

/// <summary>Changes for some seconds how it moves.</summary>
public sealed class ItemMapPlaylerBuff : ItemMapHelper
{
    public enum BuffType { SpeedUp, JumpPower, GravityPower }

    public BuffType myBuffType;
    public float timeEffect = 5;
    public Color BarColor = Color.White;

    protected override void Help(MainCharacterController player) => Rules.BuffPlayer(myBuffType, timeEffect, BarColor);
}
