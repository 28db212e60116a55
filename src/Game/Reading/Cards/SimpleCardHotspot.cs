namespace Lumenwise.Game.Reading.Cards;

/// <summary>A story card that lies about in the world.</summary>
public sealed class SimpleCardHotspot : Component
{
    /// <summary>Opens the card; told this object.</summary>
    public required ActionList turnOnCardUI;

    public int cardIndex;
    public SimpleCardType cardType;

    [Callable]
    public void CardClicked()
    {
        (Run.Story.IsCardOpen, Run.Story.CardKind, Run.Story.CardIndex) = (true, (int)cardType, cardIndex);
        turnOnCardUI.Play([Object]);
    }

    protected override void OnEnabled() => SimpleCardManager.OnCardStateChanged += SimpleCardManager_OnCardStateChanged;
    protected override void OnDisabled() => SimpleCardManager.OnCardStateChanged -= SimpleCardManager_OnCardStateChanged;

    private void SimpleCardManager_OnCardStateChanged(SimpleCardType kind, int index)
    {
        if ((kind, index) == (cardType, cardIndex) && Object.Get<Hotspot>() is { } hotspot)
            hotspot.Enabled = false;
    }
}
