namespace Lumenwise.Adventure.Actions;

/// <summary>A character walks to a marker: the player, if nobody is named.</summary>
[Title("Walk", "Character")]
public sealed class ActionWalk : AdventureAction
{
    [Parameter(nameof(characterParameterID), nameof(characterConstantID))] public Walker? character;
    public int characterParameterID = -1;
    [KnownNumber("object")] public int characterConstantID;

    [Parameter(nameof(toParameterID), nameof(toConstantID))] public Marker? to;
    public int toParameterID = -1;
    [KnownNumber("object")] public int toConstantID;

    /// <summary>How he walks: a state of his animator.</summary>
    public string state = "walk";

    /// <summary>Share of his speed.</summary>
    public float pace = 1;

    public bool waits = true;

    private Walker? walking;

    protected internal override bool IsFinished => !waits || walking is not { IsDestroyed: false, IsWalking: true, Object.IsActive: true };

    protected override void Act()
    {
        walking = character.Exists() ? character : Run.Newest<Player>();
        if (to.Exists())
            walking?.WalkTo(to, state, pace);
    }
}
