using Lumenwise.Cloud;
using Lumenwise.Cloud.Documents;
using static Lumenwise.Game.Sync.Tribes.TribePlaces;

namespace Lumenwise.Game.Sync.Tribes;

/// <summary>Documents that others can read. Whoever reads one for too long holds on to it: nobody can change it then, nor what is to change with it.</summary>
internal static class HeldDocuments
{
    /// <summary>What the service says of one that is held.</summary>
    public const string HELD = "ABORTED";

    private const int MostTogether = 200; // changes

    /// <summary>All of it changes at once; or all but what somebody holds on to. That stays, and keeps nothing else from ending.</summary>
    /// <returns>What stays.</returns>
    public static async Task<List<Change>> EndAll(IEnumerable<Change> changes)
    {
        var left = new List<Change>();
        foreach (var together in changes.Chunk(MostTogether))
            if (!await TryCommit(together))
                left.AddRange(await EndApart(together));
        return left;
    }

    /// <summary>What lies with the family changes at once or not at all: whoever still sees a child stays in his tribe, where he can be taken out. What lies with him is his to hold.</summary>
    public static async Task<bool> TryPart(IEnumerable<Change> changes)
    {
        var sides = changes.ToLookup(change => IsOwn(NamesOf(change)));
        if (!await TryCommit([.. sides[true]]))
            return false;

        await Task.WhenAll(sides[false].Select(change => TryCommit([change])));
        return true;
    }

    /// <summary>False: somebody holds on to one of these documents, or has put something of his own in its place.</summary>
    public static async Task<bool> TryCommit(IReadOnlyCollection<Change> changes)
    {
        try
        {
            if (changes.Count > 0)
                await Documents.Commit(changes);
            return true;
        }
        catch (CloudException refusal) when (refusal.Word is HELD or "PERMISSION_DENIED" or "INVALID_ARGUMENT")
        {
            Run.Current.Log.Write($"Not all can end together: {refusal.Message}");
            return false;
        }
    }

    /// <summary>What others have written is perhaps no place. Then there is nothing to end.</summary>
    public static Change[] TryDelete(Func<DocumentPath> place)
    {
        try
        {
            return [Change.Delete(place())];
        }
        catch (CloudException)
        {
            return [];
        }
    }

    private static async Task<IEnumerable<Change>> EndApart(IReadOnlyCollection<Change> changes)
    {
        var shared = changes.ToLookup(change => IsShared(NamesOf(change)));
        if (shared[false].ToList() is [_, ..] own)
            await Documents.Commit(own);
        var tries = await Task.WhenAll(shared[true].Select(async change => (Change: change, IsDone: await TryCommit([change]))));
        return tries.Where(one => !one.IsDone).Select(one => one.Change);
    }

    private static string[] NamesOf(Change change) => $"{change.Path}".Split('/');

    private static bool IsOwn(string[] path) => path[1] == Own;

    // These can be read by others, or the cloud's rules look there when others ask.
    private static bool IsShared(string[] path) => !IsOwn(path) || path is [_, _, SENDERS_COLLECTION, _] or [_, _, FirestoreManager.PROFILES_COLLECTION, _]
        or [_, _, FirestoreManager.PROFILES_COLLECTION, _, FRIENDS_COLLECTION, _] or [_, _, FirestoreManager.PROFILES_COLLECTION, _, FirestoreManager.PROFILE_INFO_COLLECTION, FirestoreManager.FACES];
}
