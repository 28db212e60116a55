/*
 * Checks how long a spoken line stays on the panel and that its list goes on afterwards. The list
 * Talk says one line and then sets variable 0 to 9, so a 9 means that the line has let the list
 * continue. Room supplies the speakers and the panel. A line ends by a voice clip, by the time
 * needed to read it, by a skip, by another line or when its speaker is gone, and the tests take
 * these one after another.
 */
namespace Lumenwise.Tests.Adventure;

public sealed class SpeechTests
{
    /// <summary>
    /// The speaker comes from parameter 0, so a test sets it before it plays the list. Left empty,
    /// the line is shown as a tale without a speaker.
    /// </summary>
    private const string Talk = """
        { "name": "talk", "ActionList": {
          "parameters": [ { "ObjectVariable": {} } ],
          "actions": [ { "SpeechAction": { "speakerParameterID": 0, "text": "Good morning, knight!" } }, { "ActionSetVariable": { "variable": 0, "value": 9 } } ]
        } }
        """;

    /// <summary>
    /// Tom is named by a Speaker and the Gate only by the label of its Hotspot; both labels have to
    /// reach the panel. The panel finds its parts by the names of the objects below it.
    /// </summary>
    private const string Room = """
        {
          "name": "Test", "SceneSettings": { "number": 1 },
          "children": [
            { "template": "adventure" },
            { "name": "Tom", "id": 1, "Speaker": { "label": "Tom" } },
            { "name": "Gate", "id": 2, "Hotspot": { "label": "The gate" } },
            { "name": "Panel", "hidden": true,
              "SubtitlePanel": { "speech": "Speech", "text": "Line", "speaker": "Name", "portrait": "Face", "tale": "Tale" },
              "children": [
                { "name": "Speech", "children": [ { "name": "Line", "Label": {} }, { "name": "Name", "Label": {} }, { "name": "Face", "Sign": {} } ] },
                { "name": "Tale", "Label": {} }
              ] }
          ]
        }
        """;

    /// <summary>
    /// One note lasts 0.5 + 0.5 = 1 second. The times 0.9 and 1.1 in the tests lie on either side
    /// of that.
    /// </summary>
    private const string Pipe = """{ "layers": [{ "attack": 0, "hold": 0.5, "decay": 0.5 }] }""";

    /// <summary>A sound of this length.</summary>
    private const string Second = """{ "parts": [{ "play": "pipe", "notes": ["C4"] }] }""";

    [Theory]
    [InlineData("Tom", "Tom")]
    [InlineData("Gate", "The gate")]
    public void A_line_is_shown_until_it_is_read_or_skipped(string speaker, string name)
    {
        using var run = Village.StartAt(Room, ("lists/talk", Talk));
        var panel = run.Get<SubtitlePanel>("Panel");
        var talk = run.List("talk");
        talk.parameters.Set(0, run.Root.Find(speaker));
        run.Do(talk.Play);

        Assert.Equal(("Good morning, knight!", name, true), (panel.text.text, panel.speaker.text, panel.Object.IsActive));

        run.Advance(2);

        Assert.True(panel.Object.IsActive);

        // The line has no voice here, so its reading time counts: it is still there after 2
        // seconds and gone after 5.
        run.Advance(3);

        Assert.Equal((false, 9), (panel.Object.IsActive, run.Variables.GetInt(0)));

        // Set back, so that the 9 below comes from the second play.
        run.Variables.Set(0, 0);
        run.Do(talk.Play);
        run.Call("Panel.SubtitlePanel.Skip");
        run.Advance(0.05);

        Assert.Equal((false, 9), (panel.Object.IsActive, run.Variables.GetInt(0)));
    }

    [Fact]
    public void A_new_line_takes_the_panel_over_and_both_lists_go_on()
    {
        // The same list under another name and with other words. Neither has a speaker, so the
        // words appear in tale.
        using var run = Village.StartAt(Room, ("lists/talk", Talk), ("lists/shout", Talk.Replace("talk", "shout").Replace("Good morning, knight!", "Hey!")));
        run.Do(run.List("talk").Play);
        run.Do(run.List("shout").Play);
        run.Advance(0.1);

        // "shout" is still running and has not come to its second action, so the 9 was set by
        // "talk", whose line was pushed aside.
        Assert.Equal(("Hey!", 9, true), (run.Get<SubtitlePanel>("Panel").tale.text, run.Variables.GetInt(0), run.List("shout").IsRunning));
    }

    [Fact]
    public void Whoever_stays_behind_in_another_place_says_no_more()
    {
        using var run = Village.StartAt(Room, ("lists/talk", Talk));
        run.List("talk").parameters.Set(0, run.Root.Find("Tom"));
        run.Do(run.List("talk").Play);
        // With Tom gone the line ends within a tenth of a second, far sooner than its reading
        // time, and the list is not left hanging.
        run.Do(run.Root.Find("Tom")!.Destroy);
        run.Advance(0.1);

        Assert.Equal((false, 9), (run.Get<SubtitlePanel>("Panel").Object.IsActive, run.Variables.GetInt(0)));
    }

    [Fact]
    public void A_line_ends_with_the_speakers_voice_which_is_heard_once()
    {
        using var run = Village.StartAt(
            Room,
            ("lists/talk", Talk),
            ("instruments/pipe", Pipe),
            ("sounds/hm", Second));
        var (panel, talk) = (run.Get<SubtitlePanel>("Panel").Object, run.List("talk"));
        talk.parameters.Set(0, run.Root.Find("Tom"));
        // The voice belongs to the speaker and not to the line, so no recording of these words is
        // needed.
        run.Get<Speaker>("Tom").voice = run.Content.Find<Clip>("hm");
        run.Do(talk.Play);
        run.Advance(0.9);

        Assert.True(panel.Shown);

        run.Advance(0.2);

        Assert.False(panel.Shown);

        // The second time the voice is not played, and after 1.1 seconds the line is still there
        // to be read.
        run.Do(talk.Play);
        run.Advance(1.1);

        Assert.True(panel.Shown);
    }

    [Theory]
    [InlineData("Tom", false)]
    [InlineData("Gate", true)]
    public void A_recording_is_found_by_who_speaks_and_the_words(string speaker, bool isStillRead)
    {
        // The clip is named for Tom and these words. The Gate says the same words but finds no
        // clip, so its line stays for the reading time.
        using var run = Village.StartAt(Room, ("lists/talk", Talk), ("instruments/pipe", Pipe), ($"sounds/{SpokenLine.NameOf("Tom", "Good morning, knight!")}", Second));
        run.List("talk").parameters.Set(0, run.Root.Find(speaker));
        run.Do(run.List("talk").Play);
        run.Advance(1.1);

        Assert.Equal(isStillRead, run.Get<SubtitlePanel>("Panel").Object.Shown);
    }

    [Fact]
    public void Where_the_voices_are_off_a_line_stays_until_a_beginner_has_read_it()
    {
        using var run = Village.StartAt(Room, ("lists/talk", Talk), ("instruments/pipe", Pipe), ($"sounds/{SpokenLine.NameOf("Tom", "Good morning, knight!")}", Second));
        // Tom's recording of one second is there but cannot be heard. The line must not end with
        // it, so it is still shown at 3 seconds and gone at 5.
        run.Sound.SpeechVolume = 0;
        run.List("talk").parameters.Set(0, run.Root.Find("Tom"));
        run.Do(run.List("talk").Play);
        run.Advance(3);

        Assert.True(run.Get<SubtitlePanel>("Panel").Object.Shown);

        run.Advance(2);

        Assert.False(run.Get<SubtitlePanel>("Panel").Object.Shown);
    }

    [Fact]
    public void Without_a_panel_the_story_goes_on()
    {
        using var run = Village.Start(("talk", """{ "actions": [ { "SpeechAction": { "text": "Hey!" } }, { "ActionSetVariable": { "variable": 0, "value": 9 } } ] }"""));
        run.Do(run.List("talk").Play);

        // No time has passed since the list was played: a line that cannot be shown is logged and
        // does not hold up the next action.
        Assert.Equal(("No Speech Manager present", 9), (run.Log.Lines.Last(), run.Variables.GetInt(0)));
    }
}
