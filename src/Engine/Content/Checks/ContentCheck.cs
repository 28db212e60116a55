using System.Reflection;

namespace Lumenwise.Engine.Content.Checks;

/// <summary>
/// Reads all authored files and follows every name to what it stands for. It tells every mistake with file and line, not only the first.
/// Types are its first rule; fields say more with a <see cref="CheckAttribute"/>, and whole classes with <see cref="IChecked"/>.
/// </summary>
public sealed class ContentCheck : IDisposable
{
    /// <summary>In the content folder. It remembers each number that saves may know, for ever.</summary>
    public const string NumbersFile = "numbers.txt";

    private readonly ArtCheck? art;
    private readonly ComponentTypes components;
    private readonly ContentSource content;
    private readonly List<Func<ContentException?>> lastQuestions = [];
    private readonly HashSet<string> objects = [];
    private readonly OrderedDictionary<string, ContentException> mistakes = [];
    private readonly Run run;
    private readonly Numbers savedNumbers;
    private Layer layer;

    public ContentCheck(ContentSource content, ComponentTypes components)
    {
        (this.content, this.components) = (content, components);
        Numbers = savedNumbers = new Numbers(content.Read(NumbersFile));
        art = content.Read(ArtCheck.Palette) is { } palette ? new ArtCheck(palette) : null;
        run = new Run(content.Read, components);
    }

    /// <summary>Each with file and line.</summary>
    public IReadOnlyCollection<string> Mistakes => mistakes.Keys;

    /// <summary>Lines that the file of numbers lacks.</summary>
    public IReadOnlyCollection<string> NewNumbers => savedNumbers.New;

    /// <summary>The file of numbers as it should be.</summary>
    public string AllNumbers => $"{savedNumbers}";

    /// <summary>False while it only looks at what there is.</summary>
    internal bool IsListening => layer.IsHeard;

    internal Numbers Numbers { get; private set; }

    /// <summary>Checks the game's own content, with all bundles of mini-games in it.</summary>
    public void CheckContent()
    {
        const string bundles = "bundles/";

        CheckNames(components);
        run.Content = Check("content/", content, [.. content.Names.Where(name => !name.StartsWith(bundles))], components);
        foreach (var bundle in content.Names.Where(name => name.StartsWith(bundles)).Select(name => name.Split('/')[1]).Distinct())
            CheckBundle($"content/{bundles}{bundle}/", content.Part($"{bundles}{bundle}"));
        foreach (var part in content.Names.Where(name => name.StartsWith("media/")).Select(name => string.Join('/', name.Split('/')[..4])).Distinct())
            CheckAbove($"content/{part}/", content.Part(part));
    }

    /// <summary>Checks what lies over the game's own content, and can name all that is there.</summary>
    public void CheckAbove(string label, ContentSource above) => CheckAbove(label, above, components);

    public void Dispose() => run.Dispose();

    /// <summary>Reads what is read some other time, too, and tells its mistakes then.</summary>
    internal T LookAround<T>(Func<T> read)
    {
        var before = layer;
        layer = layer with { IsHeard = false };
        try
        {
            return read();
        }
        finally
        {
            layer = before;
        }
    }

    /// <summary>Takes a mistake, and lets the reader read on.</summary>
    internal void Note(ContentException mistake)
    {
        if (!IsListening)
            return;

        var file = mistake.Message.Split(':')[0];
        var isBelow = layer.Source.Read(file) is null && content.Read(file) is not null;
        mistakes.TryAdd($"{(isBelow ? "content/" : layer.Label)}{mistake.Message}", mistake);
    }

    /// <summary>Asks when all files of this folder are read.</summary>
    internal void AskLast(Func<ContentException?> question) => lastQuestions.Add(question);

    /// <summary>Whether some scene or template has an object of this name, or one for each name of a path.</summary>
    internal bool KnowsObject(string path) => path.Split('/').All(objects.Contains);

    private void CheckBundle(string label, ContentSource bundle)
    {
        layer = new Layer(label, bundle, IsHeard: true);
        Try(() =>
        {
            var itsComponents = BundleCard.Read(run, bundle.Read).Components;
            CheckNames(itsComponents);
            CheckAbove(label, bundle, itsComponents);
        });
    }

    private void CheckNames(ComponentTypes components)
    {
        foreach (var twins in components.Twins)
        {
            var mistake = $"{twins.First().Assembly.GetName().Name}: {string.Join(" and ", twins.Select(type => type.FullName).Order(StringComparer.Ordinal))} have one name: no file can tell them apart";
            mistakes.TryAdd(mistake, new ContentException(mistake));
        }
    }

    private void CheckAbove(string label, ContentSource above, ComponentTypes itsComponents)
    {
        Numbers = new Numbers(null, savedNumbers); // no save knows them
        Check(label, above, [.. above.Names], itsComponents, run.Content);
        Numbers = savedNumbers;
    }

    private Bundle Check(string label, ContentSource source, List<string> names, ComponentTypes itsComponents, Bundle? below = null)
    {
        // What outlives its scene can be named in others: first a look at who does.
        layer = new Layer(label, source, IsHeard: false);
        var bundle = new Bundle(run, source.Read, itsComponents, below) { Check = this };
        List<(string Scene, GameObject Thing)> survivors = [];
        foreach (var scene in Within("scenes/", ".json"))
            Try(() =>
            {
                var things = bundle.ReadScene(scene).Branch();
                objects.UnionWith(things.Select(thing => thing.Name));
                survivors.AddRange(things.Where(thing => thing.Lives != Lives.Scene).Select(thing => (scene, thing)));
            });

        foreach (var template in Within("templates/", ".json"))
            Try(() => objects.UnionWith(bundle.Template(template)!.Branch().Select(thing => thing.Name)));

        layer = layer with { IsHeard = true };
        bundle = new Bundle(run, source.Read, itsComponents, below) { Check = this };
        foreach (var scene in Within("scenes/", ".json"))
            Try(() =>
            {
                var others = new GameObject("Run", run);
                var own = survivors.Where(one => one.Scene == scene).Select(one => one.Thing.Origin).ToHashSet();
                others.Adopt(survivors.Where(one => !own.Contains(one.Thing.Origin)).Select(one => one.Thing));
                bundle.ReadScene(scene, others);
            });
        foreach (var template in Within("templates/", ".json").Concat(Within("lists/", ".json")))
            Try(() => bundle.Template(template));
        foreach (var type in itsComponents.Of(typeof(Asset)).Union(components.Of(typeof(Asset))))
            if (type.GetCustomAttribute<FolderAttribute>() is { } folder && bundle.FindClass(type.Name, typeof(Asset)) == type)
                foreach (var asset in Within($"{folder.Name}/", ".json"))
                    Try(() => bundle.Find(asset, type));
        foreach (var recording in Within("sounds/", ".ogg"))
            Try(() => bundle.Find<Clip>(recording));
        foreach (var question in lastQuestions)
            if (question() is { } mistake)
                Note(mistake);
        lastQuestions.Clear();
        foreach (var picture in Within("art/", ".svg"))
            foreach (var mistake in art?.FindMistakes(source.Read($"art/{picture}.svg")!) ?? [])
                Note(new ContentException($"art/{picture}.svg:{mistake}"));
        return bundle;

        IEnumerable<string> Within(string folder, string ending) =>
            names.Where(name => name.StartsWith(folder) && name.EndsWith(ending)).Select(name => name[folder.Length..^ending.Length]);
    }

    private void Try(Action read)
    {
        try
        {
            run.Do(read);
        }
        catch (ContentException e)
        {
            Note(e);
        }
    }

    /// <param name="Label">Where its files lie, for messages.</param>
    /// <param name="IsHeard">False while the check only looks around.</param>
    private readonly record struct Layer(string Label, ContentSource Source, bool IsHeard);
}
