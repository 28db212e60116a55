/*
 * Composes and creates tribes, lists them for deletion, and holds the one question panel that the
 * other tribe panels use too. Each question goes through Ask, which stores the action in agreed
 * and the panel to return to in asker, then shows the question in place of the form. Yes leads to
 * Agree, by way of GrownUpLock if forGrownUps is shown; No just ends the question. The cloud work
 * runs in async methods that look up LeaderboardUI.Open again after their await, since the page
 * may have closed meanwhile.
 */
using Lumenwise.Game.Accounts;
using Lumenwise.Game.Accounts.GrownUps;
using Lumenwise.Game.Media;
using Lumenwise.Game.Sync.Tribes;

namespace Lumenwise.Game.Interface.Tribes;

/// <summary>A new tribe gets a name of two words. An old one can go, after a question, and so can a member. Only a grown-up lets another family see a child: he asks it in, or joins its tribe. So only he takes it out.</summary>
public sealed class TribesSettingsPanel : Component
{
    /// <summary>
    /// With nine tribes a tenth can still be made; with ten, Create refuses.
    /// </summary>
    private const int MostTribes = 10;
    private const string CURRENT_TRIBE_NAME_HEADER = "Current Tribe Name: ";

    public required Label currentTribeNameText;
    public required Image flag;
    public required DropDown firstTribeNameDropdown;
    public required DropDown secondTribeNameDropdown;
    public required Button createTribeButton;

    /// <summary>Holds the tribes that are there.</summary>
    public required GameObject tribeContentPanel;

    public required GameObject tribePanel;

    /// <summary>All that is there while nothing is asked.</summary>
    public required GameObject form;

    /// <summary>Takes the place of the form.</summary>
    public required GameObject tribeDeletionPanel;

    public required Image tribeDeletionFlag;
    public required Label tribeDeletionText;
    public required Button tribeDeletionPanelYesButton;
    public required Button tribeDeletionPanelNoButton;

    /// <summary>What is asked about a tribe, a member, and a letter.</summary>
    public required Label question;

    public required string deleteTribe;
    public required string takeOut;
    /// <summary>
    /// {0} is the address the letter came from, {1} the child's star name. Both places must stay in
    /// any new wording, or the grown-up isn't told who will see whom.
    /// </summary>
    public string joinTribe = "Join {0}? This tribe will see {1}: name, face, and how far the story is.";
    public string askIn = "Ask {0} in? This family will see {1}: name, face, and how far the story is. Please tell them: the letter lies in their game's book.";

    /// <summary>On the button that agrees: something goes, or begins.</summary>
    public required Art bin;

    public required Art tick;

    /// <summary>Tells that a child can't answer alone.</summary>
    public required GameObject forGrownUps;

    /// <summary>
    /// Set by Ask and run by Agree. No leaves it in place unrun, and the next Ask replaces it.
    /// </summary>
    private Action? agreed;
    private LeaderboardUIPanels asker;
    private string deed = "";
    /// <summary>
    /// The two chosen words with a space between, as "Red" and "Owls" give "Red Owls".
    /// SetCurrentTribeNameText must run after each change, because Create takes the name from here
    /// and not from the lists.
    /// </summary>
    private string tribeName = "";

    private static LeaderboardUI Page => LeaderboardUI.Instance;

    /// <summary>A row for each tribe.</summary>
    public void GenerateTribePanels()
    {
        tribeContentPanel.Fill(tribePanel, LeaderboardManager.TribeInfoList, (row, tribe) =>
        {
            row.Get<Label>()!.text = tribe.tribeName;
            row.Find("Flag")!.Get<Image>()!.art = LeaderboardManager.Instance.FlagOf(tribe.tribeName);
            // Set rather than added with +=, so that a row that is filled again has one handler,
            // for its present tribe.
            row.Find("DeleteTribe")!.Get<Button>()!.Clicked = () => OnTribePanelDeleteButtonClicked(tribe);
        });
    }

    public void SetCurrentTribeNameText()
    {
        tribeName = $"{firstTribeNameDropdown.Chosen?.text} {secondTribeNameDropdown.Chosen?.text}";
        (currentTribeNameText.text, flag.art) = ($"<size=60%>{CURRENT_TRIBE_NAME_HEADER}</size><br>{tribeName}", LeaderboardManager.Instance.FlagOf(tribeName));
    }

    /// <summary>Asks whether a member shall be taken out of his tribe. Two can have the same knight: the address tells who is who.</summary>
    internal void AskAbout(PlayerDetailedInfo player, string name)
    {
        // The member's own tribe, which needn't be the chosen one. If it is no longer listed, the
        // flag is looked up for an empty name.
        var tribe = LeaderboardManager.TribeInfoList.Find(known => known.tribeId == player.tribeId)?.tribeName ?? "";
        // The name is empty for somebody shown by address, or whose name the game couldn't have
        // written. Then the address becomes the heading; otherwise it stands on a second line
        // below the question.
        var (text, heading) = name.Length == 0 ? (takeOut, player.emailId) : ($"{takeOut}\n{player.emailId}", name);
        Ask(text, heading, tribe, bin, "Take out", isForGrownUps: true, () => TakeOut(player));
    }

    /// <summary>Asks whether another family may see the child.</summary>
    internal void AskToInvite(string mail, TribeInfo tribe, Action invite) => Ask(string.Format(askIn, mail, LeaderboardManager.StarProfileName), tribe.tribeName, tribe.tribeName, tick, "Ask in", isForGrownUps: true, invite);

    /// <summary>Asks whether the child may join: her name and her face go to another family.</summary>
    internal void AskToJoin(InviteInfo letter, Action join) => Ask(string.Format(joinTribe, letter.fromEmailId, LeaderboardManager.StarProfileName), letter.tribeName, letter.tribeName, tick, "Join", isForGrownUps: true, join);

    protected override void OnCreated()
    {
        var manager = LeaderboardManager.Instance;
        firstTribeNameDropdown.choices = [.. manager.firstTribeNameList.Select(word => new Choice { text = word })];
        secondTribeNameDropdown.choices = [.. manager.secondTribeNameList.Select(word => new Choice { text = word.word })];
        (firstTribeNameDropdown.Value, secondTribeNameDropdown.Value) = (Run.Random.Next(manager.firstTribeNameList.Count), Run.Random.Next(manager.secondTribeNameList.Count));
        // Attached after the random choice above, so that the first name isn't read aloud, but
        // later ones are.
        firstTribeNameDropdown.Changed += _ => TellName();
        secondTribeNameDropdown.Changed += _ => TellName();
        createTribeButton.Clicked += OnCreateTribeButtonClicked;
        tribeDeletionPanelYesButton.Clicked += OnTribeDeletionPanelYesButtonClicked;
        tribeDeletionPanelNoButton.Clicked += EndQuestion;
    }

    protected override void OnEnabled()
    {
        ShowQuestion(isOn: false);
        GenerateTribePanels();
        SetCurrentTribeNameText();
    }

    /// <summary>
    /// Form and question are switched together, so that one hides as the other appears.
    /// </summary>
    private void ShowQuestion(bool isOn) => (tribeDeletionPanel.Shown, form.Shown) = (isOn, !isOn);

    private void Ask(string text, string name, string tribe, Art sign, string deed, bool isForGrownUps, Action then)
    {
        // Must be read before the next line overwrites it: an invitation or a letter is asked
        // about from another panel, and EndQuestion goes back there.
        asker = Page.CurrentLeaderboardUIPanel;
        Page.CurrentLeaderboardUIPanel = LeaderboardUIPanels.MyTribesSettingsPanel;
        (question.text, tribeDeletionText.text, tribeDeletionFlag.art, this.deed, agreed) = (text, name, LeaderboardManager.Instance.FlagOf(tribe), deed, then);
        tribeDeletionPanelYesButton.Object.Get<Sign>()!.art = sign;
        // More than a sign: the Yes button reads this to decide whether the lock comes first.
        forGrownUps.Shown = isForGrownUps;
        // Stays last, because OnEnabled hides the question: if the switch above enables this
        // panel, an earlier call would be undone.
        ShowQuestion(isOn: true);
    }

    private void EndQuestion()
    {
        ShowQuestion(isOn: false);
        Page.CurrentLeaderboardUIPanel = asker;
    }

    private void TellName()
    {
        SetCurrentTribeNameText();
        TextToSpeechManager.Instance.ReadAloud(tribeName);
    }

    private void OnCreateTribeButtonClicked()
    {
        // Create sets Expected before it awaits, so a second tap on the same name does nothing. A
        // failure empties Expected, and the name can be tried again.
        if (Page.leaderboardPanel.Expected != tribeName) // it may be tapped twice
            Page.WhenTribesAreKnown(Create);
    }

    private async void Create()
    {
        var tribes = LeaderboardManager.TribeInfoList;
        // Checked when the tribes are known, not at the tap. The comparison is exact, and a taken
        // name is reported ahead of a reached limit.
        var isTaken = tribes.Exists(tribe => tribe.tribeName == tribeName);
        if (isTaken || tribes.Count >= MostTribes)
        {
            Page.Say(isTaken ? "Tribe name already exists" : "Tribes limit reached");
            return;
        }

        Page.Announce("Tribe creation in progress . . .");
        Page.leaderboardPanel.Expected = tribeName;
        var isCreated = await LeaderboardManager.CreateTribe(tribeName);
        if (LeaderboardUI.Open is not { } page)
            return;

        if (isCreated)
        {
            page.ShowMembersMeanwhile();
            page.AnnounceTribes();
            return;
        }

        page.leaderboardPanel.Expected = "";
        page.Say("Tribe creation failed");
        page.GoOn();
    }

    /// <summary>
    /// A tribe without friends can be deleted by the child alone; hasFriends brings in the
    /// grown-up. The id is kept rather than the row's position, which may have shifted by the time
    /// of the answer.
    /// </summary>
    private void OnTribePanelDeleteButtonClicked(TribeInfo tribe) =>
        Ask(deleteTribe, tribe.tribeName, tribe.tribeName, bin, "Delete", tribe.hasFriends, () => Page.WhenTribesAreKnown(() => Delete(tribe.tribeId)));

    private void OnTribeDeletionPanelYesButtonClicked()
    {
        // The lock is given heading, question and deed, so that the grown-up can read there what
        // he agrees to. Agree is handed over as the callback.
        if (forGrownUps.Shown)
            GrownUpLock.Open(FirebaseManager.Owner, $"{tribeDeletionText.text}\n{question.text}", deed, Agree);
        else
            Agree();
    }

    private void Agree()
    {
        // Comes before the action, so that going back to the asking panel can't override a panel
        // that the action opens.
        EndQuestion();
        agreed?.Invoke();
    }

    private static async void Delete(string tribeId)
    {
        Page.Announce("Tribe deletion in progress . . .");
        // The index is looked up at the last moment. It is -1 if the tribe has gone from the list,
        // so DeleteTribe has to cope with that.
        var isDeleted = await LeaderboardManager.DeleteTribe(LeaderboardManager.TribeInfoList.FindIndex(tribe => tribe.tribeId == tribeId)); // another device may be faster
        if (LeaderboardUI.Open is not { } page)
            return;

        if (isDeleted)
            page.ShowTribes();
        page.Say(isDeleted ? "Tribe deleted successfully" : "Tribe deletion failed");
        page.GoOn();
    }

    private static async void TakeOut(PlayerDetailedInfo player)
    {
        Page.Announce("Removing player from tribe in progress . . .");
        // Tribe and address together name the member, so no position in a list is needed here,
        // unlike in Delete.
        var isOut = await LeaderboardManager.RemovePlayerFromTribe(player.tribeId, player.emailId);
        if (LeaderboardUI.Open is not { } page)
            return;

        if (isOut)
            LeaderboardManager.GetTribesInfoList(); // his row goes with it
        page.Say(isOut ? "Player removed from tribe successfully" : "Removing player from tribe failed");
    }
}
