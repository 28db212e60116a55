/*
 * Checks the things in a place: their looks, their animations and the way out. The place Kitchen
 * has one Lamp that carries all the components under test, and files holds the animation states
 * and lists they refer to. The tests call the Lamp's methods by path, let time pass and read the
 * state of its Guise or Animator.
 */
namespace Lumenwise.Tests.Adventure;

public sealed class ThingTests
{
    /// <summary>
    /// The Guise chooses between lamp-on and lamp-off. The Moth is a child too but belongs to
    /// neither look, so it has to stay visible.
    /// </summary>
    private const string Kitchen = """
        {
          "name": "Test", "SceneSettings": { "number": 7, "run": "greet" },
          "children": [
            { "template": "adventure", "lives": "Run" },
            { "name": "Knight", "lives": "Run", "Player": {} },
            {
              "name": "Lamp", "id": 1, "Guise": { "startsAs": "off" }, "RememberGuise": {}, "Animator": { "animations": "lamp", "startsWith": "sway" }, "Lively": { "state": "hop" },
              "Way": { "leadsTo": "Garden", "travel": "travel" },
              "children": [ { "name": "lamp-on" }, { "name": "lamp-off" }, { "name": "Moth" } ]
            }
          ]
        }
        """;

    /// <summary>
    /// "hop" takes one second and ends, while "sway" loops. The list "travel" gets its scene and
    /// its marker as two text parameters, and "greet" is run by the place itself.
    /// </summary>
    private static readonly (string, string)[] files =
    [
        ("animations/lamp", """{ "states": [ { "name": "still" }, { "name": "hop", "seconds": 1 }, { "name": "sway", "seconds": 3, "loops": true } ] }"""),
        ("lists/greet", """{ "name": "greet", "ActionList": { "actions": [ { "ActionSay": { "text": "Here I am." } } ] } }"""),
        ("lists/travel", """
            { "name": "travel", "ActionList": {
              "parameters": [ { "TextVariable": {} }, { "TextVariable": {} } ],
              "actions": [ { "ActionChangeScene": { "sceneParameterID": 0, "arriveAtParameterID": 1 } } ] } }
            """),
    ];

    [Fact]
    public void A_thing_looks_as_it_was_left_and_the_place_greets_each_time()
    {
        using var run = Village.StartAt(Kitchen, files);
        Assert.Equal(("off", "Here I am."), (run.Get<Guise>("Lamp").Now, run.Heard()));

        run.Call("Lamp.Guise.Become", "on");
        // There is no child lamp-green, so the Lamp keeps the look it had, "on".
        run.Call("Lamp.Guise.Become", "green");
        run.Call("Lamp.Way.Go");
        run.Advance(0.1);
        Assert.Equal("Garden", run.Scenes.Current.Name);

        run.Open("Test");
        Assert.Equal(("on", true), (run.Get<Guise>("Lamp").Now, run.Root.Find("Moth")!.Shown));
        Assert.Equal("Here I am.", run.Heard());
    }

    [Fact]
    public void A_thing_that_was_touched_goes_on_with_what_it_did()
    {
        using var run = Village.StartAt(Kitchen, files);
        run.Call("Lamp.Lively.Answer");
        run.Advance(0.5);
        // The second touch comes in the middle of the hop and starts it anew: it now ends at 1.5
        // seconds, not at 1. So it is "hop" at 1.2 and "sway" at 1.7. The second touch must not
        // take "hop" for the state to return to.
        run.Call("Lamp.Lively.Answer");
        run.Advance(0.7);
        Assert.Equal("hop", run.Get<Animator>("Lamp").State);

        run.Advance(0.5);
        Assert.Equal("sway", run.Get<Animator>("Lamp").State);
    }

    [Fact]
    public void What_begins_while_a_thing_answers_a_touch_stays()
    {
        using var run = Village.StartAt(Kitchen, files);
        run.Call("Lamp.Lively.Answer");
        run.Advance(0.5);
        // The hop would have ended half a second later and gone back to "sway". That return must
        // be dropped once another state has been played.
        run.Call("Lamp.Animator.PlayState", "still");
        run.Advance(1);

        Assert.Equal("still", run.Get<Animator>("Lamp").State);
    }

    [Fact]
    public void Who_is_left_alone_passes_the_time_until_the_story_needs_him()
    {
        var bored = Kitchen.Replace("\"Lively\":", """ "Pastime": { "states": [ "hop" ], "pause": [4, 6] }, "Lively":""");
        using var run = Village.StartAt(bored, [.. files, ("lists/wait", """{ "name": "wait", "ActionList": { "isBlocking": true, "actions": [ { "ActionWait": { "seconds": 30 } } ] } }""")]);

        // With pauses of 4 to 6 seconds and a hop of one, a round takes at most 7 seconds, which
        // gives at least 30 / 7, so 4. Seven is the most that fits even if the pause included the
        // hop.
        Assert.InRange(Hops(30), 4, 7);
        run.Do(() => run.Content.Template("wait")!.Get<ActionList>()!.Play());
        // Lets a hop that has already begun come to its end, since Hops would count it. Together
        // with the 28 seconds below this stays within the 30 for which the list blocks.
        run.Advance(1);
        Assert.Equal(0, Hops(28));

        // Counts beginnings, not steps: a step counts if the state is "hop" and was not at the
        // step before. Since was starts empty, a hop already under way counts as one. Steps of 0.1
        // seconds are short enough not to miss a hop of one second.
        int Hops(double seconds)
        {
            var (hops, lamp) = (0, run.Get<Animator>("Lamp"));
            for (var (end, was) = (run.Clock.GameTime + seconds, ""); run.Clock.GameTime < end; was = lamp.State)
            {
                run.Advance(0.1);
                hops += lamp.State == "hop" && was != "hop" ? 1 : 0;
            }

            return hops;
        }
    }
}
