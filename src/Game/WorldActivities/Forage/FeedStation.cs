namespace Lumenwise.Game.WorldActivities.Forage;

/// <summary>A table that feeds whoever comes.</summary>
public sealed class FeedStation : Component
{
    public bool collectibleAccepted;
    public bool isHotspotEnabled;
}
