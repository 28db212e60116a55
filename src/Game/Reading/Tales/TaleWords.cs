namespace Lumenwise.Game.Reading.Tales;

/// <summary>Makes the new words in its object's text open the glossary.</summary>
public sealed class TaleWords : Component
{
    protected override void OnPress(Touch touch)
    {
        if (Object.Get<Label>()!.LinkAt(touch.At) is not null)
            WizardsTalePanel.Instance.glossaryButton.Click();
    }
}
