/*
 * Tests when the game asks for a review in the store. IsAsked shows the prompt, plays a frame and
 * looks whether it is still active, because the prompt hides itself when it isn't due. Each such
 * call counts as one occasion, so the number and order of calls matter.
 */
namespace Lumenwise.Tests.Game;

public sealed class ReviewTests : IDisposable
{
    private readonly Run run = Story.Start(("QEV_PlayerHome", ""));

    private GameObject Prompt => run.Root.Find("Review")!;

    public void Dispose() => run.Dispose();

    [Fact]
    public void Without_a_page_in_the_store_nobody_is_asked() => Assert.False(IsAsked());

    [Fact]
    public void Who_says_later_is_asked_the_third_time_and_who_says_no_never_again()
    {
        Uri? shown = null;
        run.PageAsked += page => shown = page;
        Prompt.Get<InAppReviewPanel>()!.playStorePage = "https://store.example/lumenwise";
        Assert.True(Says("ReviewLater"));
        // The elements are evaluated from left to right: two occasions are passed over after
        // "later" and the third asks again.
        Assert.Equal([false, false, true], [IsAsked(), IsAsked(), Says("ReviewRateNow")]);
        Assert.Equal("store.example", shown?.Host);

        Assert.True(Says("ReviewNoThanks"));
        Assert.Equal([false, false, false, false], [IsAsked(), IsAsked(), IsAsked(), IsAsked()]);
        // The refusal belongs to the value of variable 20, so another value is asked anew.
        run.Variables.Set(20, "Another child");
        Assert.True(IsAsked());
    }

    private bool IsAsked()
    {
        run.Do(() => Prompt.Shown = true);
        run.Frame(0.02);
        return Prompt.IsActive;
    }

    private bool Says(string answer)
    {
        var isAsked = IsAsked();
        // The answer is clicked whether or not the prompt was shown, and the result tells which it
        // was.
        run.Call($"{answer}.Button.Click");
        run.Frame(0.02);
        Assert.False(Prompt.IsActive);
        return isAsked;
    }
}
