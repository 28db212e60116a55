/*
 * Gives the words for how far a step in the game has come, grouped in enums by kind of event.
 * FirebaseManager.SetFirebaseData takes the state as a string, not as one of these types, so a
 * value has to be turned into its name first: $"{EventGate.Clicked}" gives "Clicked". The compiler
 * therefore can't check that a state belongs to the kind it is logged with. Many names recur, so a
 * state says little without the activity name beside it. Renaming a member changes the logged
 * text, while reordering changes its number.
 */
namespace Lumenwise.Game.Journal;

// The states of each kind of event, sent by name: they stay as they are, misspellings included.

public enum EventSpellActivity
{
    Initialized, DiscoveryDone, SpellDiscovered, IntroductionComplete, ExplanationComplete, ExampleComplete, GameStarted, CorrectAnswer,
    IncorrectAnswer, DivivScreen, WordsOfEncouragement, Reaffirmation, SealOfApproval, Aborted, SpellAwakened,
}

/// <summary>
/// CorrectAnswer, IncorrectAnswer and Aborted are in EventSpellActivity too, under other numbers:
/// CorrectAnswer is 7 there and 8 here. The names can be compared across the two enums, the numbers
/// can't.
/// </summary>
public enum EventWizardsTale
{
    Clicked, RequirementMissing, Completed, Aborted, RewardConsumed, Glossary, PageFlipped, QuizStart, CorrectAnswer, IncorrectAnswer,
}

public enum EventBoiler { Initialized, NegativeResponse, ActivityCompleted }

public enum EventGoalAnnounce { Initialized, NegativeResponse, PositiveResponse }

public enum EventHallOfKnowledge { CardClicked }

/// <summary>
/// Events has no member of this name, so code that looks for the states of a kind by its name
/// doesn't get here.
/// </summary>
public enum EventPowerGrid { Clicked, NegativeResponse, ActivityCompleted }

public enum EventLightMatchGetHeart { Initialized, PositiveResponse, NegativeResponse, Aborted }

public enum EventRurerid { Chat1WithRurerid, Chat2WithRurerid, Chat3WithRurerid, SternChat }

public enum EventSmitty { AngryRant1, AngryRant2, AngryRant3, FixMarshGate }

public enum EventDuvuz { SceneStart, FinishChat, FixedCart, SceneComplete }

public enum EventMapState { EnterMap, ExitMap }

public enum EventTemplateA { Clicked, RequirementMissing, ActivityStarted, ActivityCompleted, RewardConsumed }

public enum EventTemplateB { Clicked, NegativeResponse, ActivityCompleted, ObjectSpawned }

public enum EventTemplateC { Clicked, ActivityCompleted, ObjectSpawned }

public enum EventTemplateD { Clicked, NegativeResponse, PositiveResponse, GoodRewardConsumed, BadRewardConsumed }

public enum EventTemplateE { Clicked, RequirementMissing, ActivityStarted, ActivityCompleted, RewardConsumed }

/// <summary>
/// ShockRecieved here and ShockReceived in EventShockerSwordOrAxe are two different texts in a log.
/// A search for one misses the other.
/// </summary>
public enum EventTemplateF { Clicked, ShockRecieved }

public enum EventTemplateG
{
    Clicked, RequirementMissing, RequirementPresent, TargetNegative, TargetConsumedRequirement, NegativeResponse, PositiveResponse, ObjectSpawned,
}

public enum EventTemplateH { Clicked, NegativeResponse, PositiveResponse, ObjectSpawned }

public enum EventTemplateI { Clicked, RewardConsumed }

/// <summary>
/// An enum may be empty. With no name to print, its default value turns into the text "0".
/// </summary>
public enum EventTemplateJ;

public enum EventLoggedInState { LoggedIn, LoggedOut }

public enum EventWakeUp { Initialized, Completed }

public enum EventShockerSwordOrAxe { Initialized, ShockReceived }

public enum EventHeatMeter { HeatMeterOn, HeatMeterOff }

public enum EventProfileHandler { ProfileCreated, ProfileSwitched, ProfileDeleted }

public enum EventEnergyHandler { EnergyGain, EnergyLoss }

public enum EventPlayerSleep { Inactive, Sleeping }

public enum EventSpellCaster { Started, CorrectAnswer, IncorrectAnswer, PrematureExit, TimeOfResponse }

public enum EventCabinet { Opened, Closed, ItemSelected }

public enum EventIntroduction { SkippedIntro }

public enum EventActivityCard { SlideStarted, SlideEnded }

public enum EventStorySpot { Active, Inactive, SlideStarted, SlideEnded }

public enum EventArcadeGame { Initialized, SpellSuccess, SpellFail, Hit, Death, Victory, LevelStart, Level1To10Complete, Completed }

public enum EventTableOfAdventures { AdventureButton, ContinueAdventure }

public enum EventCharacterDialogue { DialogueStarted, DialogueEnded }

public enum EventFloretta { Conversation1, Conversation2, HandOffToFloretta }

public enum EventEmailHandler { EmailInitialized, EmailSent, EmailVerified }

public enum EventLocks { PanelAppeared, CorrectAnswer, IncorrectAnswer, ResetButton, Completed }

public enum EventBoloLeg { Initialized, PositiveResponse, NegativeResponse, Complete }

/// <summary>
/// Another enum whose name is not among the members of Events.
/// </summary>
public enum EventCollectibles { PickedUp, InHand, InBackpack, DroppedInTreasure, SnappedInTreasureRoom }

/// <summary>
/// Runs from worst to best, so the number can serve as a rank: ExtremelyDissatisfied is 0, Neutral
/// 2, ExtremelySatisfied 4. Sorted by name the rank is lost, so keep this order.
/// </summary>
public enum EventFeedback { ExtremelyDissatisfied, Dissatisfied, Neutral, Satisfied, ExtremelySatisfied }

public enum EventBrokenArrow { Appeared, Collected }

public enum EventClueNut { Appeared, CollectableSpawned }

public enum EventGoobBerry { Clicked, AteWrong, AteRight }

public enum EventGameNut { Clicked, KeyMissing, KeyPresent, GameStart, GameEnd, GameAbort }

public enum EventOods { Initialized, Response, Completed }

public enum EventOodHoles { Initialized }

public enum EventGnome { Initialized, Completed }

public enum EventKeyAvailability { Initialized, NegativeResponse, PositiveResponse }

public enum EventTeaLeafTrees { Clicked, InHand, InBackpack }

public enum EventWellEntrance { Clicked }

public enum EventBrella { Activated, HeartCollected }

public enum EventBoulder { Touched }

public enum EventGameState { EnterGame, ExitGame }

public enum EventFactFungi { PanelAppeared, LockFail, LockSuccess, LockOpen, StoryCardAppeared, Completed }

public enum EventGrandmaToffee { Initialized, Chat1withToffee }

public enum EventPipScene { Initialized, SpellCaster, Complete }

public enum EventStoneFountain { Initialized, NegativeResponse, PositiveResponse }

public enum EventStoneFountainStones { PickedUp }

public enum EventGuardianTree { Initialized, Completed }

/// <summary>
/// Initalized here, Intitalized in EventTaskList and Initialized elsewhere are three texts.
/// Enum.Parse or a filter for one of them doesn't find the others.
/// </summary>
public enum EventSpellArcade { Initalized, LevelCompleted, AllLevelsCompleted }

public enum EventFeedingStation { Initialized, Reaction, Encounter, LoopCompleted, Tagged }

public enum EventZavi { Initialized, Completed }

public enum EventReachedSmittysYard { Initialized }

public enum EventMetrics { Metrics }

public enum EventComplexChat { Initialized, CorrectAnswer, IncorrectAnswer, Page, Completed }

public enum EventMindsEye { Yes, No }

public enum EventStartGame { NewAdventure, ContinueGame }

/// <summary>
/// These members name what is rated, not how well it did: the rating itself can't be read from the
/// state.
/// </summary>
public enum EventMapFeedback { LevelOfFun, CharacterRating, CharacterVoiceRating, ActivitiesRating, StoryRating }

public enum EventClickerLock { Initialized, CorrectAnswer, IncorrectAnswer, Completed }

public enum EventDoor { Opened }

public enum EventAvatarBooth { Opened, Exited }

public enum EventForage { Initialized, ItemClicked, Swipes, Exited }

public enum EventTree { Initialized, Completed }

public enum EventGate { Clicked }

public enum EventFirekeeperBabu { Initialized, PositiveResponse, NegativeResponse, Complete }

public enum EventVillagers { Initialized }

/// <summary>
/// Initialized takes 0, so Task1Complete to Task5Complete have the numbers 1 to 5. A member put in
/// before them would break that match.
/// </summary>
public enum EventCatapult { Initialized, Task1Complete, Task2Complete, Task3Complete, Task4Complete, Task5Complete, CatapultComplete }

/// <summary>
/// FirebaseManager.SetDeviceSpecificationData doesn't draw on these names: it writes its own texts,
/// such as "DeviceModel" and "OperatingSystem", as the activity's id, with "DeviceInfoReceived" as
/// the state. A change here leaves its records as they are.
/// </summary>
public enum EventDeviceInfo { DeviceName, RAM, Storage, Processor }

/// <summary>
/// Complete here and Completed in EventPrologue are different texts, so a count of what was
/// finished has to ask for both.
/// </summary>
public enum EventPipShuttersActivity { Start, Complete }

public enum EventFishermanActivity { Start, Complete }

public enum EventPreTestSpellRecognition { Completed }

public enum EventPrologue { Completed }

public enum EventPreTestComprehension { Completed }

public enum EventLanceInteraction { Initialized }

public enum EventIGMSkyCogs { Opened, Exited, NegativeResponse, Completed, CollectiblePickUp }

public enum EventIGMHotRock { Opened, Exited, NegativeResponse, Completed, CollectiblePickUp }

public enum EventIGMOods { Opened, Exited, NegativeResponse, Completed, CollectiblePickUp }

public enum EventWindow { Completed }

public enum EventDuru { Initialized }

public enum EventTaskList { Intitalized }

public enum EventToffee { Clicked, Completed }

public enum EventWorkers { Clicked, Completed }

public enum EventFisher { Clicked, Completed }

public enum EventChild { Clicked, Completed }

public enum EventForager { Clicked }

/// <summary>
/// The members are names of adventures rather than steps, so the state tells which adventure is
/// meant, not how far it has come.
/// </summary>
public enum EventAdventureData
{
    KnightsCottage, Intruder, FindArcher, DuvuzAndTorto, RureridUnderAttack, FernhollowSecret, AmazingGardenaMajor, GuardianTrees, PapaZaviIntro,
    TroubleInMarshes, RoadToSmittysYard, GolemForest, SmittysYard, MarshFiesta,
}

/// <summary>
/// From here down, none of the enums has a member of its name in Events.
/// </summary>
public enum EventMinigameStates { Start, End }

public enum EventBadgeReward { Initialized, Collected, Completed }

public enum EventDataDeletion { DataDeleteRequested }

public enum EventCloudSync { Synchronizing, Synchronized }

public enum EventCloudSyncSave { Initialized, SaveInProgress, Completed }
