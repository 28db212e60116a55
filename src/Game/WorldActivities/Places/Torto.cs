namespace Lumenwise.Game.WorldActivities.Places;

/// <summary>She shows herself as soon as she is there.</summary>
public sealed class Torto : Component
{
    public required ActionList introAnimation;

    protected override void OnFirstFrame() => introAnimation.Play();
}

/// <summary>Whoever picks the arrows up has Floretta's attention.</summary>
public sealed class ArrowsPickUp : Component
{
    public ActionList? activateTrigger;
    public ActionList? activateFloretta;

    [Callable]
    public void ActivateFlorettaTrigger() => activateTrigger?.Play();

    [Callable]
    public void ActivateFloretta() => activateFloretta?.Play();
}
