namespace Lumenwise.Minigames.Balloons.Things;

/// <summary>A balloon bursts: a bang in its colour, then scraps that fall.</summary>
public sealed class PopEffect : Component
{
    // In game seconds.
    private const double EffectTime = 2;
    private const double BangTime = 0.08;
    private const double FallTime = 1.2;

    // In units.
    private const float FallHeight = 1.4f;
    private const float FrightWidth = 4;

    public required Picture look;

    /// <summary>Ends a balloon, or whatever else is in the way.</summary>
    public static void Pop(GameObject balloon)
    {
        var holder = GameObjectsHolder.Instance;
        SoundController.Instacne.PlaySound("Pop");
        var effect = holder.Put(holder.BalloonPopEffect, balloon.WorldPosition, EffectTime).Get<PopEffect>()!;
        if (balloon.Get<BaloonScript>() is { } script)
            effect.Start(effect.Show(script.look.bursts));
        balloon.Destroy();
        foreach (var other in holder.place.FindAll<BaloonScript>())
            if (Vector3.Distance(other.Object.WorldPosition, effect.Object.WorldPosition) < FrightWidth)
                other.look.Wobble();
    }

    private IEnumerator<Wait> Show(List<Art> bursts)
    {
        look.art = bursts[0];
        yield return Wait.Seconds(BangTime);
        look.art = bursts[1];
        look.Object.TweenY(-FallHeight, FallTime).Eased(Ease.InQuad);
        look.TweenOpacity(0, FallTime).Eased(Ease.InQuad);
    }
}
