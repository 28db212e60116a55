/*
 * Tests how JSON scenes and templates become objects: settings, references between objects,
 * copies, text maps and the messages for mistakes. A test hands its files to a run as pairs of
 * name and text, opens a scene or asks for a template, and looks at the objects that result. Lamp,
 * Shop and the small types at the end are the components under test, and their fields define which
 * JSON is accepted. Several tests share the lamp and wall templates, so a change to those touches
 * them all.
 */
namespace Lumenwise.Tests;

public sealed class ContentTests
{
    /// <summary>
    /// The lamp's values are picked to differ from the defaults: it is switched off, its socket
    /// names its own child, and born is beyond the 2147483647 that an int can hold.
    /// </summary>
    private static readonly (string, string)[] Templates =
    [
        ("templates/lamp", """
            {
              "name": "Lamp", "tag": "Light",
              "Lamp": { "colour": "Warm", "enabled": false, "levels": [ { "strength": 0.5 } ], "socket": "Socket", "rooms": { "hall": { "strength": 2 } }, "edges": [1, 2, 3, 4], "born": 20000000000 },
              "children": [ { "name": "Socket" } ]
            }
            """),
        ("templates/wall", """{ "name": "Wall", "tag": "Wall", "at": [0.5, 0.5] }"""),
    ];

    [Fact]
    public void Copies_have_their_own_settings_and_point_into_themselves()
    {
        using var run = TestRun.Scene("""
            {
              "name": "Room", // comments are welcome
              "children": [
                { "template": "lamp", "at": [1, 2], "Lamp": { "colour": "Cold", "enabled": true } },
                { "name": "Shop", "Shop": { "sells": "lamp" } },
              ]
            }
            """, Templates);
        var template = run.Get<Shop>("Shop").sells!;
        var authored = Lamp.Instance;
        // Copied from the template and not from the lamp in the scene, so it must show Warm and
        // disabled, whatever the scene has set.
        var bought = template.Object.Copy(run.Root).Get<Lamp>()!;
        // Changed after the copy was made: if the list or the dictionary were shared, the new
        // values would turn up in the bought lamp or the template.
        authored.levels[0].strength = 1;
        authored.rooms["hall"].strength = 3;

        Assert.Same(run.Content.Template("lamp"), template.Object);
        Assert.Equal(("Lamp", "Light", new Vector3(1, 2, 0)), (authored.Object.Name, authored.Object.Tag, authored.Object.Position));
        Assert.Equal((Colour.Cold, 1, true), (authored.colour, authored.levels[0].strength, authored.Enabled));
        // OnCreated has run although the copy is disabled. The template itself never gets that
        // call, as the check on wasCreated below shows.
        Assert.Equal((Colour.Warm, 0.5, false, true), (bought.colour, bought.levels[0].strength, bought.Enabled, bought.wasCreated));
        // "Socket" has to lead to the child of the same copy, not to that of the template or of
        // the other lamp.
        Assert.Equal([authored.Object, bought.Object], [authored.socket!.Parent!, bought.socket!.Parent!]);
        Assert.False(template.wasCreated);
        Assert.Equal((2, new Vector4(1, 2, 3, 4), 20000000000), (bought.rooms["hall"].strength, bought.edges, bought.born));
    }

    [Fact]
    public void Templates_can_name_each_other_but_not_contain_themselves()
    {
        // Sun and moon only refer to each other, which can be resolved. Box sells a lantern that
        // has a box as its child, so building it would never end.
        using var run = TestRun.Start(
            ("templates/sun", """{ "name": "Sun", "Lamp": { "colour": "Warm" }, "Shop": { "sells": "moon" } }"""),
            ("templates/moon", """{ "name": "Moon", "Lamp": { "colour": "Cold" }, "Shop": { "sells": "sun" } }"""),
            ("templates/box", """{ "name": "Box", "Shop": { "sells": "lantern" } }"""),
            ("templates/lantern", """{ "name": "Lantern", "Lamp": { "colour": "Warm" }, "children": [ { "template": "box" } ] }"""));
        var sun = run.Content.Template("sun")!;

        // From sun to moon and back has to arrive at the same object, not at a second sun.
        Assert.Same(sun, sun.Get<Shop>()!.sells!.Object.Get<Shop>()!.sells!.Object);

        var mistake = Assert.Throws<ContentException>(() => run.Content.Template("box"));

        // The mistake is placed in the lantern's file, where the child that closes the circle is
        // written, though box was asked for.
        Assert.Equal("templates/lantern.json:1: there is no template \"box\", or it contains itself", mistake.Message);
    }

    /// <summary>The game's folder lies in a cloud, and the train is in a tunnel.</summary>
    [Theory]
    [InlineData("scenes/Market")]
    [InlineData("templates/stall")]
    [InlineData("templates/wall")]
    [InlineData("templates/lamp")]
    [InlineData("templates/socket")]
    public void What_can_t_be_read_just_now_is_whole_the_next_time(string file)
    {
        var away = $"{file}.json";
        // Market leads to all five files of the theory: to stall, from there to wall and torch,
        // and from torch to lamp and socket. So each of them can make the first opening fail at a
        // different depth.
        var files = TestRun.Files([.. Templates,
            ("scenes/Market", """{ "name": "Market", "children": [ { "template": "stall" } ] }"""),
            ("templates/stall", """{ "name": "Stall", "Shop": { "sells": "torch" }, "children": [ { "template": "wall" } ] }"""),
            ("templates/torch", """{ "name": "Torch", "Lamp": { "colour": "Cold", "socket": "socket" }, "children": [ { "template": "lamp" } ] }"""),
            ("templates/socket", """{ "name": "Socket" }""")]);
        // The function reads the variable anew at each call, so clearing it later brings the file
        // back within the same run.
        using var run = new Run(path => path == away ? throw new IOException() : files(path), TestRun.Components);

        Assert.Throws<IOException>(() => run.Open("Market"));
        away = "";
        // The same run tries again. Nothing half read may have been kept from the failed attempt,
        // or the torch would lack its colour, socket or child.
        run.Open("Market");

        // Without a torch the default is compared, which begins with Warm and so fails.
        Assert.Equal((Colour.Cold, "Socket", "Lamp"), run.Get<Shop>("Stall").sells is { } torch ? (torch.colour, torch.socket?.Name, torch.Object.Children[0].Name) : default);
    }

    [Fact]
    public void A_text_map_stands_as_it_is_drawn()
    {
        using var run = TestRun.Scene("""
            {
              "name": "Level",
              "legend": { "#": "wall", "o": "lamp" },
              "map": [
                "# o",
                " ##"
              ]
            }
            """, Templates);

        // A column is 1 to the right and a row 1 down, added to the template's own place. The # in
        // the second column of the second row stands at 1 + 0.5 = 1.5 and -1 + 0.5 = -0.5. A space
        // places nothing, and the order is row by row.
        Assert.Equal(
            [("Wall", 0.5f, 0.5f), ("Lamp", 2, 0), ("Wall", 1.5f, -0.5f), ("Wall", 2.5f, -0.5f)],
            run.Scenes.Current.Children.Select(tile => (tile.Name, tile.Position.X, tile.Position.Y)));
    }

    /// <summary>Single quotes stand for double ones.</summary>
    [Theory]
    [InlineData(1, "there is no component 'Lmap'", "{ 'name': 'A', 'Lmap': {} }")]
    [InlineData(2, "an object has no 'hiden': perhaps 'hidden'", "{ 'name': 'A',\n 'hiden': true }")]
    [InlineData(3, "Lamp has no 'color': perhaps 'colour'", "{ 'name': 'A', // why\n 'Lamp': {\n 'color': 'Warm' } }")]
    [InlineData(1, "Lamp needs 'colour'", "{ 'name': 'A', 'Lamp': { 'levels': [] } }")]
    [InlineData(2, "expected a number, found 'much'", "{ 'name': 'A', 'Lamp': { 'colour': 'Warm',\n 'levels': [ { 'strength': 'much' } ] } }")]
    [InlineData(1, "expected one of Warm, Cold, found 'warm'", "{ 'name': 'A', 'Lamp': { 'colour': 'warm' } }")]
    [InlineData(2, "'colour' stands here twice", "{ 'name': 'A', 'Lamp': { 'colour': 'Warm',\n 'colour': 'Cold' } }")]
    [InlineData(2, "'Lamp' stands here twice: write one list", "{ 'name': 'A', 'Lamp': { 'colour': 'Warm' },\n 'Lamp': { 'colour': 'Warm' } }")]
    [InlineData(1, "there is no object or template 'Sock': perhaps 'Socks'", "{ 'name': 'Socks', 'Lamp': { 'colour': 'Warm', 'socket': 'Sock' } }")]
    [InlineData(1, "'B' has no Lamp", "{ 'name': 'B', 'Shop': { 'sells': 'B' } }")]
    [InlineData(2, "there is no Treat 'Kake': perhaps 'Cake'", "{ 'name': 'A', 'Shop': { 'treats': [\n { 'Kake': {} } ] } }")]
    [InlineData(1, "expected one Treat, found {}", "{ 'name': 'A', 'Shop': { 'treats': [ {} ] } }")]
    [InlineData(3, "the legend has no 'x'", "{ 'name': 'A', 'legend': {}, 'map': [\n '  ',\n ' x' ] }")]
    [InlineData(2, "''' is invalid after a value. Expected either ',', '}', or ']'.", "{ 'name': 'A'\n 'id': 1 }")]
    public void A_mistake_is_named_with_file_and_line(int line, string message, string scene)
    {
        var mistake = Assert.Throws<ContentException>(() => TestRun.Scene(scene.Replace('\'', '"')));

        // Quotes in the message are turned back to compare it. That is why the last row begins
        // with three single quotes: the middle one was a double quote within single ones.
        Assert.Equal($"scenes/Test.json:{line}: {message}", mistake.Message.Replace('"', '\''));
    }

    public enum Colour { Warm, Cold }

    public sealed class Lamp : Component
    {
        /// <summary>
        /// Being required, it must be given in the JSON; the other fields may be left out and keep
        /// their first values.
        /// </summary>
        public required Colour colour;
        public List<Level> levels = [];
        public GameObject? socket;
        public Dictionary<string, Level> rooms = [];
        public Vector4 edges;
        public long born;
        public bool wasCreated;

        protected override void OnCreated() => wasCreated = true;
    }

    public sealed class Level
    {
        public double strength;
    }

    public sealed class Shop : Component
    {
        /// <summary>
        /// Content gives the name of an object or template, and the field gets the Lamp found on
        /// it. An object without one is a mistake, as "B" is above.
        /// </summary>
        public Lamp? sells;
        /// <summary>
        /// Each entry is an object with a single key, which names the class to make: { "Cake": {} }
        /// gives a Cake. An empty entry is a mistake.
        /// </summary>
        public List<Treat> treats = [];
    }

    public abstract class Treat;

    public sealed class Cake : Treat;
}
