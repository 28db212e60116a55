namespace Lumenwise.Game.WorldState.Messages;

/// <summary>Brings messages to hotspots: at once in the scene on screen, in others when the player comes there next.</summary>
public sealed partial class GlobalBroadcaster : Component
{
    /// <summary>Game seconds after which a scene gets what has waited for it.</summary>
    private const double DeliveryTime = 0.1;

    private static readonly PerRun<bool> isDuvuzActivated = new();
    private static readonly PerRun<ObjectBroadcaster[]> currentSceneObjects = new(() => []);

    private List<SceneQueue> queues = [];

    /// <summary>The friend in the quarry has been told, once in this run.</summary>
    public static ref bool IsDuvuzActivated => ref isDuvuzActivated.Value;

    /// <summary>Whoever could be reached when the last scene came.</summary>
    public static ref ObjectBroadcaster[] CurrentSceneObjects => ref currentSceneObjects.Value;

    public IReadOnlyList<SceneQueue> Queues => queues;

    public SceneQueue this[FirestoreData kind] => queues.Find(queue => queue.Kind == kind) ?? throw new ArgumentException($"{kind} is no place.");

    /// <summary>Delivers a text such as "QEV_Basement/nBroiler/nTrue/nHeatUp". What is no message is logged and left out.</summary>
    public static void Send(string message)
    {
        var (log, here) = (Run.Current.Log, Run.Current.Scenes.Current.Name);
        log.Write($"Message is {message}");
        if (BroadCastDetails.Parse(message) is not var (scene, details))
        {
            log.Write($"\"{message}\" is no message.", LogType.Warning);
            return;
        }

        if (scene == here)
            log.Write("The Scene Name Is Same");
        SegregateMessages(scene, details);
    }

    /// <summary>Delivers to a scene by name. One that is neither on screen nor known gets nothing.</summary>
    public static void SegregateMessages(string sceneName, BroadCastDetails objectDetails)
    {
        if (Run.Current.Scenes.Current.Name == sceneName)
        {
            Apply(objectDetails, isLogged: true);
            return;
        }

        foreach (var queue in GlobalBroadcaster.Instance.queues)
            if (queue.SceneName == sceneName && !(queue.Kind == FirestoreData.BasementData && CheckMessagesAlreadyExist(objectDetails)))
                queue.Messages.Add(objectDetails);
    }

    /// <summary>From now on nobody here can be reached, until the next scene comes.</summary>
    public static void ClearCurrentSceneBroadcasters() => CurrentSceneObjects = [];

    /// <summary>Whether the same message waits for the basement.</summary>
    public static bool CheckMessagesAlreadyExist(BroadCastDetails objectDetails)
    {
        var exists = BasementBroadcastMessages.Contains(objectDetails);
        Run.Current.Log.Write($"{(exists ? "Checking Basement" : "Basement")} message - {objectDetails.objectName} {objectDetails.status} {objectDetails.message}");
        return exists;
    }

    /// <summary>Serves all objects of that name in the scene on screen.</summary>
    internal static void Apply(BroadCastDetails details, bool isLogged = false)
    {
        foreach (var receiver in CurrentSceneObjects)
        {
            if (!receiver.Exists() || receiver.Object.Name != details.objectName || receiver.objectHotspot is null)
                continue;

            if (isLogged)
                Run.Current.Log.Write($"Sending Message to current scene - {details.objectName} - {details.message}");
            receiver.Take(details);
        }
    }

    protected override void OnCreated() => queues = MakeQueues();
    protected override void OnEnabled() => Run.Scenes.Loaded += Gather;
    protected override void OnDisabled() => Run.Scenes.Loaded -= Gather;

    private void Gather()
    {
        CurrentSceneObjects = [.. Run.Root.FindAll<ObjectBroadcaster>()];
        if (queues.Find(queue => queue.SceneName == Run.Scenes.Current.Name) is not { } waiting)
            return;

        waiting.Delivery?.Stop();
        waiting.Delivery = Start(Deliver(waiting, CurrentSceneObjects));
    }

    private IEnumerator<Wait> Deliver(SceneQueue queue, ObjectBroadcaster[] receivers)
    {
        yield return Wait.Seconds(DeliveryTime);
        if (Run.Scenes.Current.Name != queue.SceneName)
            yield break; // the player has left again: it all waits for the next time

        var messages = queue.Messages;
        queue.Messages = [];
        foreach (var receiver in receivers)
            foreach (var details in messages)
                if (receiver.Exists() && receiver.Object.Name == details.objectName && receiver.objectHotspot is not null && !receiver.Take(details) && queue.ReportsDeaf)
                    Run.Log.Write($"{details.objectName} has no {details.message}");
    }
}
