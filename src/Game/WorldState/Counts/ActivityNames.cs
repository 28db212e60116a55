/*
 * Names the activities that ActivityType marks, ActivityManager counts and SceneData stores.
 * SceneData lines its counters up with Enum.GetNames and picks one by the number of the activity,
 * so the values must run from 0 without gaps or aliases.
 */
namespace Lumenwise.Game.WorldState.Counts;

/// <summary>What a player can do in the world. Names are stored and sent: they stay as they are, and so does their order.</summary>
public enum ActivityNames
{
    /// <summary>
    /// Spell is 0, so an ActivityNames field that nobody sets means Spell.
    /// </summary>
    Spell, WizardsTale, FixBed, WashDishes, MakeTea, WateringBox, FeedLance, FeedPlant, EatCake, HeatMeter, PowerMeter, MsChams, MrCubbs, Boiler,
    Generator, SolCatcher, Weeds, PoisonMushroom, FishPond, TouchMeNot, Bird, Brella, BoloParts, ShockerSword, ShockerAxe, VeggieWeeds, LightMatch,
    FirewoodTree, FixBirdBath, AvatarBooth, PapaZavi, ClearLeaves, StoneFountain, CreepyVines, JellyTree, SodaTree, PopTree, FeedRocko, WakeUp,
    YogaPlant, FixCart, LoreCard, WaterWell, Oods, CheckLights, TuberPlant, FlorettaArrows, HotRocks, LanceSleeping, StorySpot, StoryCard,
    ChapterCard, Shed, Rock, GateWeeds, ClueNut, GameNut, OodHole, FeedingStation, Collectibles, Duvuz, Rurerid, Pip, Floretta, TeaLeafTrees,
    BoringBeetles, WellEntrance, Boulder, BrokenArrow, BoxPlant, GoobBerry, ClickerLock, Gom, Mural, SpellCaster, KeyAvailability, Zavi, Smitty,
    SpellArcade, RoastingSpit, GrandmaToffee, FactFungi, GuardianTree, StoneFountainStones, Jimenda, Roamer, SmittysYardEntrance, Potts, Smoltz,
    MarshGate, Triplets, TraderDaamu, FirekeeperBabu, GenericVillagers, Catapult, Gatos, TunnelChat, WizardsChallenge, TreeTapperTom,
    WailingVillagers, DewNet, SkyCodsFlyby, Rune, BasementDoor, TreasureRoomDoor, BedroomDoor, Forage, Cheeser, CheeseLauncher, MilkpodTree,
    /// <summary>
    /// Only the first letter is lowered to find a counter: IGMPositive is kept in iGMPositive.
    /// </summary>
    Notification, SkyCorn, MailRoom, LanceActive, LanceHydrate, BlueHen, Cobwebs, Osur, Supercharge, SolCharger, Mining, IGMPositive, IGMNegative,
    /// <summary>
    /// Window has no counter in SceneData: it reads as 0, though doing it still raises the place's
    /// total.
    /// </summary>
    VeggieGather, SkyCogs, PreTestSpellRecognition, Prologue, PreTestComprehension, LanceInteraction, IGMSkyCogs, IGMHotRock, Window, Duru, TaskList,
    Toffee, Workers, Fisher, Child, Forager, IGMOods, GardenaMinorGate, IGMWhackABrella, FixIt, RockGolem, Archway, BigBlueBox, Bridge, Cabinet,
    DryTree, Dozu, Kite, Igm, MuralCaldera, PhoneBooth, PigVillager, Plant, RedNote, Skyhook, SmittyNote, SpikyPlant, Swing, Tent, Toadly, Toaster,
    /// <summary>
    /// A new activity goes after Waterfall, and is counted singly only if SceneData has a field for
    /// it.
    /// </summary>
    VeggiePatch, WalkingPlant, Waterfall,
}
