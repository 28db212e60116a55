namespace Lumenwise.Game.WorldActivities.Carrying;

/// <summary>The places that have a cupboard of their own, called like their scenes. Names and order stay.</summary>
public enum HandableSceneName
{
    None, QEV_Loft, QEV_PlayerHome, QEV_KnightsYard, QEV_GardenaMinorNorth, QEV_GardenaMajor, QEV_GardenaMajorEast, QEV_GardenaMajorWest,
    QEV_MarshesFestival, QEV_MarshesBeast,
}
