/*
 * Tests the checking of game content and the reading of it from folders and zip files. The check
 * tests put deliberate mistakes into files held in memory, let ContentCheck go through them
 * together with the known component types, and compare the sorted messages. The component classes
 * at the end belong to that input: the JSON names them, and the attributes on their fields decide
 * what is checked. The two reading tests work on real bytes instead, and try names that lead
 * elsewhere and archives with random damage.
 */
using System.IO.Compression;
using System.Text;

namespace Lumenwise.Tests;

public sealed class ContentCheckTests
{
    /// <summary>
    /// Shades between the two corals pass as well: #ffa276 in cup.svg lies halfway, with green (177
    /// + 148) / 2 ≈ 162 = a2 and blue (132 + 104) / 2 = 118 = 76, and it is not among the mistakes.
    /// </summary>
    private const string Palette = """{ "coral": ["#ffb184", "#ff9468"] }""";

    [Fact]
    public void Every_mistake_is_told_with_file_and_line()
    {
        // The files depend on each other. numbers.txt gives 7 to Kettle, so Cup may not take it; 8
        // is used in both scenes; and 5 is on record as Bell, but no object carries it. Some
        // entries are right on purpose and must stay unmentioned: Hero lives for the whole run and
        // may be named from the Yard, and bell number 9 is the Attic in the other scene.
        var files = new TestFiles(
            ("numbers.txt", "object 5 Bell\nobject 7 Kettle\nscene 1 Hall\n"),
            ("art/palette.json", Palette),
            ("art/cup.svg", """
                <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 10 10">
                  <g id="cup" data-box="0 0 5 5"><path fill="#000000" d="M0 0"/></g>
                  <g id="lid" data-box="0 0 5"><use href="#cup"/><rect fill="#ffa276" transform="translate(1-2)"/></g>
                  <text>Tea</text>
                  <g id="tea" data-box="0 0 5 5" fill-rule="evenodd" clip-rule="evenodd"><path visibility="hidden" transform="skewX(3) skew(4)" clip-rule="evenodd" d="M0 0"/></g>
                </svg>
                """),
            ("art/jug.svg", """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 5 5"/>"""),
            ("templates/door.json", """{ "name": "Door", "Door": { "leadsTo": "Hall" } }"""),
            ("templates/broken.json", """{ "name": "Door", """),
            ("templates/radio.json", """{ "name": "Radio", "lives": "Run" }"""),
            ("sounds/ring.json", """{ "parts": [ { "play": "bell", "notes": [ "c5" ] } ] }"""),
            ("verses/knock.txt", "Knock, knock!"),
            ("instruments/drum.json", """{ "layers": [ { "decay": 1 } ] }"""),
            ("sounds/roll.json", """{ "parts": [ { "play": "drum", "notes": [ "c5 k5" ] } ] }"""),
            ("animations/door.json", """{ "states": [ { "name": "shut", "events": [ { "at": 1, "call": "Bang" } ] } ], "changes": [ { "to": "ajar" } ] }"""),
            ("scenes/Hall.json", """
                {
                  "name": "Hall", "children": [
                    { "name": "Hero", "id": 8, "lives": "Run", "Door": { "bells": [ 9, 5 ] }, "Picture": { "art": "cup#lid" } },
                    { "name": "Cup", "id": 7, "Picture": { "art": "jug#lid" }, "Animator": { "animations": "door", "startsWith": "open" } },
                    { "template": "door", "Door": { "leadsto": "Hall" } },
                    { "name": "Gate", "Door": {
                      "leadsTo": "Hal", "verses": [ "verses/knock", "verses/bell" ],
                      "opens": [ { "call": "Open" }, { "on": "Hero", "call": "Open", "with": 2 }, { "call": "Close" }, { "onn": "Hero", "call": "Open" } ]
                    } }
                  ]
                }
                """),
            ("scenes/Yard.json", """
                {
                  "name": "Yard", "children": [
                    { "name": "Gate", "id": 8, "Door": { "opens": [ { "on": "Hero", "call": "Open" }, { "on": "Heroine", "call": "Open" } ] } },
                    { "name": "Wall", "Dor": {}, "bellRope": { "length": 2 } },
                    { "name": "Roof", "bellrope": {} },
                    { "name": "Attic", "id": 9, "Door": { "floor": 1 } }
                  ]
                }
                """));
        using var check = new ContentCheck(files, TestRun.Components);

        check.CheckContent();

        // Sorted by ordinal value, so the order in which mistakes are found does not matter. The
        // line numbers count within each text above: moving a line there changes them here. The
        // expected text takes its line breaks from this source file, which must therefore be saved
        // with plain \n to match the join.
        Assert.Equal(
            """
            Lumenwise.Tests.Engine: Lumenwise.Tests.ContentCheckTests+Left+Twin and Lumenwise.Tests.ContentCheckTests+Right+Twin have one name: no file can tell them apart
            content/animations/door.json:1: there is no state "ajar" to change from or to
            content/art/cup.svg:2: fill #000000 is not in the palette
            content/art/cup.svg:3: lid needs a data-box="x y width height"
            content/art/cup.svg:3: put a space between the numbers of translate(1-2)
            content/art/cup.svg:3: uses #cup, which is in another group: move it to <defs>
            content/art/cup.svg:4: <text> is not allowed
            content/art/cup.svg:4: <text> stands outside of all groups and is never drawn
            content/art/cup.svg:5: clip-rule belongs to a path
            content/art/cup.svg:5: fill-rule belongs to a path
            content/art/cup.svg:5: skewX(3) skew(4) is no transform
            content/art/cup.svg:5: visibility="..." is not allowed
            content/scenes/Hall.json:3: there is no object 5
            content/scenes/Hall.json:4: nothing here answers to Bang(), which the animation calls
            content/scenes/Hall.json:4: object 7 was Kettle: give Cup a number of its own, or, if it is the same thing, change its name in numbers.txt
            content/scenes/Hall.json:4: there is no Art "jug#lid"
            content/scenes/Hall.json:4: there is no state "open" to start with
            content/scenes/Hall.json:5: Door has no "leadsto": perhaps "leadsTo"
            content/scenes/Hall.json:7: there is no file "verses/bell.txt"
            content/scenes/Hall.json:7: there is no scene "Hal"
            content/scenes/Hall.json:8: Gate has no method Close() that may be called by its name
            content/scenes/Hall.json:8: Hero has no method Open(2) that may be called by its name
            content/scenes/Hall.json:8: MethodCall has no "onn": perhaps "on"
            content/scenes/Yard.json:3: object 8 is there twice: give one of them a number of its own
            content/scenes/Yard.json:3: there is no object or template "Heroine"
            content/scenes/Yard.json:4: there is no component "Dor": perhaps "Door"
            content/scenes/Yard.json:5: an object has no "bellrope"
            content/scenes/Yard.json:6: scene 1 was Hall, and saves know it by that name, too: it keeps it. If Attic is something else, give it a number of its own
            content/sounds/ring.json:1: there is no Instrument "bell"
            content/sounds/roll.json:1: "k5" is no note.
            content/templates/broken.json:1: Expected start of a property name or value, but instead reached end of data.
            content/templates/radio.json:1: "lives" counts only in a scene: write it where this template is used
            """,
            string.Join('\n', check.Mistakes.Order(StringComparer.Ordinal)));
        // Only numbers that numbers.txt does not have yet are new. 8 is listed once, for Hero,
        // though Gate claims it as well.
        Assert.Equal(["object 8 Hero", "object 9 Attic"], check.NewNumbers);
    }

    [Fact]
    public void What_lies_above_can_name_what_lies_below()
    {
        // A bundle may use the templates of the content around it, so maze finds door there, wall
        // in its own folder and roof nowhere. The bare bundle has a scene but no bundle.json.
        var content = new TestFiles(
            ("templates/door.json", """{ "name": "Door", "Door": {} }"""),
            ("bundles/maze/bundle.json", """{ "project": "Tests.Engine", "scene": "Maze" }"""),
            ("bundles/bare/scenes/Bare.json", """{ "name": "Bare" }"""),
            ("bundles/maze/scenes/Maze.json", """{ "name": "Maze", "children": [ { "template": "door" }, { "template": "wall" }, { "template": "roof" } ] }"""),
            ("bundles/maze/templates/wall.json", """{ "name": "Wall" }"""));
        using var check = new ContentCheck(content, TestRun.Components);

        check.CheckContent();
        // The gallery stands above the content: it sees door, but not wall, which belongs to the
        // maze alone. The first argument is put before the file names in the messages.
        check.CheckAbove("gallery/", new TestFiles(("scenes/Doors.json", """{ "name": "Doors", "children": [ { "template": "door" }, { "template": "wall" } ] }""")));

        // The two Twin classes are reported in every check with these components, whatever the
        // content, so that message is filtered out.
        Assert.Equal(
            [
                "content/bundles/bare/bundle.json: it is missing, so this is no mini-game.",
                "content/bundles/maze/scenes/Maze.json:1: there is no template \"roof\", or it contains itself",
                "gallery/scenes/Doors.json:1: there is no template \"wall\", or it contains itself",
            ],
            check.Mistakes.Where(mistake => !mistake.Contains("Twin")).Order(StringComparer.Ordinal));
    }

    [Fact]
    public void Names_never_lead_out_of_a_folder_or_zip()
    {
        var root = Directory.CreateTempSubdirectory();
        try
        {
            // Lies beside the bundle, where the names with ".." lead. Its text has no space
            // between the braces, so it can't be mistaken for scenes/A.json.
            File.WriteAllText(Path.Combine(root.FullName, "secret.json"), "{}");
            var bundle = root.CreateSubdirectory("bundle").CreateSubdirectory("scenes").Parent!.FullName;
            File.WriteAllText(Path.Combine(bundle, "scenes", "A.json"), "{ }");
            // The zip is written next to the folder it packs, not into it, so that it doesn't
            // become part of itself.
            ZipFile.CreateFromDirectory(bundle, $"{bundle}.zip");

            // The same bundle in four ways: as a folder, as a zip, and as each of these within a
            // folder that also holds the secret.
            foreach (var source in new[] { ContentSource.Open(bundle), ContentSource.Open($"{bundle}.zip"), ContentSource.Open(root.FullName).Part("bundle"), ContentSource.Open(root.FullName).Part("bundle.zip") })
            {
                Assert.Equal(["scenes/A.json"], source.Names);
                Assert.Equal("{ }"u8, source.Read("scenes/A.json")!);
                // Each of these gives null and no exception: a missing file, a folder, an empty
                // name, two ways upwards, a full path and a name with a zero character.
                Assert.All(["scenes/B.json", "scenes", "", "../secret.json", "scenes/../../secret.json", Path.Combine(root.FullName, "secret.json"), "a\0b"], name => Assert.Null(source.Read(name)));
            }
        }
        finally
        {
            root.Delete(recursive: true);
        }
    }

    [Fact]
    public void A_broken_zip_is_a_mistake_and_nothing_worse()
    {
        using var memory = new MemoryStream();
        // The archive's directory is written when it is disposed, so this block has to end before
        // the bytes are taken. Each entry holds the numbers 0 to 499 in a row: 10 + 2 × 90 + 3 ×
        // 400 = 1390 characters.
        using (var zip = new ZipArchive(memory, ZipArchiveMode.Create, leaveOpen: true))
            foreach (var name in new[] { "a", "b", "c" })
                using (var file = zip.CreateEntry(name).Open())
                    file.Write(Encoding.UTF8.GetBytes(string.Concat(Enumerable.Range(0, 500))));
        var whole = memory.ToArray();
        var random = new Random(Seed: 1);

        for (var i = 0; i < 2000; i++)
        {
            // Even rounds keep the full length, odd ones cut the end off at random, even down to
            // nothing. The range makes a new array, so the damage of one round never reaches the
            // next.
            var broken = whole[..(i % 2 == 0 ? whole.Length : random.Next(whole.Length))];
            // Changes one to four bytes. An empty array is passed over, as it has no byte to write
            // to.
            for (var j = 0; j < 1 + i % 4 && broken.Length > 0; j++)
                broken[random.Next(broken.Length)] = (byte)random.Next(256);
            try
            {
                var zip = new ContentZip("maze.zip", broken);
                // Reading the entries as well brings the damage within their packed data to light,
                // not only that in the directory.
                foreach (var name in zip.Names)
                    zip.Read(name);
            }
            catch (ContentException e)
            {
                // A round may also end without an exception, when the damage does no harm. An
                // exception of another type is not caught and fails the test.
                Assert.StartsWith("maze.zip: ", e.Message);
            }
        }
    }

    /// <summary>
    /// Used by the scenes above under the name "Door". A setting that is none of its fields is
    /// reported with the nearest name, as "leadsto" is with "leadsTo".
    /// </summary>
    public sealed class Door : Component
    {
        [SceneName] public string leadsTo = "";
        /// <summary>
        /// The ending is added to the name before the file is looked for: "verses/bell" is reported
        /// as verses/bell.txt.
        /// </summary>
        [FileName(".txt")] public List<string> verses = [];
        public List<MethodCall> opens = [];
        /// <summary>
        /// A number has to be on an object in some scene; standing in numbers.txt is not enough, as
        /// 5 shows.
        /// </summary>
        [KnownNumber("object")] public List<int> bells = [];
        /// <summary>
        /// The number stays bound to the name that numbers.txt has for it. Attic takes 1, which is
        /// Hall's, and is told to choose another.
        /// </summary>
        [Number("scene", keepsName: true)] public int floor;

        /// <summary>
        /// Makes the method callable from content by its name. The arguments must fit too: calling
        /// it with 2 is reported as a missing Open(2).
        /// </summary>
        [Callable]
        public void Open() { }
    }

    /// <summary>
    /// The small first letter matters: "bellRope" is found as a component, while the misspelt
    /// "bellrope" is taken for a setting of the object and reported as such.
    /// </summary>
    public sealed class bellRope : Component
    {
        public float length;
    }

    public static class Left
    {
        /// <summary>
        /// Content names a component by its short name alone, so this class and the one in Right
        /// can't be told apart.
        /// </summary>
        public sealed class Twin : Component;
    }

    public static class Right
    {
        public sealed class Twin : Component;
    }
}
