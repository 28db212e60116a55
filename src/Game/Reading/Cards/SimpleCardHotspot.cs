namespace Lumenwise.Game.Reading.Cards;

/// <summary>A story card that lies about in the world.</summary>
public sealed class SimpleCardHotspot : Component
{
    /// <summary>Opens the card; told this object.</summary>
    public required ActionList turnOnCardUI;

    public int cardIndex;
    public SimpleCardType cardType;

    /// <summary>Shows what kind it is, as long as nobody has read it.</summary>
    public Picture? front;

    /// <summary>By the number of the kind. Beyond the last the front stays as it is.</summary>
    public List<Art> fronts = [];

    [Callable]
    public void CardClicked()
    {
        (Run.Story.IsCardOpen, Run.Story.CardKind, Run.Story.CardIndex) = (true, (int)cardType, cardIndex);
        turnOnCardUI.Play([Object]);
    }

    protected override void OnCreated()
    {
        if (fronts.ElementAtOrDefault((int)cardType) is { } art)
            front?.art = art;
    }

    protected override void OnEnabled() => SimpleCardManager.OnCardStateChanged += SimpleCardManager_OnCardStateChanged;
    protected override void OnDisabled() => SimpleCardManager.OnCardStateChanged -= SimpleCardManager_OnCardStateChanged;

    private void SimpleCardManager_OnCardStateChanged(SimpleCardType kind, int index)
    {
        if ((kind, index) == (cardType, cardIndex) && Object.Get<Hotspot>() is { } hotspot)
            hotspot.Enabled = false;
    }
}
