using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Saves;

/// <summary>Looks again and again whether the internet can be reached.</summary>
public sealed class NetworkStatusManager : Component
{
    /// <summary>Real seconds from one look to the next.</summary>
    private const double Pause = 2;

    private static readonly PerRun<bool> isInternetConnected = new();

    /// <summary>Real seconds after which no answer means no network.</summary>
    public int timeout = 5;

    /// <summary>Tells the player that there is no network, and takes that back.</summary>
    public ActionList? enableNetworkStatusUIActionList;

    public ActionList? disableNetworkStatusUIActionList;

    /// <summary>As the last look found it; at first it isn't known, and false.</summary>
    public static bool IsInternetConnected => isInternetConnected.Value;

    public static ActionList? EnableNetworkStatusUIActionList => NetworkStatusManager.Instance.enableNetworkStatusUIActionList;
    public static ActionList? DisableNetworkStatusUIActionList => NetworkStatusManager.Instance.disableNetworkStatusUIActionList;

    protected override void OnFirstFrame() => Start(Watch());

    private IEnumerator<Wait> Watch()
    {
        var isOut = false;
        while (true)
        {
            using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(timeout), Run.Alarms);
            var answer = Run.Cloud.Web.IsReachable(patience.Token);
            yield return answer;
            isInternetConnected.Value = answer.Result;
            if (!IsInternetConnected && !isOut)
                Run.Log.Write("No internet connection");
            if (IsInternetConnected && isOut)
            {
                Run.Log.Write("Internet connection available ");
                disableNetworkStatusUIActionList?.Play();
            }

            isOut = !IsInternetConnected;
            yield return Wait.RealSeconds(Pause);
        }
    }
}
