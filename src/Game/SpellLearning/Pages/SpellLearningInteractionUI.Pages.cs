/*
 * Leafs through the pages of the explanation and of the examples with one set of methods. The
 * information state decides which list and which index in the lesson are meant, and whether the
 * text goes to Dozu's caption or beside the picture. BeginPages shows the current page, and Turn
 * moves the index, shows the new page and then sets the buttons. A page may also start a call-out,
 * which has to be stopped before another page comes.
 */
namespace Lumenwise.Game.SpellLearning.Pages;

// The pages of an explanation, and those that show the word.
public sealed partial class SpellLearningInteractionUI
{
    private const int CallOuts = 22;

    private bool IsExplaining => informationState != InformationState.Example;

    private List<PostRevealPanelContents> Contents => IsExplaining ? Spell.explanationDetails : Spell.exampleData;

    private int PageIndex
    {
        get => IsExplaining ? Lesson.ExplanatonPanelIndex : Lesson.ExamplePanelIndex;
        // The discard is there only to make a statement of the conditional, which picks the index
        // that takes the value.
        set => _ = IsExplaining ? Lesson.ExplanatonPanelIndex = value : Lesson.ExamplePanelIndex = value;
    }

    public void NextScreen() => Turn(1);

    public void PreviousScreen() => Turn(-1);

    private void BeginPages()
    {
        Place(beside, SmallWord);
        spellText.Object.Shown = IsExplaining;
        ShowPage(Contents[PageIndex]);
        Start(OfferLater(nextButton));
    }

    private void Turn(int pages)
    {
        if (PageIndex + pages < 0 || PageIndex + pages >= Contents.Count)
            return;

        Play(nextSoundEffect);
        PageIndex += pages;
        ShowPage(Contents[PageIndex]);
        // A pending offer from the page before would otherwise bring the next button back on the
        // last page. With three pages, going from index 1 to 2 leaves only the forward button.
        Stop(nameof(OfferLater));
        if (PageIndex == Contents.Count - 1)
        {
            nextButton.Withdraw();
            previousButton.Withdraw();
            forwardButton.Offer();
            return;
        }

        if (PageIndex > 0)
            previousButton.Offer();
        else
            previousButton.Withdraw();
        if (pages > 0)
            Start(OfferLater(nextButton));
        else
            nextButton.Offer();
    }

    private void ShowPage(PostRevealPanelContents page)
    {
        ShowPicture(page);
        subtitle.Text = IsExplaining ? page.displayText : "";
        if (!IsExplaining)
            exampleText.text = SpellLearningTemplateUI.Count(page.displayText);
        Lesson.Voice.Say(page.panelAudioClip, TimeToVoice, IsExplaining ? dozu : null);

        // A call-out still waiting from the page before would jump out over this one.
        Stop(nameof(CallOut));
        spellCallOutController.Play("Motion_Idle");
        if (page.spellCallOut)
            Start(CallOut(page.spellCallOutTimer));
    }

    private void ShowPicture(PostRevealPanelContents page)
    {
        pictureFrame.Shown = true;
        exampleText.Object.Shown = !IsExplaining;
        displayImage.art = page.displaySprite;
        animatedImagePanel.Clear();
        if (page.isAnimated)
            Start(Lesson.MediaLoader.LoadPrefab(page.animatedPanelName, animatedImagePanel));
    }

    /// <summary>The word jumps out of the page, each time in another way, and is heard alone.</summary>
    private IEnumerator<Wait> CallOut(double timer)
    {
        yield return Wait.Seconds(timer);
        Run.Log.Write("Triggering Spell Call Out");
        var number = Run.Random.Next(1, CallOuts + 1);
        Run.Log.Write($"Random Call Out Clip Number{number}");
        spellCallOutController.Play($"Motion_{number}", anew: true);
        // This cuts off the page's line if it is still heard. With a timer of 3 the word comes
        // about two seconds into it, since the line itself waits one second. Ears still repeat the
        // page.
        Lesson.Voice.SayWord(Spell.spellName);
    }
}
