using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Sync;

/// <summary>Looks again and again whether the internet can be reached.</summary>
public sealed class NetworkStatusManager : Component
{
    /// <summary>Real seconds from one look to the next.</summary>
    private const double Pause = 2;

    /// <summary>Real seconds until the title is there for certain. To reach for the cloud takes a while at first, and nobody shall wait for that.</summary>
    internal const double FirstPicture = 0.1;

    private static readonly PerRun<bool> isInternetConnected = new();
    private static readonly PerRun<bool> isOut = new();
    private static readonly PerRun<bool> isTold = new();

    /// <summary>Real seconds after which no answer means no network.</summary>
    public int timeout = 5;

    /// <summary>Tells the player that there is no network, and takes that back.</summary>
    public ActionList? enableNetworkStatusUIActionList;

    public ActionList? disableNetworkStatusUIActionList;

    /// <summary>As the last look found it; at first it isn't known, and false.</summary>
    public static bool IsInternetConnected => isInternetConnected.Value;

    /// <summary>There is no network, as far as is known.</summary>
    internal static bool IsOut => isOut.Value;

    public static ActionList? EnableNetworkStatusUIActionList => NetworkStatusManager.Instance.enableNetworkStatusUIActionList;
    public static ActionList? DisableNetworkStatusUIActionList => NetworkStatusManager.Instance.disableNetworkStatusUIActionList;

    /// <summary>Tells the player, once: in a train the network comes and goes.</summary>
    internal static void TellOnce()
    {
        if (!isTold.Value)
            EnableNetworkStatusUIActionList?.Play();
        isTold.Value = true;
    }

    protected override void OnFirstFrame() => Start(Watch());

    private IEnumerator<Wait> Watch()
    {
        yield return Wait.RealSeconds(FirstPicture);
        while (true)
        {
            using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(timeout), Run.Alarms);
            var answer = Run.Cloud.Web.IsReachable(patience.Token);
            yield return answer;
            isInternetConnected.Value = answer.Result;
            if (!IsInternetConnected && !IsOut)
                Run.Log.Write("No internet connection");
            var isBack = IsInternetConnected && IsOut;
            isOut.Value = !IsInternetConnected;
            if (isBack)
            {
                Run.Log.Write("Internet connection available ");
                disableNetworkStatusUIActionList?.Play();
                if (Chronicle.IsLoginCompleted)
                    FirestoreManager.Instance.SendSoon(); // what was saved meanwhile
            }

            yield return Wait.RealSeconds(Pause);
        }
    }
}
