/*
 * Ties each place to the name of its scene, its kind in FirestoreData and the messages that wait
 * for it. MakeQueues pairs names with kinds, one queue for each place, and the static properties
 * reach a queue's messages through the shared Instance, looked up by kind. So a place stands here
 * three times, as a name field, a property and a queue, and these must be changed together. All
 * three run in the same order, which makes a missing or swapped place easier to spot.
 */
namespace Lumenwise.Game.WorldState.Messages;

// The thirty places that can wait for messages, in the order of their kinds.
public sealed partial class GlobalBroadcaster
{
    /// <summary>What each place's scene is called.</summary>
    public required string
        playerHome, basement, treasureRoom, mailRoom, knightsYard, knightsYardEast, knightsYardWest, knightsYardSouth, knightsYardEastOodFeeder,
        skyHookKnightsYard, gardenaMinor, gardenaMinorNorth, gardenaMinorEast, gardenaMinorNorthEast, gardenaMinorSouthEast, gardenaMinorSkyPort,
        theWell, gardenaMajor, gardenaMajorEast, gardenaMajorWest, oodCellar, oodCellarMR, oodCellarTW, igmMotherCod, igmMaze,
        smittysYardNorthernForest, smittysYardSouthernForest, smittysYardPath, smittysYardArena, quarrySY;

    /// <summary>
    /// Returned by reference, like those below: whoever assigns to the property replaces the list
    /// inside the queue itself, and whoever adds to it changes that same list. Setting it to []
    /// therefore drops what waits for this place and touches no other. The queue is looked up anew
    /// at each use, but a ref local keeps pointing into the queue it was taken from. This name
    /// lacks the "Broadcast" that the other properties have, so a search for that word misses it.
    /// </summary>
    public static ref List<BroadCastDetails> PlayerHomeMessages => ref GlobalBroadcaster.Instance[FirestoreData.PlayerHomeData].Messages;
    /// <summary>
    /// A BroadCastDetails doesn't say which scene it is for; Parse gives the scene's name
    /// separately. Once stored, only the list it lies in tells the place, so a message put into the
    /// wrong property is meant for the wrong scene.
    /// </summary>
    public static ref List<BroadCastDetails> BasementBroadcastMessages => ref GlobalBroadcaster.Instance[FirestoreData.BasementData].Messages;
    public static ref List<BroadCastDetails> TreasureRoomBroadcastMessages => ref GlobalBroadcaster.Instance[FirestoreData.TreasureRoomData].Messages;
    public static ref List<BroadCastDetails> MailRoomBroadcastMessages => ref GlobalBroadcaster.Instance[FirestoreData.MailRoomData].Messages;
    public static ref List<BroadCastDetails> KnightsYardBroadcastMessages => ref GlobalBroadcaster.Instance[FirestoreData.KnightsYardData].Messages;
    public static ref List<BroadCastDetails> KnightsYardEastBroadcastMessages => ref GlobalBroadcaster.Instance[FirestoreData.KnightsYardEastData].Messages;
    public static ref List<BroadCastDetails> KnightsYardWestBroadcastMessages => ref GlobalBroadcaster.Instance[FirestoreData.KnightsYardWestData].Messages;
    public static ref List<BroadCastDetails> KnightsYardSouthBroadcastMessages => ref GlobalBroadcaster.Instance[FirestoreData.KnightsYardSouthData].Messages;
    /// <summary>
    /// A place of its own, not a part of KnightsYardEast: it has its own kind and its own list, and
    /// clearing one leaves the other as it was.
    /// </summary>
    public static ref List<BroadCastDetails> KnightsYardEastOodFeederBroadcastMessages => ref GlobalBroadcaster.Instance[FirestoreData.KnightsYardEastOodFeederData].Messages;
    public static ref List<BroadCastDetails> SkyHookKnightsYardBroadcastMessages => ref GlobalBroadcaster.Instance[FirestoreData.SkyHookKnightsYardData].Messages;
    /// <summary>
    /// Stands for this one scene and not for the whole region: the places to the north and east and
    /// the sky port have their own lists below.
    /// </summary>
    public static ref List<BroadCastDetails> GardenaMinorBroadcastMessages => ref GlobalBroadcaster.Instance[FirestoreData.GardenaMinorData].Messages;
    public static ref List<BroadCastDetails> GardenaMinorNorthBroadcastMessages => ref GlobalBroadcaster.Instance[FirestoreData.GardenaMinorNorthData].Messages;
    public static ref List<BroadCastDetails> GardenaMinorEastBroadcastMessages => ref GlobalBroadcaster.Instance[FirestoreData.GardenaMinorEastData].Messages;
    public static ref List<BroadCastDetails> GardenaMinorNorthEastBroadcastMessages => ref GlobalBroadcaster.Instance[FirestoreData.GardenaMinorNorthEastData].Messages;
    public static ref List<BroadCastDetails> GardenaMinorSouthEastBroadcastMessages => ref GlobalBroadcaster.Instance[FirestoreData.GardenaMinorSouthEastData].Messages;
    public static ref List<BroadCastDetails> GardenaMinorSkyPortBroadcastMessages => ref GlobalBroadcaster.Instance[FirestoreData.GardenaMinorSkyPortData].Messages;
    public static ref List<BroadCastDetails> TheWellBroadcastMessages => ref GlobalBroadcaster.Instance[FirestoreData.TheWellData].Messages;
    public static ref List<BroadCastDetails> GardenaMajorBroadcastMessages => ref GlobalBroadcaster.Instance[FirestoreData.GardenaMajorData].Messages;
    public static ref List<BroadCastDetails> GardenaMajorEastBroadcastMessages => ref GlobalBroadcaster.Instance[FirestoreData.GardenaMajorEastData].Messages;
    public static ref List<BroadCastDetails> GardenaMajorWestBroadcastMessages => ref GlobalBroadcaster.Instance[FirestoreData.GardenaMajorWestData].Messages;
    /// <summary>
    /// The three cellars differ only by their suffix, and their lists have the same type, so the
    /// compiler doesn't notice if one is taken for another.
    /// </summary>
    public static ref List<BroadCastDetails> OodCellarBroadcastMessages => ref GlobalBroadcaster.Instance[FirestoreData.OodCellarData].Messages;
    public static ref List<BroadCastDetails> OodCellarMRBroadcastMessages => ref GlobalBroadcaster.Instance[FirestoreData.OodCellarMRData].Messages;
    public static ref List<BroadCastDetails> OodCellarTWBroadcastMessages => ref GlobalBroadcaster.Instance[FirestoreData.OodCellarTWData].Messages;
    /// <summary>
    /// Property and kind write IGM in capitals, the name field begins with igm: search without
    /// regard to case to find all uses.
    /// </summary>
    public static ref List<BroadCastDetails> IGMMotherCodBroadcastMessages => ref GlobalBroadcaster.Instance[FirestoreData.IGMMotherCodData].Messages;
    public static ref List<BroadCastDetails> IGMMazeBroadcastMessages => ref GlobalBroadcaster.Instance[FirestoreData.IGMMazeData].Messages;
    public static ref List<BroadCastDetails> SmittysYardNorthernForestBroadcastMessages => ref GlobalBroadcaster.Instance[FirestoreData.SmittysYardNorthernForestData].Messages;
    public static ref List<BroadCastDetails> SmittysYardSouthernForestBroadcastMessages => ref GlobalBroadcaster.Instance[FirestoreData.SmittysYardSouthernForestData].Messages;
    public static ref List<BroadCastDetails> SmittysYardPathBroadcastMessages => ref GlobalBroadcaster.Instance[FirestoreData.SmittysYardPathData].Messages;
    public static ref List<BroadCastDetails> SmittysYardArenaBroadcastMessages => ref GlobalBroadcaster.Instance[FirestoreData.SmittysYardArenaData].Messages;
    public static ref List<BroadCastDetails> QuarrySYBroadcastMessages => ref GlobalBroadcaster.Instance[FirestoreData.QuarrySYData].Messages;

    /// <summary>
    /// Reads the name fields, so they must be filled before it is called; a name changed afterwards
    /// doesn't reach queues already made. Each call makes a new list with new queues. Names are
    /// plain strings, so a name paired with another place's kind still compiles: check both halves
    /// of a row against each other. The basement, knightsYard, gardenaMinor and theWell set
    /// ReportsDeaf to false, while the other rows leave it at its default; keep that difference
    /// when rows are moved or copied.
    /// </summary>
    private List<SceneQueue> MakeQueues() =>
    [
        new(playerHome, FirestoreData.PlayerHomeData),
        new(basement, FirestoreData.BasementData, ReportsDeaf: false),
        new(treasureRoom, FirestoreData.TreasureRoomData),
        new(mailRoom, FirestoreData.MailRoomData),
        new(knightsYard, FirestoreData.KnightsYardData, ReportsDeaf: false),
        new(knightsYardEast, FirestoreData.KnightsYardEastData),
        new(knightsYardWest, FirestoreData.KnightsYardWestData),
        new(knightsYardSouth, FirestoreData.KnightsYardSouthData),
        new(knightsYardEastOodFeeder, FirestoreData.KnightsYardEastOodFeederData),
        new(skyHookKnightsYard, FirestoreData.SkyHookKnightsYardData),
        new(gardenaMinor, FirestoreData.GardenaMinorData, ReportsDeaf: false),
        new(gardenaMinorNorth, FirestoreData.GardenaMinorNorthData),
        new(gardenaMinorEast, FirestoreData.GardenaMinorEastData),
        new(gardenaMinorNorthEast, FirestoreData.GardenaMinorNorthEastData),
        new(gardenaMinorSouthEast, FirestoreData.GardenaMinorSouthEastData),
        new(gardenaMinorSkyPort, FirestoreData.GardenaMinorSkyPortData),
        new(theWell, FirestoreData.TheWellData, ReportsDeaf: false),
        new(gardenaMajor, FirestoreData.GardenaMajorData),
        new(gardenaMajorEast, FirestoreData.GardenaMajorEastData),
        new(gardenaMajorWest, FirestoreData.GardenaMajorWestData),
        new(oodCellar, FirestoreData.OodCellarData),
        new(oodCellarMR, FirestoreData.OodCellarMRData),
        new(oodCellarTW, FirestoreData.OodCellarTWData),
        new(igmMotherCod, FirestoreData.IGMMotherCodData),
        new(igmMaze, FirestoreData.IGMMazeData),
        new(smittysYardNorthernForest, FirestoreData.SmittysYardNorthernForestData),
        new(smittysYardSouthernForest, FirestoreData.SmittysYardSouthernForestData),
        new(smittysYardPath, FirestoreData.SmittysYardPathData),
        new(smittysYardArena, FirestoreData.SmittysYardArenaData),
        new(quarrySY, FirestoreData.QuarrySYData),
    ];
}
