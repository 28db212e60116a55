namespace Lumenwise.Engine.Content;

/// <summary>What the bundle of a mini-game says of itself, in its file "bundle.json".</summary>
public sealed class BundleCard
{
    private const string File = "bundle.json";

    /// <summary>Where the classes are that its files name. A bundle itself holds no code.</summary>
    public required string project;

    /// <summary>With which the game begins.</summary>
    public required string scene;

    /// <summary>The project's classes, to be looked up first.</summary>
    internal ComponentTypes Components { get; private set; } = null!;

    /// <summary>A bundle without it, or of a project that isn't here, is a mistake.</summary>
    public static BundleCard Read(Run run, Func<string, byte[]?> read)
    {
        using var file = new ContentFile(File, read(File) ?? throw new ContentException($"{File}: it is missing, so this is no mini-game."));
        var card = new FieldReader(file, run, run.Content, name => throw file.Mistake("there are no objects here", name)).Fill(new BundleCard { project = "", scene = "" }, file.Root);
        card.Components = ComponentTypes.In(card.project) ?? throw new ContentException($"{File}: there is no project \"{card.project}\".");
        return card;
    }
}
