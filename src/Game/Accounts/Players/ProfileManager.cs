using Lumenwise.Adventure.Screens;
using Lumenwise.Game.Accounts.GrownUps;
using Lumenwise.Game.Avatar;
using Lumenwise.Game.Journal;
using Lumenwise.Game.Media;
using Lumenwise.Game.Saves;

namespace Lumenwise.Game.Accounts.Players;

/// <summary>The title's host: it knows who plays, and begins the game. No letter needs to be read, and nobody has to wait for a network.</summary>
public sealed partial class ProfileManager : Component
{
    private const string Placeholder = "Profile 1";

    private static readonly PerRun<bool> hasChosen = new(); // and the title opens once more, for him

    public string androidRequirementText = "This game requires a minimum of 4GB RAM for optimal performance.";
    public string iosRequirementText = "This game requires an iOS device released in 2019 running iOS 11.0 for optimal performance.";

    /// <summary>Who plays. Hidden while there is nobody. A tap opens the list of all.</summary>
    public required Button currentProfile;

    public required Label currentProfileName;
    public required Image currentProfileImage;

    /// <summary>Reads his name, and what the main button says.</summary>
    public required TextToSpeechButton ear;

    /// <summary>His saved games. Hidden while he has none.</summary>
    public required Button savedGamesButton;

    /// <summary>Shows that the game is on its way into an account.</summary>
    public required GameObject splashScreen;

    /// <summary>Sends the first child of a new account to the wheels.</summary>
    public required GameObject playerProfileInstructionPanel;

    public required GameObject starProfileInfoPanel;
    public required InAppUpdatePanel inAppUpdatePanelReference;
    public required GameObject soundLevelPanel;

    /// <summary>A line of progress.</summary>
    public required GameObject responsePanel;

    public required Label responsePanelText;
    public required Label requirementText;

    public required Button startGameButton;
    public required Button playerProfileInstructionButton;
    public required Button requirementsButton;

    /// <summary>Seen only with the page for grown-ups.</summary>
    public required GameObject belowGrownUps;

    /// <summary>Around the door for grown-ups, when only they can put the account right.</summary>
    public required GameObject grownUpsGlow;

    public Button? starProfileInfoButton;

    /// <summary>Opens the list of all who play here.</summary>
    public required ActionList askWhoPlays;

    /// <summary>Opens the wheels.</summary>
    public required ActionList firstTimeProfileCreation;

    /// <summary>Goes on where the child was. What comes after it is for those who have nothing to go on with.</summary>
    public required ActionList startGameActionList;

    public required ActionList playIntroActionList;

    /// <summary>Both in one, for a child who has an account.</summary>
    public required ActionList startGameOnLoginCompleteActionList;

    /// <summary>Lets the introduction be skipped, where that can't always be done.</summary>
    public ActionList? enableSkipButton;

    private int firstTimeData;
    private bool isKnown; // he has just said that it is he
    private bool isAsked; // by "Play"
    private bool isClosed; // his game, for now
    private bool areStraysHome;

    /// <summary>0 if there was no profile yet when the title opened.</summary>
    public static int FirstTimeData => ProfileManager.Instance.firstTimeData;

    /// <summary>By the number that a profile keeps.</summary>
    public static List<Art> ProfileImages => ProfileManager.Instance.profileImages;

    public static GameObject FirstTimePanel => ProfileManager.Instance.playerProfileInstructionPanel;
    public static GameObject InAppUpdatePanel => InAppUpdatePanelReference.Object;
    public static InAppUpdatePanel InAppUpdatePanelReference => ProfileManager.Instance.inAppUpdatePanelReference;

    /// <summary>Whose game "Play" begins.</summary>
    public static string CurrentProfileName
    {
        get => Title is not { } title ? Run.Current.Story.ProfileName
            : title.currentProfileName.text is { } name and not Placeholder ? name
            : Children is [var first, ..] ? first.profileName
            : Placeholder;
        set
        {
            Title?.currentProfileName.text = value;
            Run.Current.Log.Write($"Current profile text updating... {value}");
        }
    }

    // None once the child plays: an account may still have something to say.
    private static ProfileManager? Title => Run.Current.Newest<ProfileManager>() is { IsDestroyed: false } title ? title : null;

    private static List<ProfileElementsData> Children => ProfileSystemManager.ProfileElementsDataProperty;

    // Whoever has played without one may have a game.
    private static bool IsNameless => Profiles.Instance.Options.label.Length == 0;

    private string Volumes => $"Music volume: {Run.Sound.MusicVolume} SFX volume: {Run.Sound.EffectsVolume} Speech volume: {Run.Sound.SpeechVolume}";

    public static void DisableSplashScreen() => Title?.splashScreen.Shown = false;

    /// <summary>Shows a line of progress on the title; an empty one hides it.</summary>
    public static void ToggleResponsePanel(string text)
    {
        Title?.responsePanelText.text = text;
        Title?.responsePanel.Shown = text.Length > 0;
    }

    /// <summary>The device was wiped: it begins with a new child.</summary>
    public static void ResetToFreshGame()
    {
        DisableSplashScreen();
        ToggleResponsePanel("");
        Title?.ShowWhoPlays();
        Title?.requirementsButton.Object.Shown = true;
    }

    /// <summary>A known account is signed in again. Who plays, and when the game begins, is for the child to say.</summary>
    public static void PlayIntroduction()
    {
        var isCompleted = Run.Current.Preferences.GetInt("IntroCompletedValue") == 1;
        Run.Current.Log.Write($"Playing intro... {isCompleted}");
        if (isCompleted)
            Title?.enableSkipButton?.Play();
    }

    /// <summary>The place of the one who plays in the list of profiles; -1 if he isn't there.</summary>
    public static int GetCurrentProfileId() => ProfileSystemManager.GetProfileID(CurrentProfileName);

    /// <summary>A new child goes to the wheels first. Whoever may be another one says who he is: or he would play on in his sister's game, and nothing brings hers back.</summary>
    [Callable]
    public void OnStartGameButtonClicked()
    {
        if (ActionRunner.Instance.IsBlocked)
            return;

        if (IsNameless)
            firstTimeProfileCreation.Play();
        else if (isAsked = !isKnown && Handover.MayBeAnother)
            askWhoPlays.Play();
        else
            BeginGame();
    }

    /// <summary>Somebody on the list has said that it is he. If "Play" has asked him his game begins; but if that can't be opened now, he hears it first.</summary>
    [Callable]
    public void GoOnWith(int profile)
    {
        var isHere = profile == Profiles.Instance.Active; // or an account has just brought other children
        if (isHere && isAsked && !SaveSystem.Instance.IsClosed)
        {
            BeginGame();
            return;
        }

        hasChosen.Value = isHere;
        Run.Scenes.Open(Run.Scenes.Current.Name);
    }

    private void BeginGame()
    {
        PersistentEngineManager.ClearCacheData();
        if (Chronicle.Platform == "IPhonePlayer")
            soundLevelPanel.Shown = true;
        else
            StartGame();
    }

    [Callable]
    public void StartGame()
    {
        BeginAgain(); // if he has a game, that comes next
        if (Run.Preferences.GetInt("IsUserLoggedIn") == 1)
        {
            Run.Log.Write("Running on login complete actionlist");
            Run.Story.ProfileDataExists = PersistentEngineManager.IsAnyProfileDataExist;
            startGameOnLoginCompleteActionList.Play();
            return;
        }

        startGameActionList.Play();
        if (Run.Preferences.GetInt("IntroCompletedValue") == 1)
        {
            Run.Log.Write("intro skip button enabled - True");
            enableSkipButton?.Play();
        }

        playIntroActionList.Play();
        Run.Log.Write($"{Volumes} On start");
    }

    [Callable]
    public void OnRequirementButtonClicked()
    {
        Run.Story.TextToRead = "Now Let's set the players profile";
        requirementsButton.Object.Shown = false;
        OnStartGameButtonClicked();
    }

    [Callable]
    public void OnStarProfileInfoButtonClicked() => starProfileInfoPanel.Shown = true;

    protected override void OnEnabled()
    {
        soundLevelPanel.Shown = requirementsButton.Object.Shown = starProfileInfoPanel.Shown = false;
        isClosed = SaveSystem.Instance.IsClosed;
        (isKnown, hasChosen.Value) = (hasChosen.Value, false);
        StrayGames.FindOwners();
        FillWheels();
        ShowWhoPlays();
        Run.Log.Write($"Current profile name in profile manager - {CurrentProfileName}");
        Compose();

        startGameButton.Clicked = OnStartGameButtonClicked;
        currentProfile.Clicked = () => isAsked = false;
        requirementsButton.Clicked = OnRequirementButtonClicked;
        starProfileInfoButton?.Clicked = OnStarProfileInfoButtonClicked;
        playerProfileInstructionButton.Clicked = () =>
        {
            SetTextToSpeechText();
            playerProfileInstructionPanel.Shown = false;
            firstTimeProfileCreation.Play();
        };
        ShowFirstPanel();
        ToggleResponsePanel("");
        Listen();
        Run.Log.Write($"{Volumes} Profiles on enable");
    }

    protected override void OnDisabled()
    {
        AvatarManager.OnAvatarChanged -= ShowFace;
        Run.Newest<ProfilesMenu>()?.Object.Shown = false; // a quick finger may have opened one after "Play"
        Run.Newest<SlotsMenu>()?.Object.Shown = false;
        if (Run.Newest<FirebaseManager>() is not { } account)
            return;

        account.Told -= ShowProgress;
        account.Settled -= DisableSplashScreen;
        account.VersionCompared -= ToggleUpdatePanel;
    }

    protected override void OnFrame()
    {
        if (!areStraysHome && !Run.Disk.IsBusy)
            BringStraysHome();
        currentProfileImage.art = profileImages.ElementAtOrDefault(ProfileSystemManager.GetProfileIconIndexByProfileName(CurrentProfileName));
        belowGrownUps.Shown = Run.Newest<OptionsUI>() is { IsInFront: true };
        grownUpsGlow.Shown = Run.Newest<FirebaseManager>() is { IsGrownUpWanted: true };
    }

    // Before anybody can tap "Play".
    private void BringStraysHome()
    {
        areStraysHome = true;
        StrayGames.TakeIn();
        ShowWhoPlays();
        if (isClosed)
            SaveSystem.Instance.notOpened?.Play();
    }

    private void Listen()
    {
        if (Run.Newest<FirebaseManager>() is not { } account)
            return;

        account.Told += ShowProgress;
        account.Settled += DisableSplashScreen;
        account.VersionCompared += ToggleUpdatePanel;
        if (account.IsSettled)
            DisableSplashScreen();
    }

    private void ShowProgress(string text)
    {
        splashScreen.Shown = text.Length > 0;
        ToggleResponsePanel(Run.Newest<UserAuthenticationPanel>() is { Object.IsActive: true } ? "" : text); // the form tells it itself
    }

    private void ToggleUpdatePanel(bool isNewer) => InAppUpdatePanel.Shown = isNewer;

    private void ShowWhoPlays()
    {
        Run.Story.ProfileName = Profiles.Instance.Options.label;
        currentProfileName.text = IsNameless ? Placeholder : Run.Story.ProfileName;
        currentProfile.Object.Shown = !IsNameless;
        ear.text = ProfileButton.Spoken($"{Run.Story.ProfileName} {startGameButton.Object.Get<Label>()!.text}".Trim());
        savedGamesButton.Object.Shown = !IsNameless && (isKnown || !Handover.MayBeAnother) && SaveSystem.Instance.HasSave(0); // they lead into his game, too
    }

    private void ShowFirstPanel()
    {
        firstTimeData = Run.Preferences.GetInt("IsFirstTime");
        Run.Log.Write($"First Time Data is{firstTimeData}");
        if (Run.Preferences.GetInt("IsUserRegistered") != 0 || Run.Preferences.GetInt("IsUserLoggedIn") != 0)
        {
            Run.Story.EmailAddress = Run.Preferences.GetText("EmailAddress");
            playerProfileInstructionPanel.Shown = firstTimeData == 0;
            Run.Log.Write("User registered and logged in successfully");
            return;
        }

        Run.Log.Write("Need to user login");
        playerProfileInstructionPanel.Shown = splashScreen.Shown = false;
        if (firstTimeData != 0)
        {
            Run.Log.Write("Need to user login for cloud sync");
            return;
        }

        requirementText.text = Chronicle.Platform == "IPhonePlayer" ? iosRequirementText : androidRequirementText;
        requirementsButton.Object.Shown = true;
        Run.Log.Write("Need to user login for first time");
    }
}
