/*
 * Gives no member an explicit value, so position alone sets the number: PlayerInfo is 0, and so
 * also the default, and KnightsYardData is 10. Adding or moving a member in the middle renumbers
 * those that come after it and changes their turn in sending; one added at the end leaves the
 * others as they are.
 */
namespace Lumenwise.Game;

/// <summary>The kinds of progress that have a copy in the cloud, in the order in which they are sent.</summary>
public enum FirestoreData
{
    PlayerInfo, ProfileInfo, UnlockedScenes, GoalsData, SceneData, SpellsData, PlayerHomeData, BasementData, TreasureRoomData, MailRoomData,
    KnightsYardData, KnightsYardEastData, KnightsYardWestData, KnightsYardSouthData, KnightsYardEastOodFeederData, SkyHookKnightsYardData,
    GardenaMinorData, GardenaMinorNorthData, GardenaMinorEastData, GardenaMinorNorthEastData, GardenaMinorSouthEastData, GardenaMinorSkyPortData,
    TheWellData, GardenaMajorData, GardenaMajorEastData, GardenaMajorWestData, OodCellarData, OodCellarMRData, OodCellarTWData, IGMMotherCodData,
    IGMMazeData, SmittysYardNorthernForestData, SmittysYardSouthernForestData, SmittysYardPathData, SmittysYardArenaData, QuarrySYData,
    DroppableData, NotificationData, AvatarData, ForageData, TimedEventData, BackPackData, CabinetData, TaskListData, MainData, PlayerData,
    LevelData, SaveSlotData, NumberOfSolCellItems, ACPlayerPrefSaveData, CurrentProfileData,
}
