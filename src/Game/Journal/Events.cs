/*
 * Lists the kinds of events, whose names match those of the state enums except for EventGenerator
 * and EventGifts. Nothing in the language ties a kind to its states, so a rename has to be made in
 * both places to keep the names alike. FirebaseManager takes the activity name as a string, and
 * doesn't check it against this list.
 */
namespace Lumenwise.Game.Journal;

/// <summary>The kinds of steps that are logged. Names are stored in the event log: they stay as they are, misspellings included.</summary>
public enum Events
{
    /// <summary>
    /// Numbers follow the order, from EventSpellActivity as 0. A kind put in between shifts all
    /// that come after it, though not their names.
    /// </summary>
    EventSpellActivity, EventWizardsTale, EventBoiler, EventGoalAnnounce, EventHallOfKnowledge, EventGenerator, EventLightMatchGetHeart,
    EventRurerid, EventSmitty, EventDuvuz, EventMapState, EventTemplateA, EventTemplateB, EventTemplateC, EventTemplateD, EventTemplateE,
    EventTemplateF, EventTemplateG, EventTemplateH, EventTemplateI, EventTemplateJ, EventLoggedInState, EventWakeUp, EventShockerSwordOrAxe,
    EventHeatMeter, EventProfileHandler, EventEnergyHandler, EventPlayerSleep, EventSpellCaster, EventCabinet, EventIntroduction, EventActivityCard,
    EventStorySpot, EventArcadeGame, EventTableOfAdventures, EventCharacterDialogue, EventFloretta, EventEmailHandler, EventLocks, EventBoloLeg,
    EventGifts, EventFeedback, EventBrokenArrow, EventClueNut, EventGoobBerry, EventGameNut, EventOods, EventOodHoles, EventGnome,
    EventKeyAvailability, EventTeaLeafTrees, EventWellEntrance, EventBrella, EventBoulder, EventGameState, EventFactFungi, EventGrandmaToffee,
    EventPipScene, EventStoneFountain, EventStoneFountainStones, EventGuardianTree, EventSpellArcade, EventFeedingStation, EventZavi,
    EventReachedSmittysYard, EventMetrics, EventComplexChat, EventMindsEye, EventStartGame, EventMapFeedback, EventClickerLock, EventDoor,
    EventAvatarBooth, EventForage, EventTree, EventGate, EventFirekeeperBabu, EventVillagers, EventCatapult, EventDeviceInfo,
    EventPipShuttersActivity, EventFishermanActivity, EventPreTestSpellRecognition, EventPrologue, EventPreTestComprehension, EventLanceInteraction,
    EventIGMSkyCogs, EventIGMHotRock, EventWindow, EventDuru, EventTaskList, EventToffee, EventWorkers, EventFisher, EventChild, EventForager,
    /// <summary>
    /// EventIGMOods stands apart from EventIGMSkyCogs and EventIGMHotRock; moving it up to them
    /// would renumber the kinds from EventWindow on.
    /// </summary>
    EventIGMOods, EventAdventureData,
}
