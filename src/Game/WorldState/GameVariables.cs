/*
 * Gives names to the numbers under which the story's variables are kept, so that code can say a
 * name where content and saves hold a number. There is no behaviour here, only compile-time
 * constants, whose values are copied into the code that uses them. The numbers run from 0 to 69
 * with gaps, such as 5 and 15, so a number can't be told from its place in the list.
 */
namespace Lumenwise.Game.WorldState;

/// <summary>The story's variables by number. Content and old saves know them by these: a number is never given to another one.</summary>
public static class GameVariables
{
    public const int Energy = 0;
    public const int SpellIndex = 1;
    public const int IsAsleep = 2;
    public const int IsContainerOpen = 3;
    public const int WizardsTaleIndex = 4;
    public const int IsSpellInProgress = 6;

    /// <summary>While it is true, taps and pinches on the world are ignored.</summary>
    public const int IsInputSuppressed = 7;

    public const int PlayerName = 8;
    public const int WizardsTaleDataIndex = 9;
    /// <summary>
    /// The oven goes out by a moment and not by a countdown: AnnouncementManager compares the game
    /// time with Run.Story.HeatMeterStart plus heatMeterTimer. Lit at 1000 with the default 300, it
    /// goes out at the first check after 1300.
    /// </summary>
    public const int HeatMeterStart = 10;
    public const int PowerMeterStart = 11;
    public const int CurrentGoal = 12;
    public const int IsTaleInProgress = 13;
    public const int StoryCardId = 14;
    public const int ProfileSlot = 16;
    public const int IsProfileSwitched = 17;
    public const int CreatedProfile = 18;
    public const int IsGameInProgress = 19;
    public const int ProfileName = 20;
    public const int SceneAfterFeedback = 21;
    public const int IsItemInHand = 22;
    public const int ItemInHand = 23;
    public const int CompletedIntroductions = 24;
    public const int LockType = 33;
    public const int LockIndex = 34;
    public const int CurrentAdventure = 36;
    public const int HeatMeterOn = 37;
    public const int SecondHeatFlag = 38;
    public const int IsInPortraitGame = 39;
    public const int EmailAddress = 40;
    public const int CanSendEmail = 41;
    public const int Grade = 42;
    public const int IsPlayerHidden = 43;
    public const int PowerMeterOn = 45;
    public const int SpeakerEmote = 46;
    public const int IsSpeakerPlayer = 47;
    public const int LoadingScreenScene = 49;
    public const int LoadingScreenCharacter = 50;
    public const int MinigameScene = 52;
    public const int TextToRead = 53;
    public const int IsReadingTaught = 55;
    public const int TaskList = 59;
    public const int PerceivedLevel = 62;
    public const int IsIdleNoticeOff = 65;
    public const int IsEmailConfirmed = 66;
    public const int ProfileDataExists = 67;
    public const int SaveSlot = 68;
    public const int IsLoginCompleted = 69;
}
