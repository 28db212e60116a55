using Lumenwise.Game.Accounts.Players;
using Lumenwise.Game.Media;

namespace Lumenwise.Game.Interface;

/// <summary>The last question before the game ends. All is saved as it opens: who switches the computer off while he reads it has lost nothing.</summary>
public sealed class ExitPanel : Component
{
    /// <summary>What it says by itself is said when all is saved.</summary>
    public required Label answer;

    /// <summary>Leads to the title, where each child chooses himself.</summary>
    public required ActionList toTitle;

    private string saved = "";

    /// <summary>All is saved; then the program ends.</summary>
    [Callable]
    public void OnExitButtonClicked() => SaveSystem.SayGoodbye(Run);

    /// <summary>"My turn!" The one who has played finds his game as he leaves it.</summary>
    [Callable]
    public void LetNextPlay() => SaveSystem.Instance.SaveForLeaver(isSafe =>
    {
        if (!Object.IsActive)
            return; // he plays on after all

        if (!isSafe)
        {
            Tell(isSafe);
            return;
        }

        Object.Shown = false;
        Run.Newest<Handover>()!.EndTurn();
        toTitle.Play();
    });

    protected override void OnCreated() => saved = answer.text ?? "";

    protected override void OnEnabled()
    {
        answer.text = "";
        SaveSystem.Instance.SaveForLeaver(Tell);
    }

    private void Tell(bool isSafe)
    {
        answer.text = isSafe ? saved : SaveSystem.Instance.notSaved?.actions.OfType<SpeechAction>().First().text;
        if (!isSafe && Object.IsActive)
            TextToSpeechManager.Instance.ReadAloud(answer.text ?? ""); // a child has to tell it who can't read it
    }
}
