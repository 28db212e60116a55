/*
 * Checks that tools 8, 52 and 113 turn up exactly once after a save and a load, wherever they were
 * before. A first run opens the boxes, puts the tools in the place under test and saves into a
 * temporary folder. A second run on the same folder then loads, counts the tools everywhere and
 * saves again, twice over. Start builds the same two scenes for both runs, and LookInto both
 * changes the scene and reads its chest, so the order of its calls decides where the knight is.
 */
namespace Lumenwise.Tests.Game;

/// <summary>Older versions lost a tool behind the moon door.</summary>
public sealed class LostToolTests : IDisposable
{
    private const string Home = "QEV_PlayerHome";
    private const string Yard = "QEV_KnightsYard";

    /// <summary>
    /// Start puts 8 and 52 into the Shed and 113 into the PondBox.
    /// </summary>
    private static readonly int[] tools = [8, 52, 113];

    /// <summary>
    /// Both runs share it, which is how the second one finds the save of the first.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <param name="place">Where they are when the game is saved.</param>
    /// <param name="inYard">So many of each lie in the yard's chest from then on.</param>
    /// <param name="anywhere">So many of each there are.</param>
    [Theory]
    [InlineData("nowhere", 1, 1)]
    [InlineData("in his bag", 0, 1)]
    [InlineData("at home", 0, 1)]
    [InlineData("in the yard", 1, 1)]
    [InlineData("on the way to the loft", 0, 1)]
    [InlineData("on the ground", 0, 1)]
    [InlineData("flying out of their box", 0, 1)]
    [InlineData("in their boxes", 0, 0)]
    public void Whoever_has_lost_his_tools_finds_them_once(string place, int inYard, int anywhere)
    {
        using (var before = Start())
        {
            if (place != "in their boxes")
                foreach (var box in new[] { "PondBox", "Shed" })
                {
                    before.Call($"{box}.LockedBox.Open");
                    // In the flying case nobody waits for the Shed, which is opened last, so the
                    // game is saved while its actions still run.
                    before.Until(() => !ActionRunner.Instance.IsBlocked || place == "flying out of their box" && box == "Shed");
                }

            // Tools still in flight must not be moved, and changing scenes would end the flight
            // that the case is about.
            if (!ActionRunner.Instance.IsBlocked)
            {
                before.Do(() => Array.ForEach(tools, tool => Put(tool, place)));
                LookInto(before, Yard);
                LookInto(before, Home);
            }

            SaveSystem.SayGoodbye(before);
            before.Frame(0);
        }

        using var run = Start();
        // The second round loads what the first one saved. A tool handed out at each load would
        // then be there twice.
        for (var start = 0; start < 2; start++)
        {
            run.Load(0);
            run.Until(() => !ActionRunner.Instance.IsBlocked);
            var stored = new[] { Home, Yard }.ToDictionary(chest => chest, chest => LookInto(run, chest));
            // The first number counts the yard's chest alone, the second adds the home chest, the
            // bag, things waiting for a chest and things on the ground. A tool in the bag gives
            // (0, 1), and one still in its closed box gives (0, 0), as boxes are not counted.
            Assert.All(tools, tool => Assert.Equal((inYard, anywhere), (stored[Yard].Count(tool.Equals), stored.Values.Sum(things => things.Count(tool.Equals))
                + RuntimeInventory.Instance.Count(tool) + StorageManager.Waiting.Count(thing => thing.itemID == tool) + DroppableManager.ItemsDropped.Count(thing => thing.handableID == tool))));
            run.Save(0);
        }
    }

    private static void Put(int tool, string place)
    {
        Run.Current.Newest<Container>()!.entries.RemoveAll(entry => entry.id == tool); // there he has put the first one, to take the next
        RuntimeInventory.Instance.Remove(tool);
        if (place == "in his bag")
            RuntimeInventory.Instance.Add(tool);
        else if (place == "on the ground")
            DroppableManager.AddDroppableToList(new DroppableData { handableID = tool, itemName = "Tool", sceneName = Home });
        else if (place is "at home" or "in the yard" or "on the way to the loft")
            StorageManager.AddToInventory(tool, place switch { "at home" => HandableSceneName.QEV_PlayerHome, "in the yard" => HandableSceneName.QEV_KnightsYard, _ => HandableSceneName.QEV_Loft });
    }

    private static List<int> LookInto(Run run, string place)
    {
        run.Open(place);
        run.Advance(0.1);
        // An entry with id 8 and count 2 becomes 8, 8, so that doubles within one entry are
        // counted too.
        return [.. run.Get<Container>("Chest").entries.SelectMany(entry => Enumerable.Repeat(entry.id, entry.count))];
    }

    private Run Start()
    {
        const string chest = """{ "name": "Chest", "id": 71, "Hotspot": { "label": "Chest" }, "Container": {}, "RememberContainer": {} }""";
        return Story.StartIn(folder, (Home, chest + """
            , { "template": "box/bolt", "name": "Shed", "id": 1805, "LockedBox": { "inside": [ 8, 52 ] } }, { "template": "box/bolt", "name": "PondBox", "id": 5051, "LockedBox": { "inside": [ 113 ] } }
            """), (Yard, chest));
    }
}
