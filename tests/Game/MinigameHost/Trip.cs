/*
 * Builds the world in which the visits are played: the shipped content, overlaid with a scene
 * Place, a small bundle Bell and any files a test changes. The constructor opens Place for the
 * profile Ann in a fresh temporary folder, which Dispose deletes again. Enter, Ring and Leave
 * drive one visit in that order, while the properties, Remains and ReadLog tell how things stand.
 * In the bundle, RingingBell counts into the label that the reward watches, and BellTune disturbs
 * the settings that Remains compares. Upload packs the same bundle as a download.
 */
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;
using Lumenwise.Game.MinigameHost.Downloads;

namespace Lumenwise.Tests.Game;

/// <summary>The shipped game with a place of its own, from which a door leads into a mini-game of one bell.</summary>
internal sealed class Trip : IDisposable
{
    /// <summary>
    /// Has to equal the feather in the trip tests, since it is written into RewardObjId below.
    /// </summary>
    private const int Feather = 89;

    /// <summary>
    /// Shared by all trips of a test run; here it is only read.
    /// </summary>
    private static readonly ContentFolder shipped = new(TestRun.ContentFolder());

    /// <summary>
    /// Place and the bundle Bell by path. RewardValue and RewardObjId belong together by position:
    /// 3 rings for the first thing, 5 for the second. The door's list sets version and variation,
    /// shows the loading picture and then calls LoadBundle. Of the two reward setups, only the
    /// second carries the scene's name and a label to watch.
    /// </summary>
    private static readonly (string, string)[] files =
    [
        ("scenes/Place", $$"""
            {
              "name": "Place", "SceneSettings": { "number": 901, "arriveAt": "Start", "music": "village" }, "Floor": { "outline": "0,0 1280,0 1280,720 0,720" },
              "children": [
                { "template": "story", "lives": "Run" },
                { "name": "Post", "lives": "Run", "FirebaseManager": {} },
                { "name": "Start", "at": [2, 1], "Marker": {} },
                { "name": "AtDoor", "at": [9, 2], "Marker": {} },
                {
                  "name": "BellTower", "at": [10, 2], "BoxCollider": { "size": [1, 1] }, "RewardCheck": {},
                  "Hotspot": { "label": "Bell", "walkTo": "AtDoor", "use": [ { "run": "playBell" } ] },
                  "MiniGameLoader": {
                    "url": "bell", "sceneName": "Bell", "SaveBeforeMinigame": "saveGame", "disableLoadingUI": "hideLoading",
                    "RewardValue": "3,5", "RewardObjId": "{{Feather}},180", "m_GameVersion": "b1"
                  }
                },
                {
                  "name": "playBell",
                  "ActionList": { "actions": [
                    { "ActionSetMinigameVariation": { "minigame": "Mazeholt", "minigameVersion": "Version2", "minigameVariationName": "Tower" } },
                    { "ActionPlayList": { "list": "showLoading" } }, { "ActionCall": { "target": "BellTower", "method": "LoadBundle" } } ] }
                }
              ]
            }
            """),
        ("bundles/bell/bundle.json", """{ "project": "Tests.Game", "scene": "Bell" }"""),
        ("bundles/bell/scenes/Bell.json", """
            {
              "name": "Bell", "BellTune": {},
              "children": [
                { "name": "Camera", "Camera": {} },
                {
                  "name": "Table", "Canvas": {},
                  "children": [
                    { "name": "Bell", "Button": {}, "Frame": {}, "Label": { "text": "0" }, "RingingBell": {} },
                    { "name": "Out", "at": [0, 200], "Button": {}, "Frame": {}, "Sign": { "art": "ui/glyphs#home" } }
                  ]
                },
                { "template": "exit-panel", "MinigamesUIManager": { "game": "Mazeholt", "returnButton": [ "Out" ] } },
                { "template": "reward-screen", "SaveAndLoad": { "RewardSetuplist": [
                  { "Putstring": "rings", "MinigameName": "Quiet bell" },
                  { "Putstring": "rings", "MinigameName": "Bell", "TextToWatch_TMP": "Table/Bell" } ] } }
              ]
            }
            """),
    ];

    /// <summary>
    /// Changed files win over those above by exact path. One with a text replaces or adds a file,
    /// one with null removes it, as ("bundles/bell/bundle.json", null) leaves the bundle without
    /// its manifest.
    /// </summary>
    public Trip(params (string Name, string? Text)[] changed)
    {
        var own = TestRun.Files([.. changed.Where(file => file.Text is not null).Select(file => (file.Name, file.Text!)), .. files.Where(file => !changed.Any(other => other.Name == file.Item1))]);
        // Own files come first; whatever they don't have is read from the shipped content.
        Run = new Run(path => own(path) ?? shipped.Read(path), TestRun.Components) { DataFolder = Directory.CreateTempSubdirectory().FullName };
        Run.Open("Place");
        Run.Do(() => Run.Story.ProfileName = "Ann");
    }

    public Run Run { get; }
    public string Scene => Run.Scenes.Current.Name;
    public int InHand => Run.Newest<RuntimeInventory>()!.Selected;

    /// <summary>
    /// The pattern always matches. It only gives the position a name, so that X and Y come from one
    /// reading and the depth is dropped.
    /// </summary>
    public Vector2 Knight => Run.Newest<Player>()!.Object.WorldPosition is var place ? new Vector2(place.X, place.Y) : default;

    /// <summary>
    /// The thing must exist in the tree, hidden or not; an unknown name throws instead of counting
    /// as hidden.
    /// </summary>
    public bool IsShown(string name) => Run.Root.Find(name)!.Shown;

    /// <summary>Whatever a visit could leave behind.</summary>
    public (int, int, object?, double, double, float, Vector2, bool, bool, bool, bool) Remains() => (
        Run.Root.Branch().Count, Run.Sound.Voices.Length, Run.Sound.Music?.Clip, Run.Clock.Scale, Run.Clock.FrameRate, Run.Sound.ListenerVolume, Run.Physics.Gravity,
        Run.Physics.Layers[1, 2], Run.Screen.IsPortrait, Run.Story.IsInPortraitGame,
        Run.Content.Find<Art>("ui/glyphs#home")!.IsFreed);

    /// <summary>What the event log was told of the game.</summary>
    public List<string> ReadLog() =>
    [
        .. from line in File.ReadAllLines(Path.Combine(Run.DataFolder, "cloud/events.jsonl"))
           let record = JsonNode.Parse(line)!.AsObject().Single().Value!
           where $"{record["activityName"]}" == "Minigame"
           select $"{record["activityID"]} {record["currentState"]} {record["spellsUsed"]} {record["eventDetails"]}",
    ];

    /// <summary>Puts the mini-game into the cloud, beginning with this scene, and a way to it into the place.</summary>
    public PebbleworksMiniGameLoader Upload(string scene)
    {
        const string bundle = "bundles/bell/";
        using var pack = new MemoryStream();
        // The archive writes its directory when it is disposed, so this block must end before
        // pack.ToArray is called; leaveOpen keeps the stream usable until then.
        using (var zip = new ZipArchive(pack, ZipArchiveMode.Create, leaveOpen: true))
            foreach (var (name, text) in files.Where(file => file.Item1.StartsWith(bundle)))
            {
                // For "Splash", scenes/Bell.json becomes scenes/Splash.json. Each entry is closed
                // before the next is created, since a zip being created allows only one open
                // entry.
                using var entry = zip.CreateEntry(name[bundle.Length..].Replace("Bell", scene)).Open();
                // Only the root's name is exchanged, recognised by the BellTune after it. The
                // button keeps the name Bell, or Ring would no longer find it.
                entry.Write(Encoding.UTF8.GetBytes(text.Replace("\"name\": \"Bell\", \"BellTune\"", $"\"name\": \"{scene}\", \"BellTune\"")));
            }

        Directory.CreateDirectory(Path.Combine(Run.DataFolder, "cloud/web"));
        File.WriteAllBytes(Path.Combine(Run.DataFolder, "cloud/web/pebbles"), pack.ToArray());
        // The url is the name of the file just written, and the hash is taken over the same bytes,
        // so the loader accepts the pack unless a test changes the hash.
        return Run.Scenes.Current.Add(new PebbleworksMiniGameLoader { url = "pebbles", hash = Convert.ToHexString(SHA256.HashData(pack.ToArray())) });
    }

    public void Until(Func<bool> isSo) => Run.Until(isSo);

    /// <summary>
    /// Needs the player free to walk in Place. LoadBundle is called once more on top of the door's
    /// own list, like an impatient second tap, and the game gets a second to settle.
    /// </summary>
    public void Enter()
    {
        Run.Call("BellTower.Hotspot.Tap");
        Until(() => IsShown("MinigameLoading"));
        Run.Call("BellTower.MiniGameLoader.LoadBundle");
        Until(() => Scene == "Bell");
        Run.Advance(1);
    }

    public void Ring(int times)
    {
        for (var i = 0; i < times; i++)
            Run.Call("Table/Bell.Button.Click");
        Run.Advance(0.1);
    }

    /// <summary>
    /// Goes through the exit panel, as a player would. The stay afterwards gives saving and the
    /// handing over of a reward their time; with 0 the disk is never finished here.
    /// </summary>
    public void Leave(double stay = 2)
    {
        Run.Call("Out.Button.Click");
        Run.Advance(0.1);
        Run.Call("GoHome.Button.Click");
        Until(() => Scene == "Place");
        for (var passed = 0.0; passed < stay; passed += 0.1)
        {
            Run.Disk.Finish(); // a reward waits for the saved game, however slow the disk is
            Run.Advance(0.1);
        }
    }

    public void Dispose()
    {
        // The run has to end first, so that nothing uses the folder any more when it is deleted.
        Run.Dispose();
        Directory.Delete(Run.DataFolder, recursive: true);
    }
}

/// <summary>Counts how often it was rung.</summary>
public sealed class RingingBell : Component
{
    /// <summary>
    /// Reads the number back from the label itself, so the label must always hold an integer; the
    /// scene starts it at 0.
    /// </summary>
    protected override void OnEnabled() => Object.Get<Button>()!.Clicked += () => Object.Get<Label>()!.text = $"{int.Parse(Object.Get<Label>()!.text!) + 1}";
}

/// <summary>Leaves behind whatever a careless game could.</summary>
public sealed class BellTune : Component
{
    protected override void OnEnabled()
    {
        // Runs anew whenever the scene opens. None of this is undone here: putting it back is the
        // host's task, which the comparison of Remains checks.
        Run.Sound.PlayMusic(Run.Content.Find<Clip>("machine"));
        (Run.Clock.Scale, Run.Clock.FrameRate, Run.Sound.ListenerVolume, Run.Physics.Gravity) = (0.5, 30, 0.1f, Vector2.Zero);
        Run.Physics.Layers[1, 2] = false;
    }
}
