using Lumenwise.Adventure.Actions;

namespace Lumenwise.Tests.Game;

/// <summary>The game's own content, with a few small places of the test in it.</summary>
internal static class Story
{
    private const string Household = """{ "template": "story", "lives": "Run" }""";

    /// <summary>An object with a list that counts how often it is played. Others follow it.</summary>
    public const string Counter = """{ "name": "Count", "ActionList": { "actions": [ { "ActionSetVariable": { "variable": 25, "value": 1, "adds": true } } ] } }, """;

    /// <summary>Starts at home, with these objects in each place.</summary>
    public static Run Start(params (string Place, string Objects)[] places) => StartIn("", places);

    /// <summary>The same, with a folder for saves.</summary>
    public static Run StartIn(string folder, params (string Place, string Objects)[] places) => StartIn(folder, null, places);

    /// <summary>The same, and something is done before the first scene opens. It is the first place, unless another one is named.</summary>
    public static Run StartIn(string folder, Action<Run>? before, params (string Place, string Objects)[] places) => StartIn(folder, before, places[0].Place, places);

    public static Run StartIn(string folder, Action<Run>? before, string first, (string Place, string Objects)[] places)
    {
        var scenes = places.Index().Select(scene => ($"scenes/{scene.Item.Place}", $$"""
            { "name": "{{scene.Item.Place}}", "SceneSettings": { "number": {{scene.Index + 1}} }, "children": [ {{(scene.Index == 0 ? $"{Household}, " : "")}}{{scene.Item.Objects}} ] }
            """));
        var own = TestRun.Files([.. scenes]);
        var run = new Run(path => own(path) ?? ReadContent(path), TestRun.Components) { DataFolder = folder };
        run.Do(() => before?.Invoke(run));
        run.Open(first);
        run.Advance(0.3);
        return run;
    }

    /// <summary>How often the list of <see cref="Counter"/> was played.</summary>
    public static int Counted(this Run run) => run.Variables.GetInt(25);

    /// <summary>Taps somebody, and listens until nobody speaks.</summary>
    public static List<string> TalkTo(this Run run, string friend)
    {
        List<string> lines = [];
        run.Call($"{friend}.Hotspot.Tap");
        do
        {
            run.Frame(0.02);
            if (run.Newest<SubtitlePanel>()?.Current is { } line && lines.LastOrDefault() != line.text)
                lines.Add(line.text);
        }
        while (ActionRunner.Instance.IsBlocked);
        return lines;
    }

    /// <summary>Which of its exits a check takes.</summary>
    public static bool Asks(this Run run, AdventureCheck check)
    {
        const int answer = 27;

        check.yes.Add(new ActionSetVariable { variable = answer, value = 1 });
        run.Play(new ActionSetVariable { variable = answer }, check);
        return run.Variables.GetInt(answer) == 1;
    }

    public static void Play(this Run run, params List<AdventureAction> actions) => run.Do(run.Scenes.Current.Add(new ActionList { actions = actions }).Play);

    public static void Save(this Run run, int slot)
    {
        run.Do(() => SaveSystem.Instance.Save(slot));
        for (var i = 0; i < 3; i++) // an autosave may come first
        {
            run.Advance(0.04);
            run.Disk.Finish();
        }
    }

    public static void Load(this Run run, int slot)
    {
        run.Do(() => Assert.True(SaveSystem.Instance.TryLoad(slot)));
        run.Advance(0.1);
    }

    private static byte[]? ReadContent(string path)
    {
        var file = Path.Combine(TestRun.ContentFolder(), path);
        return File.Exists(file) ? File.ReadAllBytes(file) : null;
    }
}
