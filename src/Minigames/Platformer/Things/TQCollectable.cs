using System.Collections.Immutable;

namespace Lumenwise.Platformer.Things;

/// <summary>Lies in the air until the runner touches it.</summary>
public abstract class TQCollectable : Component
{
    private Animator animator = null!;

    /// <summary>The name of the animator's truth value for it.</summary>
    protected string Parameter { get; set; } = "";

    protected bool collected
    {
        get => animator.Get(Parameter) != 0;
        set => animator.Set(Parameter, value);
    }

    /// <summary>It has flown off.</summary>
    [Callable]
    public void Die() => Object.Destroy();

    protected virtual void Loaded() => Parameter = "collected";

    protected abstract void ItemCollidedWithPlayer(TQPlayer player);

    protected override void OnCreated()
    {
        animator = Object.Get<Animator>()!;
        Loaded();
    }

    protected override void OnContactBegin(Contact contact)
    {
        if (!collected && contact.Player() is { } player)
            ItemCollidedWithPlayer(player);
    }
}

public sealed class TQCoin : TQCollectable
{
    /// <summary>Flies up and tells what it was worth.</summary>
    public required GameObject rewardCanvas;

    // Each column has another one, so that a row of coins glitters.
    private static readonly ImmutableArray<string> turns = ["turn", "turn-2", "turn-3"];

    private Vector3 startPosition;

    protected override void Loaded()
    {
        base.Loaded();
        startPosition = Object.WorldPosition;
        Object.Get<Animator>()!.startsWith = turns[(int)MathF.Abs(startPosition.X) % turns.Length];
    }

    protected override void ItemCollidedWithPlayer(TQPlayer player)
    {
        var reward = rewardCanvas.Copy(Run.Scenes.Current, startPosition).FindAll<TQRewardText>()[0];
        player.CoinPick(reward.amount);
        collected = true;
        TQSoundManager.instance.PlayGlobalSound("coin_3", startPosition);
    }
}

/// <summary>One of a level's three golden leaves.</summary>
public sealed class TQTreasure : TQCollectable
{
    protected override void ItemCollidedWithPlayer(TQPlayer player)
    {
        player.TreasurePick();
        collected = true;
        TQHapticPlugin.instance.ImpactFeedback(TQHapticImpactFeedbackStyle.Medium);
        Run.Newest<TQTreasurePanel>()?.SetTreasure(TQGameSettings.instance.currTreasure);
    }
}
