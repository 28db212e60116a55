namespace Corvane.Kindling.Prototyping;

/// <summary>Brings what a scene needs, and what all scenes share.</summary>
public sealed class Instantiator : Component
{
    public List<GameObject> instantiate = [];

    /// <summary>These stay when the scene changes. One of each is enough.</summary>
    public List<GameObject> keepAcrossScenes = [];

    protected override void OnCreated()
    {
        foreach (var shared in keepAcrossScenes)
            if (Run.Root.Find(shared.Name) is null && Run.Root.Find(shared.Name + Templates.CopyMark) is null)
                Make(shared).Lives = Lives.Visit;
        foreach (var template in instantiate)
            Make(template);
    }

    private static GameObject Make(GameObject template)
    {
        var copy = template.MakeHidden(isPooled: false);
        copy.Shown = template.Shown;
        return copy;
    }
}
