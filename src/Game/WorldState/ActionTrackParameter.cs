/*
 * Writes one entry to the Chronicle, made of a name, an id and a state. Act lets a linked object
 * supply name and id, Describe shapes them for the kind of event or gives null to log nothing, and
 * FieldOf names the field from which the state is read. Describe also overwrites activityName or
 * activityID for some kinds, so one run can change what the next one starts with.
 */
using Lumenwise.Game.Journal;
using Lumenwise.Game.WorldState.Counts;

namespace Lumenwise.Game.WorldState;

/// <summary>Logs a step of the story.</summary>
[Title("Event Tracker")]
public sealed partial class ActionTrackParameter : AdventureAction
{
    public Events eventType;
    public string activityName = "";
    public string activityID = "";
    /// <summary>
    /// Used for EventClueNut alone, where it replaces the linked object's name as id unless it is
    /// empty.
    /// </summary>
    public string eventName = "";

    /// <summary>The thing that it is about. It gives name and id, and they stay.</summary>
    [Parameter(nameof(parameterID), nameof(constantID))] public GameObject? linkedObject;
    public int parameterID = -1;
    [KnownNumber("object")] public int constantID;

    protected override void Act()
    {
        // Without an ActivityType the name set before is kept, but the id is still replaced.
        if (linkedObject.Exists())
            (activityName, activityID) = (
                linkedObject.Get<ActivityType>() is { } type ? $"{type.activityName}" : activityName,
                eventType == Events.EventClueNut && eventName.Length > 0 ? eventName : linkedObject.Name);
        // Null fails this pattern, so such kinds end here before any state is looked up.
        if (Describe() is not var (name, id))
            return;

        // The state field is found by its name at run time: EventTree reads eventTree. GetField
        // without flags finds public fields only, so renaming or hiding one still compiles but
        // throws here.
        Chronicle.Tell(name, id, $"{GetType().GetField(FieldOf(eventType))!.GetValue(this)}");
    }

    // Nearly all states stand in a field that is called like their kind.
    private static string FieldOf(Events kind) => kind switch
    {
        Events.EventSpellActivity => nameof(eventSpell),
        Events.EventGenerator => nameof(eventPowerGrid),
        Events.EventProfileHandler => nameof(eventTrackProfileState),
        Events.EventPipShuttersActivity => nameof(eventPipActivity),
        _ => $"event{$"{kind}"["Event".Length..]}",
    };

    /// <summary>Name and id in the log; none for kinds that are logged elsewhere.</summary>
    private (string Name, string Id)? Describe()
    {
        // A hotspot's label wins over activityID, even over the id that Act has just set from
        // eventName.
        var label = linkedObject?.Get<Hotspot>()?.label ?? activityID;
        // Cuts off the leading "Event": EventMapState becomes "MapState".
        var kind = $"{eventType}"["Event".Length..];
        switch (eventType)
        {
            case Events.EventGoalAnnounce or Events.EventTemplateF or Events.EventIntroduction or Events.EventArcadeGame or Events.EventTableOfAdventures
                or Events.EventGoobBerry or Events.EventOodHoles or Events.EventStoneFountain or Events.EventSpellArcade or Events.EventTree or Events.EventGate:
                return (Chronicle.Prefix + activityName, activityID);
            // Both fields are set anew in each run, so the id follows the current scene and
            // nothing typed in beforehand is logged.
            case Events.EventMapState:
                (activityName, activityID) = (kind, Run.Scenes.Current.Name);
                return (Chronicle.Prefix + activityName, activityID);
            case Events.EventLoggedInState:
                (activityName, activityID) = (kind, "CurrentLoginState");
                return (Chronicle.Prefix + activityName, activityID);
            // A newly created profile gives no entry; other profile states are logged with the
            // profile's name as id.
            case Events.EventProfileHandler:
                return eventTrackProfileState == EventProfileHandler.ProfileCreated ? null : (Chronicle.Prefix + kind, Run.Story.ProfileName);
            // These go without the prefix, and the label is kept as activityID for later runs.
            case Events.EventStorySpot or Events.EventClueNut or Events.EventFactFungi:
                activityID = label;
                return (activityName, activityID);
            case Events.EventCabinet:
                return (kind, "CurrentState");
            case Events.EventGameState:
                return (Chronicle.Prefix + kind, "CurrentGameState");
            case Events.EventMetrics or Events.EventStartGame or Events.EventMapFeedback:
                return (Chronicle.Prefix + kind, kind);
            case Events.EventMindsEye or Events.EventClickerLock or Events.EventForage or Events.EventAdventureData:
                return (kind, kind);
            // The name comes from the kind, so activityName has no effect here; only the id can be
            // set.
            case Events.EventPipShuttersActivity or Events.EventFishermanActivity or Events.EventPrologue or Events.EventLanceInteraction
                or Events.EventIGMSkyCogs or Events.EventIGMHotRock or Events.EventWindow or Events.EventToffee or Events.EventWorkers
                or Events.EventChild or Events.EventForager or Events.EventIGMOods:
                return (kind, activityID);
            case Events.EventPreTestSpellRecognition or Events.EventPreTestComprehension or Events.EventDuru or Events.EventTaskList or Events.EventFisher:
                return (Chronicle.Prefix + kind, activityID);
            case Events.EventEnergyHandler or Events.EventPlayerSleep or Events.EventSpellCaster or Events.EventEmailHandler or Events.EventLocks
                or Events.EventFeedback or Events.EventComplexChat or Events.EventDeviceInfo:
                return null;
            // Kinds not named above, such as EventGenerator, are logged with both fields as they
            // stand, without the prefix.
            default:
                return (activityName, activityID);
        }
    }
}
