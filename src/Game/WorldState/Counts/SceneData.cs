using System.Collections.Immutable;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Lumenwise.Game.WorldState.Counts;

/// <summary>How much was done in one place. Stored as it is: names and order stay.</summary>
public sealed class SceneData
{
    public string sceneName = "";

    /// <summary>The child has been asked how it likes it here.</summary>
    public bool feedbackDisplayed;

    public int totalActivityCount;

    // What was never done isn't written: that would be nine tenths of what each save sends.
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)]
    public int
        spell, wizardsTale, fixBed, washDishes, makeTea, wateringBox, feedLance, feedPlant, eatCake, heatMeter, powerMeter, msChams, mrCubbs, boiler,
        turnOnGenerator, solCatcher, weeds, poisonMushroom, fishPond, touchMeNot, bird, brella, boloParts, shockerSword, shockerAxe, veggieWeeds,
        lightMatch, firewoodTree, fixBirdBath, avatarBooth, papaZavi, clearLeaves, stoneFountain, creepyVines, jellyTree, sodaTree, popTree,
        feedRocko, wakeUp, yogaPlant, fixCart, loreCard, waterWell, oods, checkLights, tuberPlant, florettaArrows, hotRocks, lanceSleeping, storyDot,
        storyCard, chapterCard, shed, rock, gateWeeds, clueNut, gameNut, oodHole, feedingStation, collectibles, duvuz, rurerid, pip, floretta,
        teaLeaveTrees, boringBeetles, wellEntrance, boulder, brokenArrow, boxPlant, goobBerry, clickerLock, gom, mural, spellCaster, keyAvailability,
        zavi, smitty, spellArcade, roastingSpit, grandmaToffee, factFungi, guardianTree, stoneFountainStones, jimenda, roamer, smittysYardEntrance,
        potts, smoltz, marshGate, triplets, traderDaamu, firekeeperBabu, genericVillagers, catapult, gatos, tunnelChat, wizardsChallenge,
        treeTapperTom, wailingVillagers, dewNet, skyCodsFlyby, rune, basementDoor, treasureRoomDoor, bedroomDoor, forage, cheeser, cheeseLauncher,
        milkpodTree, notification, skyCorn, mailRoom, lanceActive, lanceHydrate, blueHen, cobwebs, osur, supercharge, solcharger, mining,
        iGMPositive, iGMNegative, veggieGather, skyCogs, gardenaMinorGate, child, fixIt, rockGolem;

    /// <summary>What is only counted by another version, which finds it again.</summary>
    [JsonExtensionData] public Dictionary<string, JsonElement>? unknown;

    // In the order of the activities. Some have none.
    private static readonly ImmutableArray<FieldInfo?> counters = [.. Enum.GetNames<ActivityNames>().Select(activity => typeof(SceneData).GetField(NameOf(activity)))];

    /// <summary>How often an activity was done here. Some are not counted: 0.</summary>
    public int this[ActivityNames activity]
    {
        get => (int?)counters[(int)activity]?.GetValue(this) ?? 0;
        internal set => counters[(int)activity]?.SetValue(this, value);
    }

    internal void Clear()
    {
        (feedbackDisplayed, totalActivityCount, unknown) = (false, 0, null);
        foreach (var counter in counters)
            counter?.SetValue(this, 0);
    }

    // Most counters are called like their activity.
    private static string NameOf(string activity) => activity switch
    {
        nameof(ActivityNames.Generator) => nameof(turnOnGenerator),
        nameof(ActivityNames.StorySpot) => nameof(storyDot),
        nameof(ActivityNames.TeaLeafTrees) => nameof(teaLeaveTrees),
        nameof(ActivityNames.SolCharger) => nameof(solcharger),
        _ => $"{char.ToLowerInvariant(activity[0])}{activity[1..]}",
    };
}
