using Lumenwise.Game.Avatar;
using Lumenwise.Game.Journal;
using Lumenwise.Game.Media;
using Lumenwise.Game.Saves;

namespace Lumenwise.Game.Accounts.Players;

// A new child: a picture, a name from three wheels, and a face if he likes.
public sealed partial class ProfileManager
{
    private const int MostTries = 200;
    private const string BeginningKey = "AC_Beginning_"; // and the number of the profile

    public required Wheel imageDropdown;
    public required Wheel wordDropdown;
    public required Wheel colorDropdown;
    public required Wheel fruitNameDropdown;
    public required DropDown currentGradeDropdown;
    public required DropDown perceivedLevelDropdown;

    /// <summary>What the form asks. It is said, too.</summary>
    public required Label question;

    /// <summary>Leads before the mirror.</summary>
    public required Button faceButton;

    public required AvatarPortrait face;
    public required Label newProfileNameText;

    /// <summary>Reads the name.</summary>
    public required TextToSpeechButton nameEar;

    public required Button createProfileButton;

    /// <summary>Says what is wrong with a name; on the warning panel.</summary>
    public required Label consoleMessage;

    public required Button warningPanelCloseButton;

    public List<string> gradeLevelDropdownList = [];
    public List<Art> profileImages = [];

    // Both make a profile of the name in variable 18, and begin its game.
    public required ActionList createNewProfile;
    public required ActionList createFirstTimeProfile;

    private ProfileElementsData profileData_current = new();
    private AvatarData? faceBefore;
    private string offered = ""; // who would come if nobody chose anything
    private Voice? voice;

    private GameObject WarningPanel => warningPanelCloseButton.Object.Parent!;

    /// <summary>The form opens: on a name that nobody here has, and with the face that everybody begins with.</summary>
    public void BeginProfile()
    {
        faceBefore = AvatarManager.AvatarData[0].Copy();
        AvatarManager.SetDefaultAvatarData();
        Run.Story.Grade = Run.Story.PerceivedLevel = ""; // those of the one before
        currentGradeDropdown.value = perceivedLevelDropdown.value = 0;
        faceButton.Object.Shown = !IsNameless || !SaveSystem.Instance.HasSave(0); // who has played without a name has a face

        var free = Enumerable.Range(0, profileImages.Count).Except(Children.ConvertAll(child => child.profileIconIndex)).ToList();
        imageDropdown.value = free.Count > 0 ? Run.Random.Pick(free) : Run.Random.Next(profileImages.Count);
        for (var tries = 0; tries < MostTries && (tries == 0 || IsTaken(profileData_current.profileName)); tries++)
        {
            foreach (var wheel in new[] { wordDropdown, colorDropdown, fruitNameDropdown })
                wheel.value = Run.Random.Next(wheel.choices.Count);
            Compose();
        }

        offered = Describe();
        Say(question.text!);
    }

    /// <summary>Nobody new comes after all.</summary>
    public void GiveUpProfile()
    {
        if (faceBefore is not null)
            AvatarManager.Wear(faceBefore);
        faceBefore = null;
    }

    [Callable]
    public void CreateNewProfile()
    {
        if (ActionRunner.Instance.IsBlocked) // tapped twice: his game begins already
            return;

        var made = new ProfileElementsData { profileName = profileData_current.profileName, profileIconIndex = profileData_current.profileIconIndex };
        Run.Log.Write($"Current Profile Name is {made.profileName}");
        Run.Log.Write($"Current Profile Icon is {made.profileIconIndex}");
        if (IsTaken(made.profileName))
        {
            consoleMessage.text = "Profile Name or Icon Exists";
            WarningPanel.Shown = true;
            return;
        }

        ToggleResponsePanel("Creating new profile . . .");
        faceBefore = null;
        var isFirst = Run.Preferences.GetInt("IsFirstTime") == 0;
        var (grade, level, chosenFace) = (Run.Story.Grade, Run.Story.PerceivedLevel, AvatarManager.AvatarData[0].Copy());
        if (IsNameless)
            ProfileSystemManager.NameNobody(made.profileName);
        else if (SaveSystem.Instance.HasSave(0) && Describe() == offered) // perhaps a finger has only slipped
            ProfileSystemManager.ExpectNewcomer(made.profileName);
        Children.Add(made);
        consoleMessage.text = "";
        Run.Story.CreatedProfile = Run.Story.ProfileName = made.profileName;
        FirebaseManager.SetFirebaseData($"{FirebaseManager.Prefix}ProfileHandler", made.profileName, $"{EventProfileHandler.ProfileCreated}", "None", "None", EventTypes.Activity);
        (isFirst ? createFirstTimeProfile : createNewProfile).Play();
        if (isFirst)
        {
            Run.Preferences.Set("IsFirstTime", 1);
            FirebaseManager.SetDeviceSpecificationData();
        }

        // Another child has taken all of the one before him out of the memory, and these with it.
        (Run.Story.CreatedProfile, Run.Story.Grade, Run.Story.PerceivedLevel) = (made.profileName, grade, level);
        AvatarManager.Wear(chosenFace);
        KeepGrades(grade, level);
        Run.Preferences.Set(BeginningKey + Profiles.Instance.Active, Records.ToText(new Beginning { face = chosenFace, currentGrade = grade, perceivedLevel = level }));
        CurrentProfileName = made.profileName;
        PersistentEngineManager.SaveProfilesData(false);
    }

    [Callable]
    public void SetTextToSpeechText() => Run.Story.TextToRead = profileData_current.profileName;

    private string Describe() => $"{Records.ToText(profileData_current)} {Records.ToText(AvatarManager.AvatarData[0])} {Run.Story.Grade} {Run.Story.PerceivedLevel}";

    private static bool IsTaken(string name) => Children.Exists(child => child.profileName == name);

    private static List<Choice> Choices(List<string> words, List<Art> pictures) =>
        [.. words.Select((word, i) => new Choice { text = word, picture = pictures.ElementAtOrDefault(i) })];

    private void FillWheels()
    {
        var words = KnightNames.Instance;
        wordDropdown.choices = Choices(words.option1, words.option1Images);
        colorDropdown.choices = Choices(words.option2, words.option2Images);
        fruitNameDropdown.choices = Choices(words.option3, words.option3Images);
        imageDropdown.choices = profileImages.ConvertAll(picture => new Choice { picture = picture });
        imageDropdown.Changed = _ => Compose();
        foreach (var wheel in new[] { wordDropdown, colorDropdown, fruitNameDropdown })
            wheel.Changed = _ =>
            {
                Compose();
                Say(wheel.Chosen!.text);
            };
        currentGradeDropdown.choices = Choices(gradeLevelDropdownList, []);
        perceivedLevelDropdown.choices = Choices(gradeLevelDropdownList, []);
        currentGradeDropdown.Changed = grade => Say(Run.Story.Grade = gradeLevelDropdownList[grade]);
        perceivedLevelDropdown.Changed = grade => Say(Run.Story.PerceivedLevel = gradeLevelDropdownList[grade]);
        createProfileButton.Clicked = CreateNewProfile;
        warningPanelCloseButton.Clicked = () => WarningPanel.Shown = false;
        AvatarManager.OnAvatarChanged += ShowFace;
    }

    private void Compose()
    {
        List<string> words = [.. new[] { wordDropdown, colorDropdown, fruitNameDropdown }.Select(wheel => wheel.Chosen?.text ?? "")];
        consoleMessage.text = "";
        newProfileNameText.text = string.Join(' ', words);
        profileData_current = new ProfileElementsData { profileName = newProfileNameText.text, profileIconIndex = imageDropdown.Value };
        SetTextToSpeechText();
        nameEar.text = ProfileButton.Spoken(newProfileNameText.text);
        Run.Log.Write($"New Profile Name Text {newProfileNameText.text}");
        Run.Log.Write($"New Image dropdown value:{imageDropdown.Value}");
    }

    private void ShowFace() => face.Draw(AvatarManager.AvatarData[0]);

    internal void Say(string word)
    {
        voice?.Stop();
        voice = Run.Sound.Play(Run.Content.FindLine(word), SoundKind.Speech);
    }

    // Whoever stopped before his first save begins once more: with the face and the grades that were chosen for him.
    private void BeginAgain()
    {
        Run.Story.CreatedProfile = Run.Story.ProfileName;
        if (Records.Read<Beginning>(Run.Preferences.GetText(BeginningKey + Profiles.Instance.Active)) is not { } chosen)
            return;

        AvatarManager.Wear(chosen.face);
        (Run.Story.Grade, Run.Story.PerceivedLevel) = (chosen.currentGrade, chosen.perceivedLevel);
    }

    // A game that was played without a name is loaded next, and knows of no grade.
    private void KeepGrades(string grade, string level)
    {
        var (run, saves) = (Run, SaveSystem.Instance);
        if (grade.Length + level.Length > 0 && saves.HasSave(0))
            saves.Restored += Keep;

        void Keep(int slot, SlotContent content)
        {
            saves.Restored -= Keep;
            if (grade.Length > 0)
                run.Story.Grade = grade;
            if (level.Length > 0)
                run.Story.PerceivedLevel = level;
        }
    }

    /// <summary>What a child begins with. Stored.</summary>
    private sealed class Beginning
    {
        public AvatarData face = new();
        public string currentGrade = "";
        public string perceivedLevel = "";
    }
}
