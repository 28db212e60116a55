using System.Globalization;
using Lumenwise.Game.Avatar;
using Lumenwise.Game.Saves;

namespace Lumenwise.Game.Accounts;

/// <summary>A child comes into an account where somebody has his name. Only a person can tell whether both are one.</summary>
public sealed class NamesakePanel : Component
{
    public required Label question;

    /// <summary>Asked about the name of both ({0}). Another child is called {1} from now on.</summary>
    public required string asked;

    // Many never change their face: so it also says how many words ({0}) each has learned.
    public required AvatarPortrait faceHere;
    public required AvatarPortrait faceThere;
    public required Label textHere;
    public required Label textThere;
    public required string here;
    public required string there;

    private TaskCompletionSource<bool>? answer;

    [Callable]
    public void AnswerSame() => answer?.TrySetResult(true);

    [Callable]
    public void AnswerAnother() => answer?.TrySetResult(false);

    /// <exception cref="OperationCanceledException">The form was closed instead.</exception>
    internal Task<bool> Ask(FetchedChild child, FetchedChild known, string newName)
    {
        question.text = string.Format(CultureInfo.InvariantCulture, asked, child.Name, newName);
        textHere.text = string.Format(CultureInfo.InvariantCulture, here, child.WordCount);
        textThere.text = string.Format(CultureInfo.InvariantCulture, there, known.WordCount);
        faceHere.Draw(child.Face);
        faceThere.Draw(known.Face);
        answer = new(TaskCreationOptions.RunContinuationsAsynchronously);
        return answer.Task;
    }

    protected override void OnDisabled() => answer?.TrySetCanceled();
}
