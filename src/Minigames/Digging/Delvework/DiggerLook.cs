namespace Delvework;

/// <summary>What is seen and heard of the digger's work, beside the earth that goes.</summary>
public sealed class DiggerLook : Component
{
    private const int CrumbOrder = 18;

    // From the middle of the cart to where the drill bites.
    private const float Reach = 0.5f;

    // What he says stands over his plume, or before him where there is no room above.
    private const float HighRow = 2;
    private static readonly Vector3 over = new(0, 1.5f, 0);
    private static readonly Vector3 before = new(1.6f, -0.3f, 0);

    // In game seconds: it knocks no oftener.
    private const double KnockPause = 0.6;

    /// <summary>Heard when the level is done.</summary>
    public Clip? arrival;

    /// <summary>What flies up when the level is done.</summary>
    public List<GameObject> cheer = [];

    /// <summary>An <see cref="EmitterGroup"/>.</summary>
    public string crumbs = "Crumbs";

    /// <summary>Becomes the stone that has hit him, so that everybody sees what it was.</summary>
    public GameObject? culprit;

    /// <summary>What a firenut makes of him.</summary>
    public GameObject? flown;

    /// <summary>Heard when something is in the way.</summary>
    public AudioProperties knock = new();

    public required Player player;

    /// <summary>What he says stands in it.</summary>
    public GameObject? speech;

    private double knockedAt = double.NegativeInfinity;

    public void Say(string word)
    {
        foreach (var member in speech?.Copy(Object, player.Object.WorldPosition.Y < HighRow ? over : before).Branch() ?? [])
            member.Get<Label>()?.text = word;
    }

    protected override void OnFirstFrame()
    {
        player.Digging += ShowDigging;
        player.Stopped += ShowStop;
        player.Arrived += Cheer;
        player.Blasted += () => flown?.Copy(Run.Scenes.Current, Object.WorldPosition);
    }

    // Some earth holds a surprise: a burst that is called like it.
    private void ShowDigging(DelveworkTile tile)
    {
        if (tile is FallingTile && Settings.IsType(tile.Object.Name, tile.settings!.lethalOnImpact))
            culprit?.Copy(Run.Scenes.Current, player.Object.WorldPosition).Get<Picture>()!.art = tile.spriteRenderer?.art;
        else if (tile.settings!.FindPickup(tile.Object.Name) is null)
        {
            EmitterGroup.Play(crumbs, player.Object.WorldPosition + new Vector3(Reach, 0, 0), 1, CrumbOrder);
            EmitterGroup.Play(tile.Object.Name, tile.Object.WorldPosition, 1, CrumbOrder);
        }
        else if (tile.spriteRenderer?.art is { } art)
            Run.Newest<FoundThings>()?.Take(art, tile.Object.WorldPosition);
    }

    private void ShowStop()
    {
        if (Run.Clock.GameTime < knockedAt + KnockPause)
            return;

        knockedAt = Run.Clock.GameTime;
        knock.Play();
        Object.Shake(new Vector2(0.06f, 0), 0.2, swings: 20);
    }

    private void Cheer()
    {
        if (!AudioProperties.mute)
            Run.Sound.Play(arrival);
        foreach (var effect in cheer)
            effect.Copy(Run.Scenes.Current, new Vector3(Run.Stage.MainCamera!.WorldBounds.Middle, 0));
    }
}
