using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Accounts;

/// <summary>Gives its label another text where what that promises isn't there.</summary>
public sealed class InsteadText : Component
{
    public Missing without;
    public required string text;

    /// <summary>What tells of it, too.</summary>
    public List<GameObject> hides = [];

    private bool IsThere => without switch
    {
        Missing.Cloud => !GameCloud.IsAlone(Run),
        Missing.WebPages => WebSite.Terms.Length > 0,
        _ => FirebaseManager.Instance.firebaseLogin,
    };

    protected override void OnCreated()
    {
        if (IsThere)
            return;

        Object.Get<Label>()!.text = text;
        hides.ForEach(thing => thing.Shown = false);
    }
}

public enum Missing
{
    /// <summary>An account reaches no further than this device.</summary>
    Cloud,

    /// <summary>The terms can't be read.</summary>
    WebPages,

    /// <summary>The makers have switched them off.</summary>
    Accounts,
}
