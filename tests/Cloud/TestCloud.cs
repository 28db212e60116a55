/*
 * Sets up a cloud for one test: a temporary folder, a fake clock and one set of settings, shared
 * by all its devices. NewDevice gives each device a folder of its own but the same "cloud" folder.
 * With the kind "inside" only the given values count; any other kind adds the addresses of the
 * emulators from the environment. Register and TakeAddress do their work differently depending on
 * whether the accounts are inside. Dispose ends the devices before it deletes the folder.
 */
using System.Text.Json.Nodes;
using Lumenwise.Cloud;
using Microsoft.Extensions.Time.Testing;

namespace Lumenwise.Tests.Cloud;

/// <summary>A cloud with nothing in it, and devices that use it.</summary>
internal sealed class TestCloud : IDisposable
{
    private readonly List<CloudServices> devices = [];
    private readonly CloudSettings settings;

    public TestCloud(string kind = "inside", params (string Name, string Value)[] values)
    {
        // A name that comes twice makes ToDictionary throw, so a test can't replace a setting that
        // Emulators gives.
        var all = values.Concat(kind == "inside" ? [] : Emulators()).ToDictionary(value => value.Name, value => value.Value);
        settings = new CloudSettings(all.GetValueOrDefault);
        // Needs the settings above. It becomes device-0, and the first that a test adds is
        // device-1.
        Device = NewDevice();
    }

    public static bool HasEmulators => AccountsHost is not null;

    /// <summary>What is kept, as files.</summary>
    public string Folder { get; } = Directory.CreateTempSubdirectory("cloud-").FullName;

    /// <summary>
    /// Stands still until a test calls Advance, so whatever waits on it waits for the test.
    /// </summary>
    public FakeTimeProvider Time { get; } = new(DateTimeOffset.Parse("2026-12-20T06:35:21Z"));

    public CloudServices Device { get; }

    /// <summary>An address that nobody has used yet.</summary>
    public static string NewMail(string name = "ann") => $"{name}+{Guid.NewGuid():N}@example.com";

    public CloudServices NewDevice()
    {
        var device = new CloudServices(settings, Path.Combine(Folder, $"device-{devices.Count}"), Path.Combine(Folder, "cloud"), Time);
        devices.Add(device);
        return device;
    }

    /// <summary>Another device, signed in to a new account.</summary>
    public async Task<CloudServices> NewPlayer(string name = "ann")
    {
        var device = NewDevice();
        await Register(device, NewMail(name));
        return device;
    }

    /// <summary>Makes an account with a key that was mailed to its owner.</summary>
    public static async Task Register(CloudServices device, string mail, string key = "garden42")
    {
        // Inside, the key is mailed before the account is made with it. With an outside service
        // the account comes first, and Confirm then replaces it by one with a verified address.
        if (CloudSettings.IsInside(device.Settings.Accounts))
            await device.Functions.Call("sendMail", new Dictionary<string, string> { ["mailType"] = "SecretKeyForNewUser", ["mailID"] = mail, ["sKey"] = key });
        await device.Accounts.Create(mail, key);
        if (!CloudSettings.IsInside(device.Settings.Accounts))
            await Confirm(device, key);
    }

    /// <summary>The service has mailed somebody that an account wants her address, and she has clicked. Inside the program an account keeps its own.</summary>
    public static async Task TakeAddress(CloudServices device, string mail, string key = "garden42")
    {
        if (CloudSettings.IsInside(device.Settings.Accounts))
            return;
        // The update wants the account's ID, which is found by the address that the device is
        // signed in with.
        var found = await AskProject(device, "accounts:lookup", new() { ["email"] = new JsonArray(device.Accounts.Mail) });
        // A JSON node can have only one parent, so the ID is cloned before it goes into the new
        // object.
        await AskProject(device, "accounts:update", new() { ["localId"] = found["users"]![0]!["localId"]!.DeepClone(), ["email"] = mail, ["emailVerified"] = true });
        await device.Accounts.SignIn(mail, key);
    }

    /// <summary>The text of the newest mail.</summary>
    public string LastMail() => File.ReadAllText(Directory.GetFiles(Path.Combine(Folder, "cloud", "outbox")).Order().Last());

    public void Dispose()
    {
        // First the devices, since on Windows a file that is still open would keep the folder from
        // being deleted.
        devices.ForEach(device => device.Dispose());
        Directory.Delete(Folder, recursive: true);
    }

    // As the project does it for whoever has read his mail.
    private static async Task Confirm(CloudServices device, string key)
    {
        // Read before Delete, which ends the account that the address belongs to.
        var mail = device.Accounts.Mail!;
        await device.Accounts.Delete();
        // Makes the account anew with the same address and key, but already verified; the device
        // then signs in to it.
        await AskProject(device, "accounts", new() { ["localId"] = $"{mail}:1", ["email"] = mail, ["emailVerified"] = true, ["password"] = key });
        await device.Accounts.SignIn(mail, key);
    }

    private static async Task<JsonNode> AskProject(CloudServices device, string what, JsonObject body)
    {
        // The emulator takes the token "owner" for an administrator, who may change any account.
        using var project = new HttpClient { DefaultRequestHeaders = { Authorization = new("Bearer", "owner") } };
        using var content = new StringContent(body.ToJsonString(), null, "application/json");
        using var answer = await project.PostAsync(new Uri($"{device.Settings.Accounts}/projects/demo-game/{what}"), content);
        // A refusal throws here, so a failed preparation isn't mistaken for a failure of what is
        // tested.
        return JsonNode.Parse(await answer.EnsureSuccessStatusCode().Content.ReadAsStringAsync())!;
    }

    /// <summary>
    /// Null where no emulator is set, and HasEmulators goes by this one alone.
    /// </summary>
    private static string? AccountsHost => Environment.GetEnvironmentVariable("FIREBASE_AUTH_EMULATOR_HOST");

    private static (string Name, string Value)[] Emulators() =>
    [
        ("project", "demo-game"),
        ("accounts", $"http://{AccountsHost}/identitytoolkit.googleapis.com/v1"),
        ("tokens", $"http://{AccountsHost}/securetoken.googleapis.com/v1"),
        ("documents", $"http://{Environment.GetEnvironmentVariable("FIRESTORE_EMULATOR_HOST")}/v1"),
        ("functions", $"http://{Environment.GetEnvironmentVariable("FUNCTIONS_EMULATOR_HOST") ?? "127.0.0.1:1"}/demo-game/us-central1"),
    ];
}
