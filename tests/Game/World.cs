/*
 * Sets up a little story for tests to play in: JSON texts for two templates, three scenes and an
 * action list, held in memory under the paths they have as content. World.Start puts the caller's
 * own texts before them, hands the lot to TestRun.Start and opens the home scene. That scene pulls
 * in both templates by name, and with them the variables and the managers. Oven belongs to the
 * Broiler in the basement and writes down which of its methods were called, for a test to read
 * afterwards.
 */
namespace Lumenwise.Tests.Game;

/// <summary>A small village with all managers of the story, and three places to go.</summary>
internal static class World
{
    /// <summary>
    /// Pairs of path and JSON text. The adventure text begins with two dollar signs, so single
    /// braces stay JSON and double ones insert code: there the list gets 70 variables, numbered 0
    /// to 69 by their place, and Variable picks the type by that number. So 10 becomes a
    /// DecimalVariable, 22 a BoolVariable, and 0, which no arm names, an IntVariable. A scene name
    /// in the managers has to be spelt as in the scene itself, as with QEV_PlayerHome.
    /// </summary>
    private static readonly (string, string)[] files =
    [
        ("templates/adventure", $$"""
            {
              "name": "Adventure", "ActionRunner": {},
              "GlobalVariables": { "goal": 12, "list": [ {{string.Join(", ", Enumerable.Range(0, 70).Select(Variable))}} ] },
              "SaveSystem": { "saveFileName": "Lumenwise" }
            }
            """),
        ("templates/managers", """
            {
              "name": "Managers", "FirestoreManager": {},
              "GlobalBroadcaster": {
                "playerHome": "QEV_PlayerHome", "basement": "QEV_Basement", "treasureRoom": "t", "mailRoom": "m", "knightsYard": "QEV_KnightsYard",
                "knightsYardEast": "a", "knightsYardWest": "b", "knightsYardSouth": "c", "knightsYardEastOodFeeder": "d", "skyHookKnightsYard": "e",
                "gardenaMinor": "f", "gardenaMinorNorth": "g", "gardenaMinorEast": "h", "gardenaMinorNorthEast": "i", "gardenaMinorSouthEast": "j",
                "gardenaMinorSkyPort": "k", "theWell": "l", "gardenaMajor": "n", "gardenaMajorEast": "o", "gardenaMajorWest": "p",
                "oodCellar": "q", "oodCellarMR": "r", "oodCellarTW": "s", "igmMotherCod": "u", "igmMaze": "v", "smittysYardNorthernForest": "w",
                "smittysYardSouthernForest": "x", "smittysYardPath": "y", "smittysYardArena": "z", "quarrySY": "1"
              },
              "ActivityManager": { "sceneData": [ { "sceneName": "QEV_PlayerHome" }, { "sceneName": "QEV_Basement" } ] },
              "AnnouncementManager": {
                "goalsData": [ { "goal": "Wake up" }, { "goal": "Make tea", "clue": "Mr Cubbs likes tea", "isClueIncluded": true } ],
                "taskListInfo": [ { "name": "Home", "sceneName": "QEV_PlayerHome", "taskInfo": [ { "name": "Wash up", "totalTaskCount": 3 } ] } ],
                "mapInfo": [ { "mapName": "Home", "sceneName": "QEV_PlayerHome" } ],
                "notificationData": [ { "notificationText": "A knight has come" }, { "notificationText": "Tea", "displayNotification": true } ],
                "heatMeterTimer": 60, "powerMeterTimer": 60, "overwriteGameProgress": "growCold",
                "broilerDetailsON": { "objectName": "Broiler", "status": false, "message": "Warm" },
                "broilerDetailsOFF": { "objectName": "Broiler", "status": true, "message": "Cool" },
                "glowingOrbsDetails": { "objectName": "Orbs", "status": true, "message": "Empty" },
                "generatorDetails": { "objectName": "Generator", "status": true, "message": "Empty" }
              }
            }
            """),
        ("scenes/QEV_PlayerHome", """
            {
              "name": "QEV_PlayerHome", "SceneSettings": { "number": 1 },
              "children": [
                { "template": "adventure", "lives": "Run" },
                { "name": "Knight", "lives": "Run", "Player": {} },
                { "template": "managers", "lives": "Run" },
                { "name": "Orbs", "id": 11, "Hotspot": { "label": "Lamps" }, "ObjectBroadcaster": {} },
                { "name": "Tablet", "SpellLearningTemplate": { "spellName": "The", "isSpellActivated": true } }
              ]
            }
            """),
        ("scenes/QEV_Basement", """
            {
              "name": "QEV_Basement", "SceneSettings": { "number": 2 },
              "children": [ { "name": "Broiler", "id": 21, "Hotspot": { "label": "Oven" }, "ObjectBroadcaster": {}, "Oven": {} } ]
            }
            """),
        ("scenes/QEV_KnightsYard", """{ "name": "QEV_KnightsYard", "SceneSettings": { "number": 3 } }"""),
        ("lists/growCold", """{ "name": "growCold", "ActionList": {} }"""),
    ];

    /// <summary>
    /// The caller's texts come first in the list, the ones from here after them. Opening home is
    /// part of the start, and whoever calls this owns the run and has to dispose of it.
    /// </summary>
    public static Run Start(params (string, string)[] more)
    {
        var run = TestRun.Start([.. more, .. files]);
        run.Open("QEV_PlayerHome");
        return run;
    }

    // The types that the story's variables have.
    private static string Variable(int number) => number switch
    {
        2 or 3 or 6 or 7 or 13 or 17 or 19 or 22 or 28 or 30 or 37 or 38 or 39 or 41 or 43 or 45 or 55 or 60 or 63 or 65 or 66 or 67 or 69 => """{ "BoolVariable": {} }""",
        10 or 11 => """{ "DecimalVariable": {} }""",
        8 or 18 or 20 or 21 or 40 or 42 or 52 or 53 or 62 => """{ "TextVariable": {} }""",
        _ => """{ "IntVariable": {} }""",
    };
}

/// <summary>Keeps what it was told.</summary>
public sealed class Oven : Component
{
    /// <summary>
    /// Grows by one word and a space per call, so order and repeats can be read from it: Warm and
    /// then Cool twice leaves "warm cool cool ".
    /// </summary>
    public string heard = "";

    /// <summary>
    /// Has the same name as the message in broilerDetailsON, as Cool has that of broilerDetailsOFF,
    /// so a new name here needs a new text there.
    /// </summary>
    [Callable] public void Warm() => heard += "warm ";
    [Callable] public void Cool() => heard += "cool ";
}
