using System.Globalization;
using Lumenwise.Game.Accounts.GrownUps;
using Lumenwise.Game.Journal;
using Lumenwise.Game.Saves;

namespace Lumenwise.Game.Accounts;

/// <summary>Deletes the account, after two questions. Its screen opens with the first; only a grown-up gets past the second.</summary>
public sealed class PauseUI : Component
{
    private const int MostNames = 6; // of three words each: more wouldn't fit

    public required Label responseText;
    public required GameObject responsePanel;
    public required GameObject accountDeletionPanel;
    public required GameObject deleteConfirmationPanel;
    public required Button responseButton;

    /// <summary>The first question, and its words where somebody loses his games: {0}.</summary>
    public required Label question;
    public required string askAbout;

    /// <summary>Said when some of the account may still be there.</summary>
    public required string failed;

    public ActionList? actionListToRunAfterAccountDeleted;

    private bool isDeleted;

    private static string Names => ProfileSystemManager.ProfileElementsDataProperty is { Count: > MostNames } children
        ? $"{string.Join(", ", children.Take(MostNames - 1).Select(static child => child.profileName))} and {children.Count - MostNames + 1} more"
        : ProfileSystemManager.AllNames;

    [Callable]
    public void OnAccountDeletionPanelYesButtonClicked() => Show(deleteConfirmationPanel);

    [Callable]
    public void OnAccountDeletionPanelNoButtonClicked() => Show(null);

    [Callable]
    public void OnDeleteConfirmationPanelNoButtonClicked() => Show(null);

    [Callable]
    public void OnDeleteConfirmationPanelYesButtonClicked()
    {
        if (FirebaseManager.AccountToDelete is { Length: > 0 } account)
        {
            GrownUpLock.Open(account, question.text!, "Delete", Delete);
            return;
        }

        Show(responsePanel);
        Answer("There is no account to delete");
    }

    /// <summary>The answer is read. After a deletion the game begins as on the first day.</summary>
    [Callable]
    public void OnResponseButtonClicked()
    {
        Show(null);
        if (isDeleted)
            actionListToRunAfterAccountDeleted?.Play();
        isDeleted = false;
    }

    protected override void OnEnabled()
    {
        if (FirebaseManager.HasChildren)
            question.text = string.Format(CultureInfo.InvariantCulture, askAbout, Names);
        Show(accountDeletionPanel);
    }

    private async void Delete()
    {
        Show(responsePanel);
        responseText.text = "Account deletion in progress. . .";
        Chronicle.Tell($"{Chronicle.Prefix}DataDeletion", $"{Chronicle.Prefix}DataDeletion", $"{EventDataDeletion.DataDeleteRequested}");
        isDeleted = await FirebaseManager.DeleteUserAccount();
        Answer(isDeleted ? "Account deletion has been completed successfully" : failed);
    }

    private void Answer(string text) => (responseText.text, responseButton.isInteractive) = (text, true);

    private void Show(GameObject? panel)
    {
        responseButton.isInteractive = false;
        foreach (var one in (GameObject[])[accountDeletionPanel, deleteConfirmationPanel, responsePanel])
            one.Shown = one == panel;
        Object.Shown = panel is not null;
    }
}
