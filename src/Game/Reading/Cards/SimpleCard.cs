namespace Lumenwise.Game.Reading.Cards;

/// <summary>A card of the hall of knowledge that lies in the world until it was read.</summary>
public sealed class SimpleCard : Component
{
    public int cardId;

    /// <summary>Opens the card.</summary>
    public required ActionList openCardTemplate;

    public string CardName => Object.Name;

    [Callable]
    public void CardClicked()
    {
        Run.Story.StoryCardId = cardId;
        openCardTemplate.Play();
    }

    protected override void OnEnabled() => SimpleCardUI.OnHOKCardCompleted += SimpleCardUI_OnHOKCardCompleted;
    protected override void OnDisabled() => SimpleCardUI.OnHOKCardCompleted -= SimpleCardUI_OnHOKCardCompleted;

    private void SimpleCardUI_OnHOKCardCompleted(int cardIndex)
    {
        if (cardIndex != cardId)
            return;

        Object.Get<Hotspot>()?.Enabled = false;
        Object.FindBelow<Wall>()?.Enabled = false;
        Object.FindBelow<Picture>()?.Enabled = false;
        Run.Content.Template("effect/stars")?.FlyOff(Run.Scenes.Current, Object.WorldPosition); // only its stars are left
    }
}
