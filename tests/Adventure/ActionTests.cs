/*
 * Plays lists of actions in a small made-up place and checks what they change. The theory puts one
 * row's actions into the list "act", plays it, reads one value at once and again after 1.1
 * seconds, and expects the list to have ended by then. Read fetches the value, mostly by running a
 * one-line script, and Bell at the end of the code is the component on the Table that records
 * which methods were called on it. The other test opens places with and without SceneSettings and
 * looks at the player and his camera.
 */
using Lumenwise.Adventure.Scripts;
using Lumenwise.Engine.Scripts;

namespace Lumenwise.Tests.Adventure;

public sealed class ActionTests
{
    /// <summary>
    /// The numbers in the rows come from here. The Knight arrives at Middle and so stands at x 16,
    /// the Table starts at x 4, and the Guest at x 15 needs one second to x 16 at speed 1. Wide is
    /// 7.2 high and Near 3.6, which is what the camera row reads before and after.
    /// </summary>
    private const string Hall = """
        {
          "name": "Test", "SceneSettings": { "number": 1, "camera": "Wide", "arriveAt": "Middle" },
          "children": [
            { "template": "adventure", "lives": "Run" },
            { "name": "Eye", "lives": "Run", "Camera": {}, "MainCamera": {} },
            { "name": "Knight", "id": 5, "lives": "Run", "Player": { "speed": 2 } },
            { "name": "Wide", "GameCamera": { "size": [32, 7.2] } },
            { "name": "Near", "id": 1, "at": [10, 3], "GameCamera": { "height": 3.6, "size": [32, 7.2], "follows": false } },
            { "name": "Middle", "id": 2, "at": [16, 1], "Marker": {} },
            { "name": "Table", "id": 3, "at": [4, 1], "Hotspot": { "label": "Table" }, "Bell": {} },
            { "name": "Guest", "id": 4, "at": [15, 1], "Walker": { "speed": 1 } },
            { "name": "Back", "at": [20, 2], "Marker": {} }
          ]
        }
        """;

    /// <summary>
    /// It has no SceneSettings, and that alone sets it apart from Cell: here the Knight is put away
    /// and there is no main camera.
    /// </summary>
    private const string Toy = """{ "name": "Toy" }""";

    /// <summary>A place that says nothing of its camera.</summary>
    private const string Cell = """{ "name": "Cell", "SceneSettings": { "number": 9 } }""";

    /// <summary>Each list is played alone. Then a value is read, at once and a little later.</summary>
    [Theory]
    [InlineData("""{ "ActionShow": { "targetConstantID": 3, "on": false } }""", "Table.active", "false", "false")]
    [InlineData("""{ "ActionSwitch": { "targetConstantID": 3, "component": "Hotspot", "on": false } }""", "Table.Hotspot.Enabled", "false", "false")]
    [InlineData("""{ "ActionDelete": { "targetConstantID": 3 } }""", "Bell.Count", "0", "0")]
    [InlineData("""{ "ActionMove": { "targetConstantID": 3, "toConstantID": 2 } }""", "Table.x", "16", "16")]
    [InlineData("""{ "ActionMove": { "targetConstantID": 3, "toConstantID": 2, "seconds": 1 } }""", "Table.x", "4", "16")]
    [InlineData("""{ "ActionSetParent": { "targetConstantID": 3, "parentConstantID": 2, "staysPut": false } }""", "Table.x", "16", "16")]
    [InlineData("""{ "ActionWalk": { "characterConstantID": 4, "toConstantID": 2 } }""", "Guest.x", "15", "16")]
    [InlineData("""{ "ActionCamera": { "cameraConstantID": 1, "seconds": 1 } }""", "Eye.Camera.height", "7.2", "3.6")]
    [InlineData("""{ "ActionSendMessage": { "targetConstantID": 3, "kind": "TurnOn" } }""", "Table.Bell.heard", "on", "on")]
    [InlineData("""{ "ActionSendMessage": { "targetConstantID": 3, "kind": "Broadcast", "text": "Hey" } }""", "Table.Bell.heard", "Hey", "Hey")]
    [InlineData("""{ "ActionSendMessage": { "targetConstantID": 3, "kind": "Kill" } }""", "Table.Bell.heard", "", "")]
    [InlineData("""{ "ActionPlayerLock": { "left": "Disabled" } }, { "ActionWalk": { "toConstantID": 1 } }""", "Knight.x", "16", "16")]
    [InlineData("""{ "ActionCall": { "targetConstantID": 3, "method": "Ring", "arguments": [1], "argumentParameterID": 1 } }""", "Table.Bell.heard", "7", "7")]
    [InlineData("""{ "ActionSwitchHotspot": { "constantID": 3, "onParameterID": 0 } }""", "Table.Hotspot.Enabled", "false", "false")]
    [InlineData("""{ "ActionControl": { "hotspots": "Disabled" } }""", "Adventure.PlayerInput.canUseHotspots", "false", "false")]
    [InlineData("""{ "ActionInventory": { "item": 1, "amount": 3 } }, { "ActionInventory": { "item": 1, "amount": -1 } }""", "count", "2", "2")]
    [InlineData("""{ "ActionChangeScene": { "scene": "Test", "arriveAt": "Back" } }""", "Knight.x", "16", "20")]
    [InlineData("""{ "ActionMove": { "targetConstantID": 5, "toConstantID": 1, "seconds": 0.5, "waits": false } }, { "ActionChangeScene": { "scene": "Test", "arriveAt": "Back" } }""", "Knight.x", "16", "20")]
    [InlineData("""{ "ActionSetParameter": { "parameter": 0, "variable": 0 } }, { "ActionCheckParameter": { "parameter": 0, "value": 2, "yes": [ { "ActionMenu": { "menu": "Guest", "on": false } } ] } }""", "Guest.active", "false", "false")]
    public void An_action_does_what_it_says(string actions, string value, string atOnce, string later)
    {
        // The list has two parameters: number 0 holds no given value and number 1 holds 7. That is
        // why the row that calls Ring with the argument 1 hears 7: argumentParameterID 1 takes the
        // place of the written argument. The row with onParameterID 0 switches the hotspot off.
        using var run = Village.StartAt(
            Hall,
            ("scenes/Toy", Toy),
            ("lists/act", $$"""{ "name": "act", "ActionList": { "parameters": [ { "IntVariable": {} }, { "IntVariable": { "value": 7 } } ], "actions": [ {{actions}} ] } }"""));
        run.Frame(0);
        run.Do(run.List("act").Play);

        Assert.Equal(atOnce, Read(run, value));

        // A little more than the longest action in the rows, which takes one second. A row with a
        // longer action would fail below, as its list would still be running.
        run.Advance(1.1);

        Assert.Equal((later, false), (Read(run, value), run.List("act").IsRunning));
    }

    [Fact]
    public void Where_there_is_no_adventure_the_player_and_his_camera_are_away()
    {
        using var run = Village.StartAt(Hall, ("scenes/Toy", Toy), ("scenes/Cell", Cell));
        run.Frame(0);

        // Both stand at x 16: the Knight because of the marker Middle, the Eye because that is
        // also the middle of a place 32 units wide.
        Assert.Equal((16f, 16f), (run.Root.Find("Knight")!.Position.X, run.Root.Find("Eye")!.Position.X));

        run.Open("Toy");

        Assert.Equal((false, null), (run.Root.Find("Knight")!.IsActive, run.Stage.MainCamera));

        run.Open("Cell");

        Assert.True(run.Root.Find("Knight")!.IsActive);
        // Cell gives no camera, so the picture is 7.2 units high and 12.8 wide and starts at x 0;
        // its middle is 12.8 / 2 = 6.4. The rounding takes away what float arithmetic leaves over.
        Assert.Equal((6.4f, 7.2f), (MathF.Round(run.Root.Find("Eye")!.Position.X, 3), run.Stage.MainCamera!.height));
    }

    /// <summary>
    /// Two names are answered in C#: "count" is the number carried of item 1, and "Bell.Count"
    /// counts the bells in the tree, which still works when the Table is deleted. Everything else
    /// is a path that a script prints.
    /// </summary>
    private static string Read(Run run, string value)
    {
        if (value == "count")
            return $"{run.Get<RuntimeInventory>("Adventure").Count(1)}";
        if (value == "Bell.Count")
            return $"{run.Root.FindAll<Bell>().Count}";

        List<string> printed = [];
        var player = new ScriptPlayer("test", $"print {value}", new Vocabulary().WithAdventure(), _ => run);
        // This has to come before the frame, because the script prints during it and printed[0]
        // would otherwise find an empty list.
        player.Printed += printed.Add;
        player.Frame(0);
        return printed[0];
    }
}

/// <summary>Keeps what it was told.</summary>
public sealed class Bell : Component
{
    /// <summary>
    /// The methods below append and do not overwrite, so a method called twice would show as
    /// "onon". It stays empty if none of them is called, as the row with "Kill" expects.
    /// </summary>
    public string heard = "";

    [Callable] public void Ring(int times) => heard += times;
    [Callable] public void TurnOn() => heard += "on";
    /// <summary>
    /// No C# code here calls it; the row with "Broadcast" reaches it and expects its text. Under
    /// another name, heard would stay empty there.
    /// </summary>
    [Callable] public void RecieveMessageFromActionList(string text) => heard += text;
}
