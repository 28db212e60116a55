using Lumenwise.Cloud.Documents;
using Lumenwise.Cloud.Local;
using Lumenwise.Cloud.Services;

namespace Lumenwise.Cloud;

/// <summary>
/// All that the game says to the outside. Every call can be cancelled, ends in a <see cref="CloudException"/> if it fails, and what follows it goes on where the caller waits.
/// </summary>
public sealed class CloudServices : IDisposable
{
    private readonly HttpMessageInvoker network;

    /// <summary>Devices have a data folder each. They share a cloud if they share its folder, or the settings lead to the same.</summary>
    /// <param name="isWatched">Somebody sees the game that asks: then long work is done beside it.</param>
    public CloudServices(CloudSettings settings, string dataFolder, string cloudFolder, TimeProvider time, bool isWatched = true)
    {
        Helper = new Helper(isWatched);
        Local = new LocalCloud(cloudFolder, time, Helper);
        Connection = new Connection(Local, time);
        network = new HttpMessageInvoker(Connection);
        var calls = new Calls(network, settings, time);
        Accounts = new Accounts(calls, time);
        Documents = new DocumentStore(Accounts, settings, Helper);
        EventLog = new EventLog(Accounts, settings);
        Functions = new Functions(Accounts, settings);
        RemoteValues = new RemoteValues(calls);
        Files = new FileStorage(Accounts, settings);
        Speech = new Speech(calls);
        Web = new Web(calls);
        Mailer = new Mailer(Connection, Local.Outbox, settings, time);
        Secrets = new SecretStore(Path.Combine(dataFolder, "secrets"), settings.Accounts);
        Settings = settings;
    }

    public CloudSettings Settings { get; }
    public Connection Connection { get; }
    public Accounts Accounts { get; }
    public DocumentStore Documents { get; }
    public EventLog EventLog { get; }
    public Functions Functions { get; }
    public RemoteValues RemoteValues { get; }
    public FileStorage Files { get; }
    public Speech Speech { get; }
    public Web Web { get; }
    public Mailer Mailer { get; }
    public SecretStore Secrets { get; }

    /// <summary>For whatever takes long, as the keys in <see cref="Secrets"/> do.</summary>
    public Helper Helper { get; }

    /// <summary>The cloud inside the program. Nothing reaches it if the settings lead elsewhere.</summary>
    public LocalCloud Local { get; }

    public void Dispose() => network.Dispose();
}
