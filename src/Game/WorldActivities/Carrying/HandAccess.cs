namespace Lumenwise.Game.WorldActivities.Carrying;

/// <summary>What the player carries.</summary>
internal static class HandAccess
{
    extension(Player player)
    {
        /// <summary>Whatever is carried hangs on it.</summary>
        public GameObject? Hand => player.Object.FindBelow<Handable>()?.held.Object;

        public HandableItem? CarriedItem => player.Object.FindBelow<HandableItem>();
    }
}
