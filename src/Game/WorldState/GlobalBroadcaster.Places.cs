/*
 * Ties thirty places to their queues of waiting messages and gives callers a named way into each
 * one. MakeQueues joins a scene name, set on the broadcaster, to its FirestoreData kind. The
 * static properties then go by the kind alone, through GlobalBroadcaster.Instance and its indexer,
 * and don't look at the scene name. Reading gives the queue's Messages; assigning hands the list
 * to that queue's Replace. A place thus has four pieces that must agree: a kind, a name field, a
 * property and a row in MakeQueues.
 */
namespace Lumenwise.Game.WorldState;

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
    /// Being static, it spares callers the instance, but each access asks
    /// GlobalBroadcaster.Instance anew, so the answer comes from whichever broadcaster is the
    /// instance at that moment. The name lacks the Broadcast that the other 29 carry, so a search
    /// for BroadcastMessages misses it.
    /// </summary>
    public static List<BroadCastDetails> PlayerHomeMessages
    {
        get => GlobalBroadcaster.Instance[FirestoreData.PlayerHomeData].Messages;
        // This is a method call in the shape of an assignment: the list goes to Replace on the
        // queue found under this kind, and what becomes of the messages that waited before is
        // decided there. PlayerHomeMessages = [] runs Replace with an empty list.
        set => GlobalBroadcaster.Instance[FirestoreData.PlayerHomeData].Replace(value);
    }

    /// <summary>
    /// AnnouncementManager addresses its oven and generator messages by the scene name
    /// QEV_Basement, whereas this property picks the queue by kind. The two are joined only by the
    /// row in MakeQueues that pairs the field basement with BasementData.
    /// </summary>
    public static List<BroadCastDetails> BasementBroadcastMessages
    {
        get => GlobalBroadcaster.Instance[FirestoreData.BasementData].Messages;
        set => GlobalBroadcaster.Instance[FirestoreData.BasementData].Replace(value);
    }

    public static List<BroadCastDetails> TreasureRoomBroadcastMessages
    {
        get => GlobalBroadcaster.Instance[FirestoreData.TreasureRoomData].Messages;
        set => GlobalBroadcaster.Instance[FirestoreData.TreasureRoomData].Replace(value);
    }

    public static List<BroadCastDetails> MailRoomBroadcastMessages
    {
        get => GlobalBroadcaster.Instance[FirestoreData.MailRoomData].Messages;
        set => GlobalBroadcaster.Instance[FirestoreData.MailRoomData].Replace(value);
    }

    /// <summary>
    /// It covers one scene, not the whole yard: east, west, south, the feeder and the sky hook each
    /// have a kind of their own. Whoever wants to replace the messages of all of them has six
    /// properties to assign.
    /// </summary>
    public static List<BroadCastDetails> KnightsYardBroadcastMessages
    {
        get => GlobalBroadcaster.Instance[FirestoreData.KnightsYardData].Messages;
        set => GlobalBroadcaster.Instance[FirestoreData.KnightsYardData].Replace(value);
    }

    public static List<BroadCastDetails> KnightsYardEastBroadcastMessages
    {
        get => GlobalBroadcaster.Instance[FirestoreData.KnightsYardEastData].Messages;
        set => GlobalBroadcaster.Instance[FirestoreData.KnightsYardEastData].Replace(value);
    }

    public static List<BroadCastDetails> KnightsYardWestBroadcastMessages
    {
        get => GlobalBroadcaster.Instance[FirestoreData.KnightsYardWestData].Messages;
        set => GlobalBroadcaster.Instance[FirestoreData.KnightsYardWestData].Replace(value);
    }

    public static List<BroadCastDetails> KnightsYardSouthBroadcastMessages
    {
        get => GlobalBroadcaster.Instance[FirestoreData.KnightsYardSouthData].Messages;
        set => GlobalBroadcaster.Instance[FirestoreData.KnightsYardSouthData].Replace(value);
    }

    /// <summary>
    /// Two kinds begin with KnightsYardEast. The compiler accepts either of them here, so a mix-up
    /// would show only as messages that wait for the wrong scene.
    /// </summary>
    public static List<BroadCastDetails> KnightsYardEastOodFeederBroadcastMessages
    {
        get => GlobalBroadcaster.Instance[FirestoreData.KnightsYardEastOodFeederData].Messages;
        set => GlobalBroadcaster.Instance[FirestoreData.KnightsYardEastOodFeederData].Replace(value);
    }

    public static List<BroadCastDetails> SkyHookKnightsYardBroadcastMessages
    {
        get => GlobalBroadcaster.Instance[FirestoreData.SkyHookKnightsYardData].Messages;
        set => GlobalBroadcaster.Instance[FirestoreData.SkyHookKnightsYardData].Replace(value);
    }

    public static List<BroadCastDetails> GardenaMinorBroadcastMessages
    {
        get => GlobalBroadcaster.Instance[FirestoreData.GardenaMinorData].Messages;
        set => GlobalBroadcaster.Instance[FirestoreData.GardenaMinorData].Replace(value);
    }

    public static List<BroadCastDetails> GardenaMinorNorthBroadcastMessages
    {
        get => GlobalBroadcaster.Instance[FirestoreData.GardenaMinorNorthData].Messages;
        set => GlobalBroadcaster.Instance[FirestoreData.GardenaMinorNorthData].Replace(value);
    }

    public static List<BroadCastDetails> GardenaMinorEastBroadcastMessages
    {
        get => GlobalBroadcaster.Instance[FirestoreData.GardenaMinorEastData].Messages;
        set => GlobalBroadcaster.Instance[FirestoreData.GardenaMinorEastData].Replace(value);
    }

    /// <summary>
    /// North-east is a place of its own, not north and east together: it is looked up under its own
    /// kind and gathers nothing from those two.
    /// </summary>
    public static List<BroadCastDetails> GardenaMinorNorthEastBroadcastMessages
    {
        get => GlobalBroadcaster.Instance[FirestoreData.GardenaMinorNorthEastData].Messages;
        set => GlobalBroadcaster.Instance[FirestoreData.GardenaMinorNorthEastData].Replace(value);
    }

    public static List<BroadCastDetails> GardenaMinorSouthEastBroadcastMessages
    {
        get => GlobalBroadcaster.Instance[FirestoreData.GardenaMinorSouthEastData].Messages;
        set => GlobalBroadcaster.Instance[FirestoreData.GardenaMinorSouthEastData].Replace(value);
    }

    public static List<BroadCastDetails> GardenaMinorSkyPortBroadcastMessages
    {
        get => GlobalBroadcaster.Instance[FirestoreData.GardenaMinorSkyPortData].Messages;
        set => GlobalBroadcaster.Instance[FirestoreData.GardenaMinorSkyPortData].Replace(value);
    }

    public static List<BroadCastDetails> TheWellBroadcastMessages
    {
        get => GlobalBroadcaster.Instance[FirestoreData.TheWellData].Messages;
        set => GlobalBroadcaster.Instance[FirestoreData.TheWellData].Replace(value);
    }

    /// <summary>
    /// The major and the minor Gardena both have an east, and those two properties differ in one
    /// word only. Check the kind as well as the name when copying a block from one group to the
    /// other.
    /// </summary>
    public static List<BroadCastDetails> GardenaMajorBroadcastMessages
    {
        get => GlobalBroadcaster.Instance[FirestoreData.GardenaMajorData].Messages;
        set => GlobalBroadcaster.Instance[FirestoreData.GardenaMajorData].Replace(value);
    }

    public static List<BroadCastDetails> GardenaMajorEastBroadcastMessages
    {
        get => GlobalBroadcaster.Instance[FirestoreData.GardenaMajorEastData].Messages;
        set => GlobalBroadcaster.Instance[FirestoreData.GardenaMajorEastData].Replace(value);
    }

    public static List<BroadCastDetails> GardenaMajorWestBroadcastMessages
    {
        get => GlobalBroadcaster.Instance[FirestoreData.GardenaMajorWestData].Messages;
        set => GlobalBroadcaster.Instance[FirestoreData.GardenaMajorWestData].Replace(value);
    }

    /// <summary>
    /// The plain cellar is a third place beside MR and TW, not a sum of them; its messages have to
    /// be read separately from theirs.
    /// </summary>
    public static List<BroadCastDetails> OodCellarBroadcastMessages
    {
        get => GlobalBroadcaster.Instance[FirestoreData.OodCellarData].Messages;
        set => GlobalBroadcaster.Instance[FirestoreData.OodCellarData].Replace(value);
    }

    public static List<BroadCastDetails> OodCellarMRBroadcastMessages
    {
        get => GlobalBroadcaster.Instance[FirestoreData.OodCellarMRData].Messages;
        set => GlobalBroadcaster.Instance[FirestoreData.OodCellarMRData].Replace(value);
    }

    public static List<BroadCastDetails> OodCellarTWBroadcastMessages
    {
        get => GlobalBroadcaster.Instance[FirestoreData.OodCellarTWData].Messages;
        set => GlobalBroadcaster.Instance[FirestoreData.OodCellarTWData].Replace(value);
    }

    /// <summary>
    /// The property and the kind write IGM in capitals, the scene field writes igm, so a search
    /// that minds case finds only some of the pieces of this place.
    /// </summary>
    public static List<BroadCastDetails> IGMMotherCodBroadcastMessages
    {
        get => GlobalBroadcaster.Instance[FirestoreData.IGMMotherCodData].Messages;
        set => GlobalBroadcaster.Instance[FirestoreData.IGMMotherCodData].Replace(value);
    }

    public static List<BroadCastDetails> IGMMazeBroadcastMessages
    {
        get => GlobalBroadcaster.Instance[FirestoreData.IGMMazeData].Messages;
        set => GlobalBroadcaster.Instance[FirestoreData.IGMMazeData].Replace(value);
    }

    public static List<BroadCastDetails> SmittysYardNorthernForestBroadcastMessages
    {
        get => GlobalBroadcaster.Instance[FirestoreData.SmittysYardNorthernForestData].Messages;
        set => GlobalBroadcaster.Instance[FirestoreData.SmittysYardNorthernForestData].Replace(value);
    }

    public static List<BroadCastDetails> SmittysYardSouthernForestBroadcastMessages
    {
        get => GlobalBroadcaster.Instance[FirestoreData.SmittysYardSouthernForestData].Messages;
        set => GlobalBroadcaster.Instance[FirestoreData.SmittysYardSouthernForestData].Replace(value);
    }

    public static List<BroadCastDetails> SmittysYardPathBroadcastMessages
    {
        get => GlobalBroadcaster.Instance[FirestoreData.SmittysYardPathData].Messages;
        set => GlobalBroadcaster.Instance[FirestoreData.SmittysYardPathData].Replace(value);
    }

    public static List<BroadCastDetails> SmittysYardArenaBroadcastMessages
    {
        get => GlobalBroadcaster.Instance[FirestoreData.SmittysYardArenaData].Messages;
        set => GlobalBroadcaster.Instance[FirestoreData.SmittysYardArenaData].Replace(value);
    }

    /// <summary>
    /// It is the last place in the fields, the properties and the rows alike. Another one belongs
    /// behind it in each of them, so that the order of the kinds is kept.
    /// </summary>
    public static List<BroadCastDetails> QuarrySYBroadcastMessages
    {
        get => GlobalBroadcaster.Instance[FirestoreData.QuarrySYData].Messages;
        set => GlobalBroadcaster.Instance[FirestoreData.QuarrySYData].Replace(value);
    }

    /// <summary>
    /// Builds a fresh queue for each place with the scene names as they are at the time of the
    /// call. The name fields must therefore be filled before it runs, and a field changed later
    /// doesn't reach a queue already built. Since the names are all plain strings, the compiler
    /// can't notice two swapped rows: with basement beside MailRoomData, the mail room's messages
    /// would be tied to the basement's scene. Four places switch ReportsDeaf off: the basement, the
    /// knight's yard, Gardena Minor and the well; the other 26 take the parameter's default.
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
