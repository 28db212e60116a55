/*
 * Checks whose classes the scenes and templates get when a game and the village use the same class
 * name. The assembly of a type tells whose it is. Names lists the bundle folders, ProjectOf turns
 * each into its assembly name, and ClassesIn collects the component types that a folder's files
 * lead to, for the assertions to compare.
 */
namespace Lumenwise.Tests.Minigames;

/// <summary>Two games can call a class alike, and the village may know the name, too. Each file gets the one of its own.</summary>
public sealed class NamesakeTests
{
    /// <summary>
    /// Must stand above games: static fields are set in the order of the text, and games reads its
    /// names through this one.
    /// </summary>
    private static readonly ContentFolder content = new(TestRun.ContentFolder());

    // "Lumenwise.Maze": whose classes nobody but the maze may get.
    private static readonly HashSet<string> games = [.. Names.Select(ProjectOf)];

    public static TheoryData<string> Bundles => [.. Names];

    private static IEnumerable<string> Names => Directory.GetDirectories(Path.Combine(TestRun.ContentFolder(), "bundles")).Select(folder => Path.GetFileName(folder)).Order();

    [Theory]
    [MemberData(nameof(Bundles))]
    public void A_game_gets_its_own_class_or_the_villages(string bundle)
    {
        using var run = new Run(content.Read, TestRun.Components);
        var own = ProjectOf(bundle);
        run.Do(() => run.Visit.Begin(content.Part($"bundles/{bundle}").Read));

        var found = ClassesIn(run, $"bundles/{bundle}/");

        Assert.Contains(found, type => NameOf(type) == own);
        Assert.DoesNotContain(found, type => NameOf(type) != own && games.Contains(NameOf(type)));
        // If the game has a Player of its own, no Player from another assembly may turn up beside
        // it.
        Assert.DoesNotContain(found, type => NameOf(type) != own && found.Exists(other => other.Name == type.Name && NameOf(other) == own));
    }

    [Fact]
    public void The_village_gets_no_class_of_a_game()
    {
        // No visit is begun here, so no bundle is opened.
        using var run = new Run(content.Read, TestRun.Components);

        var found = ClassesIn(run, "");

        // Guards against a search that finds next to nothing and passes for that reason.
        Assert.True(found.Count > 100);
        Assert.DoesNotContain(found, type => games.Contains(NameOf(type)));
    }

    private static string ProjectOf(string bundle) =>
        $"Lumenwise.{System.Text.Json.JsonDocument.Parse(content.Read($"bundles/{bundle}/bundle.json")).RootElement.GetProperty("project")}";

    private static string NameOf(Type type) => type.Assembly.GetName().Name!;

    /// <summary>All that the files of this folder name, in scenes and in what comes into them later.</summary>
    private static List<Type> ClassesIn(Run run, string folder)
    {
        HashSet<Type> found = [];
        run.Do(() =>
        {
            foreach (var scene in NamesIn("scenes"))
                Note(run.Content.Outline(scene));
            foreach (var template in NamesIn("templates"))
                Note(run.Content.Template(template)!);
        });
        return [.. found];

        void Note(GameObject thing) => found.UnionWith(thing.Branch().SelectMany(member => member.Components).Select(component => component.GetType()));

        // Level.json becomes Level, the name by which Outline and Template are asked.
        IEnumerable<string> NamesIn(string kind) => content.Part($"{folder}{kind}").Names.Select(file => file[..^".json".Length]);
    }
}
