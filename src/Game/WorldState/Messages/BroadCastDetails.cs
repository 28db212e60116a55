namespace Lumenwise.Game.WorldState.Messages;

/// <summary>A message for a hotspot in some scene: whether it is on from now on, and which method of its object to call. Stored as it is.</summary>
public sealed record BroadCastDetails
{
    private const string Separator = "/n";

    public string objectName = "";
    public bool status;
    public string message = "";

    /// <summary>Reads "QEV_Basement/nBroiler/nTrue/nHeatUp". None if it is no such text.</summary>
    public static (string SceneName, BroadCastDetails Details)? Parse(string text) =>
        text.Split(Separator) is [var scene, var name, var status, var message, ..] && bool.TryParse(status, out var isOn)
            ? (scene, new BroadCastDetails { objectName = name, status = isOn, message = message })
            : null;
}
