/*
 * Checks that records come back as they were written. One test turns a single record into text and
 * reads it again. The other builds a place from the pairs below, in which a thing has a component
 * and the part that remembers it; it changes members by reflection, leaves for another place,
 * returns and compares. A row gives both the values to set and the values to expect, so a new row
 * needs no other code.
 */
using System.Reflection;

namespace Lumenwise.Tests.Game;

public sealed class RecordTests
{
    // What each of them remembers, as the story may have changed it.
    private static readonly (string Component, string Remember, (string Member, object Value)[] Changes)[] pairs =
    [
        (""" "BoxCollider": {} """, "Remember2DCollider", [("Enabled", false)]),
        (""" "ActivityAnnouncer": { "exclamationObject": "effect/stars" } """, "RememberActivityAnnouncer", [("announceDistance", 7f)]),
        (""" "ActivityReadiness": { "activateTimer": 30 } """, "RememberActivityReadiness", [("currentActivityState", ActivityState.NotReady), ("activateBasedOfReadinessOnly", true)]),
        (""" "AnnounceDistance": {} """, "RememberAnnounceDistance", [("announceDistance", 4)]),
        (""" "EnergyDestination": { "resetTimer": 600 } """, "RememberEnergyDestination", [("oNState", true), ("oFFState", true), ("canCheckForTimer", true)]),
        (""" "EnergySource": {} """, "RememberEnergySource", [("reset", true), ("sendMessageToDuvuz", true), ("breakerOn", true)]),
        (""" "FeedStation": { "reactionObjectSpriteRenderer": "Guest" } """, "RememberFeedStation", [("collectibleAccepted", true), ("isHotspotEnabled", true)]),
        (""" "GoobBerryTree": { "berryParentObject": "Guest" } """, "RememberBerryTree", [("BerryCount", 2)]),
        (""" "LinearDialogueSystem": { "dialogueActionList": "startTalk", "dialogueDeliveryActionList": "sayLine", "dialogueCompletionActionList": "endTalk", "dialogueData": [ {}, {} ] } """,
            "RememberLinearDialogueSystem", [("ConversationDataIndex", 1)]),
        (""" "ObjectState": { "deviceTimer": true } """, "RememberObjectState", [("objectStatus", ObjectStatus.Dead)]),
        (""" "SimpleDeviceTimer": {} """, "RememberSimpleTimer", [("resetDateTime", new DateTime(2026, 12, 20, 10, 15, 30))]),
        (""" "SpellLearningTemplate": { "spellName": "The" } """, "RememberSpell",
            [("isSpellComplete", true), ("isSpellActivated", true), ("isDiscovered", true), ("activateBasedOnTimer", true), ("activateBasedOnActivityCount", true)]),
        (""" "SpellCaster": {} """, "RememberSpellCaster", [("spellCasterComplete", true), ("requirementFulfilled", true), ("introductionComplete", true), ("announceDistance", 7f)]),
        (""" "StoryDot": {} """, "RememberStoryDot", [("active", true), ("complete", true), ("activeDistance", 7f)]),
        (""" "TemplateManager_A": {} """, "RememberTemplateManager_A",
            [("isActivityStarted", true), ("isActivityCompleted", true), ("currentTime", 1f), ("increaseFactor", 2f), ("processStartTime", 3f), ("CurrentScale", 4f), ("activityDuration", 5f)]),
        (""" "TickleTree": {} """, "RememberTickleTree", [("activatedAnimation", true), ("treeReady", true)]),
        (""" "ActivityTimer": {} """, "RememberTimer", [("timersSet", true), ("initialSet", true)]),
        (""" "Crystal": {} """, "RememberWizardsTale", [("isWizardsTaleComplete", true), ("isWizardsTaleActivated", true)]),
    ];

    /// <summary>Each save sends the counts of all saved games: of 130 things few were done in each place.</summary>
    [Fact]
    public void Only_what_was_done_is_counted_in_writing()
    {
        // Of all the counts fixBed alone is set. The upper limit leaves no room for a list of
        // zeros, and a count that the text leaves out has to be read as 0.
        var text = Records.ToText(new SceneData { sceneName = "QEV_PlayerHome", fixBed = 2 });
        Assert.InRange(text.Length, 50, 120);
        Assert.Equal((2, 0), (Records.Read<SceneData>(text)!.fixBed, Records.Read<SceneData>(text)!.makeTea));
    }

    [Fact]
    public void Whatever_the_story_has_changed_is_so_again_when_the_player_comes_back()
    {
        // Name and id come from the row: index 5 gives Thing5 with id 105. The component is
        // written before its Remember part, as ForEach takes Components[0].
        var things = pairs.Select((pair, i) => $$"""{ "name": "Thing{{i}}", "id": {{i + 100}}, {{pair.Component}}, "{{pair.Remember}}": {} }""");
        // Guest stands beside the things because some rows name it, such as the one of
        // FeedStation. The basement is empty and is just the other place to go.
        using var run = Story.Start(("QEV_PlayerHome", $$"""{ "name": "Guest", "Picture": {} }, {{string.Join(",", things)}}"""), ("QEV_Basement", ""));
        ForEach((component, member, value) => Set(component, member, value));

        run.Open("QEV_Basement");
        run.Open("QEV_PlayerHome");

        // Type and member are compared along with the value, so that a failure tells which row
        // broke. The values are boxed, so a row must give the member's own type: a boxed 4 is not
        // equal to a boxed 4f.
        ForEach((component, member, value) => Assert.Equal((component.GetType().Name, member, value), (component.GetType().Name, member, Get(component, member))));

        void ForEach(Action<Component, string, object> act)
        {
            // The thing is looked up anew at every change, so after the return the values are read
            // from what stands in the place then, not from a component kept from before.
            for (var i = 0; i < pairs.Length; i++)
                foreach (var (member, value) in pairs[i].Changes)
                    act(run.Root.Find($"Thing{i}")!.Components[0], member, value);
        }
    }

    /// <summary>
    /// Single throws where the name fits no public member or more than one, so a misspelt name in a
    /// row ends the test.
    /// </summary>
    private static MemberInfo Find(Component component, string member) => component.GetType().GetMember(member).Single();

    /// <summary>
    /// Whatever is no field is taken for a property; the name of a method would fail in the cast.
    /// </summary>
    private static object? Get(Component component, string member) =>
        Find(component, member) is FieldInfo field ? field.GetValue(component) : ((PropertyInfo)Find(component, member)).GetValue(component);

    private static void Set(Component component, string member, object value)
    {
        if (Find(component, member) is FieldInfo field)
            field.SetValue(component, value);
        else
            ((PropertyInfo)Find(component, member)).SetValue(component, value);
    }
}
