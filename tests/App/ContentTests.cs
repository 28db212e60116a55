/*
 * Runs ContentCheck over the real content, and over small files with deliberate mistakes that are
 * checked above it. Each test gives its files to one check and then compares the Mistakes
 * gathered, which have the form "path:line: what is wrong". Right entries stand among the wrong
 * ones, so a check that complains too much fails as well. Many expected texts quote limits of the
 * real content, such as the last goal or the number of words, and have to change when that content
 * grows.
 */
using System.Text.RegularExpressions;

namespace Lumenwise.Tests;

/// <summary>The same as the program's command "check".</summary>
public sealed class ContentTests
{
    [Fact]
    public void All_content_names_only_what_there_is()
    {
        using var check = new ContentCheck(new ContentFolder(TestRun.ContentFolder()), TestRun.Components);

        check.CheckContent();
        check.CheckAbove("tests/gallery/", new ContentFolder(Path.Combine(TestRun.ContentFolder(), "../tests/gallery")));

        check.CheckAbove("docs/", new TestFiles([.. Examples()]));

        Assert.Empty(check.Mistakes);
        // A test run only reports new numbers. The command writes them down, and until then this
        // fails although there may be no mistake.
        Assert.True(check.NewNumbers.Count == 0, $"Run the program's command \"check\": it adds to {ContentCheck.NumbersFile} what is new.");
    }

    /// <summary>Each of these would be lost in silence, or stop the game as late as it is played.</summary>
    [Fact]
    public void What_lists_and_talks_name_is_looked_up()
    {
        const string list = """
            { "name": "List", "children": [ { "name": "Door", "LockedBox": { "openBox": "openBox", "inside": [ 113, 999 ] } }, { "name": "Post", "Hotspot": { "label": "Post" }, "ObjectBroadcaster": {} } ], "ActionList": { "actions": [
              { "ActionMenu": { "menu": "Profiles" } },
              { "ActionMenu": { "menu": "Profile" } },
              { "ActionSwitch": { "target": "Post", "component": "Hotspot" } },
              { "ActionSwitch": { "target": "Door", "component": "Hotspot" } },
              { "ActionSwitch": { "component": "Hotpot" } },
              { "ActionSendMessage": { "target": "Post", "kind": "Broadcast", "text": "QEV_PlayerHome/nOrbs/nTrue/nRunInteraction2" } },
              { "ActionSendMessage": { "target": "Post", "kind": "Broadcast", "text": "QEV_PlayrHome/nOrbs/nTrue/nRunInteraction2" } },
              { "ActionSendMessage": { "target": "Post", "kind": "Broadcast", "text": "QEV_PlayerHome/nOrb/nTrue/nRunInteraction2" } },
              { "ActionCall": { "target": "Post", "method": "RecieveMessageFromActionList", "arguments": [ "QEV_PlayerHome/nOrbs/nYes/nRunInteraction2" ] } },
              { "ActionSendMessage": { "target": "Post", "kind": "Broadcast", "text": "QEV_PlayerHome/nOrbs/nTrue/nRunInteraction" } }
            ] } }
            """;
        using var check = new ContentCheck(new ContentFolder(TestRun.ContentFolder()), TestRun.Components);
        check.CheckContent();
        check.CheckAbove("", new TestFiles(("lists/list.json", list)));

        Assert.Equal(
            """
            lists/list.json:3: no object is called "Profile"
            lists/list.json:5: Door has no Hotspot
            lists/list.json:6: there is no component "Hotpot"
            lists/list.json:8: the village has no place "QEV_PlayrHome"
            lists/list.json:9: QEV_PlayerHome has no "Orb" that takes messages
            lists/list.json:10: "QEV_PlayerHome/nOrbs/nYes/nRunInteraction2" is no message, such as "QEV_Basement/nBroiler/nTrue/nWarm"
            lists/list.json:11: nothing of Orbs in QEV_PlayerHome answers to RunInteraction()
            lists/list.json:1: there is no item 999
            """,
            string.Join('\n', check.Mistakes));
    }

    /// <summary>A lesson looks for them when it is played, and is silent about what it doesn't find.</summary>
    [Fact]
    public void What_a_lesson_shows_and_says_is_looked_up()
    {
        // The path and the name of the bundle together give the folder in which panels, pictures
        // and voices are looked for. Three names are wrong: the introduction, explanation 9 and
        // success picture 7. Their neighbours exist, and "ui/glyphs#eye" is found outside the
        // bundle.
        const string lessons = """
            { "listOfSpells": [ {
              "spellName": "the", "spell": "The", "assetBundlePath": "SpellLearning/The", "assetBundleName": "spelllearning_the", "introductionAudioClip": "Voice_The_Introductoin",
              "explanationDetails": [ { "isAnimated": true, "animatedPanelName": "Page_The_Explanation_0" }, { "isAnimated": true, "animatedPanelName": "Page_The_Explanation_9" } ],
              "exampleData": [ { "panelAudioClip": "Voice_The_Example_1" }, {} ],
              "spellContents": [ { "buttonSprite": "ui/glyphs#eye" }, { "buttonSprite": "SuccessScreen_The#SuccessScreen_The_2" }, { "buttonSprite": "SuccessScreen_The#SuccessScreen_The_7" } ] } ] }
            """;
        using var check = new ContentCheck(new ContentFolder(TestRun.ContentFolder()), TestRun.Components);
        check.CheckAbove("", new TestFiles(("lessons/lessons.json", lessons)));

        Assert.All(
            ["Page_The_Explanation_9", "SuccessScreen_The#SuccessScreen_The_7", "Voice_The_Introductoin"],
            name => Assert.Contains($"lessons/lessons.json:1: there is no \"{name}\" in media/SpellLearning/The/spelllearning_the", check.Mistakes));
        // The count proves that the right names were not reported.
        Assert.Equal(4, check.Mistakes.Count); // and no door has a right answer
    }

    /// <summary>Each of these stops the game as it is touched, or ends the story before its time.</summary>
    [Fact]
    public void What_needs_a_row_elsewhere_is_looked_up()
    {
        // The second line, the riddle 3 and the goal 52 are right, as they lie within the limits.
        // The template decides which list a lockIndex is held against: bolts end with 4, letters
        // with 39, so 99 is too much for both. The last line gives 10 minutes but doesn't say that
        // minutes are its unit.
        const string place = """
            { "name": "Bakery", "children": [
              { "name": "Here", "Visitor": { "friend": "Lance" } },
              { "name": "PottsIsHere", "Visitor": { "friend": "Potts" } },
              { "template": "box/bolt", "LockHotspot": { "lockIndex": 99 }, "LockedBox": {} },
              { "template": "box/letters", "LockHotspot": { "lockIndex": 99 }, "LockedBox": {} },
              { "template": "box/letters", "LockHotspot": { "lockIndex": 3 }, "LockedBox": {} },
              { "template": "talk/umbrella-yard", "LinearDialogueSystem": { "dialogueData": [ { "announceGoalAfterConversation": 1, "goalToAnnounce": 53 } ] } },
              { "name": "Late", "FromGoal": { "goal": 52 } },
              { "name": "Never", "FromGoal": { "goal": -5, "until": 99 } },
              { "template": "searched", "Forage": { "hotspotEnableTimer": { "dateTime": { "minutes": 10 } } } }
            ] }
            """;
        // Only the lunch has a known type. An item without a type is reported like one with an
        // unknown type, but with an empty name.
        const string items = """
            { "items": [
              { "id": 1, "label": "Crisp bun", "handableType": "CrispBun" },
              { "id": 2, "label": "Soft bun" },
              { "id": 3, "label": "Lunch", "handableType": "Lunch" }
            ] }
            """;
        const string door = """{ "correctResponses": [ "the" ], "correctResponsesData": [ {} ] }""";
        // With two dollar signs only double braces insert a value; the single ones are JSON.
        const string lessons = $$"""
            { "listOfSpells": [ {
              "spellName": "the", "spell": "The", "randomIntroVO": false, "wizardsTaleIntroductionDataIndex": 99,
              "explanationDetails": [ {}, {} ], "exampleData": [ {}, {} ], "spellContents": [ {{door}}, {{door}}, {{door}} ] } ] }
            """;
        // Only "A word!" stands before "Hello!", so these lines serve one word.
        const string lines = """
            { "name": "Lines", "PersistentGameDialogueManager": { "persistentGameDialogue": [ { "character": "LittleKnight", "dialogue": [ "A word!", "Hello!", "Not yet.", "Look!", "We did it!", "Bye." ] } ] } }
            """;
        using var check = new ContentCheck(new ContentFolder(TestRun.ContentFolder()), TestRun.Components);
        check.CheckContent();
        // The real announcements with one goal more, put before the first, which moves all later
        // goals on by one number. Should the text to be replaced ever be written differently,
        // nothing would be added, and the expected mistake would be missing below.
        var goals = File.ReadAllText(Path.Combine(TestRun.ContentFolder(), "templates/announcements.json")).Replace("\"goalsData\": [", "\"goalsData\": [ { \"goal\": \"Find the bun.\" },");
        check.CheckAbove("", new TestFiles(("scenes/Bakery.json", place), ("tables/goods.json", items), ("lessons/lessons.json", lessons), ("templates/lines.json", lines), ("templates/announcements.json", goals)));

        Assert.Equal(
            """
            scenes/Bakery.json:7: there is no goal 53: the tale ends with 52
            scenes/Bakery.json:9: there is no goal -5: the tale ends with 52
            scenes/Bakery.json:9: there is no goal 99: the tale ends with 52
            scenes/Bakery.json:10: a length of time needs its unit, such as "minutes": true
            scenes/Bakery.json:3: nobody knows where Potts is: give him a row in templates/whereabouts.json. Whoever is always here needs no Visitor
            scenes/Bakery.json:4: there is no riddle 99 in templates/lock/bolts.json: the last is 4
            scenes/Bakery.json:5: there is no riddle 99 in templates/lock/turned.json: the last is 39
            templates/lines.json:1: the knight has lines for 1 words, but there are 36: a new word's stands before his "Hello!", and moves the dialogueIndex in lists/notYet.json on
            templates/announcements.json:22: the tale ends with goal 52: put none behind it, nor between others, as saves know them by number. Something beside the story is a task (docs/story.md)
            tables/goods.json:2: Crisp bun needs a "handableType" of its own: "CrispBun" is none. Add it to HandableType.cs, as the last
            tables/goods.json:3: Soft bun needs a "handableType" of its own: "" is none. Add it to HandableType.cs, as the last
            lessons/lessons.json:1: The: the wizard has no line 99 for it: add one to wizardsIntroductionData in templates/lesson/quiz.json
            """,
            string.Join('\n', check.Mistakes));
    }

    [Fact]
    public void Pictures_of_tales_and_cards_are_looked_up()
    {
        // A picture is named by its file and, after "#", its piece. Here the file is right and the
        // second piece misspelt; in the cards below the file itself is wrong.
        const string tales = """
            { "wizardsTaleData": [ { "wizardsTale": [ { "panelInformation": [ { "imageSpriteLoaderInfo": [ { "spriteName": "magic/tale#picture" }, { "spriteName": "magic/tale#pictrue" } ] } ] } ] } ] }
            """;
        const string cards = """
            { "storyCardData": [ { "turnOffCardUI": "knock", "cardInformation": [ { "imageData": [ { "imageLoaderInfo": { "spriteName": "magic/tail#picture" } } ] } ] } ] }
            """;
        using var check = new ContentCheck(new ContentFolder(TestRun.ContentFolder()), TestRun.Components);
        // The card names "knock", so a list of that name comes along, and only the pictures are
        // left to complain about.
        check.CheckAbove("", new TestFiles(("tales/tales.json", tales), ("cards/cards.json", cards), ("lists/knock.json", """{ "name": "knock", "ActionList": {} }""")));

        // Sorted, as it doesn't matter here which file is checked first.
        Assert.Equal(["cards/cards.json:1: there is no picture \"magic/tail#picture\"", "tales/tales.json:1: there is no picture \"magic/tale#pictrue\""], check.Mistakes.Order());
    }

    /// <summary>Whole files that stand in the guides, each with its name in the first line.</summary>
    private static IEnumerable<(string Name, string Text)> Examples() =>
        from guide in Directory.GetFiles(Path.Combine(TestRun.ContentFolder(), "../docs"), "*.md")
        from Match example in Regex.Matches(File.ReadAllText(guide), @"```jsonc\n(// ((?:scenes|lists|templates)/\S+\.json).*?)```", RegexOptions.Singleline)
        select (example.Groups[2].Value, example.Groups[1].Value);
}
