namespace Lumenwise.Game.Saves;

public enum PersistentEngineDataHandler { SaveData, LoadData, DeleteData, ClearData }

/// <summary>Clears the progress that is kept beside the save slots, or deletes it. Saving and loading come by themselves.</summary>
[Title("Manage Persistent Engine Data")]
public sealed class ActionPersistentEngine : AdventureAction
{
    public PersistentEngineDataHandler saveType;

    protected override void Act()
    {
        if (saveType == PersistentEngineDataHandler.ClearData)
            PersistentEngineManager.ClearPersistentEngineData();
        else if (saveType == PersistentEngineDataHandler.DeleteData)
            PersistentEngineManager.DeletePersistentEngineData();
    }
}
