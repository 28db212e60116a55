using System.Collections.Immutable;

namespace Brightfold.Lumenwise.Minigames.ZaviFlies.Flight;

/// <summary>Flies after the plane, and is too fast for its own turns.</summary>
public sealed class MissileController : Component
{
    private static readonly ImmutableArray<string> contactList = [Tags.Plane, Tags.Missile, Tags.Wall];

    /// <summary>How much wider and shorter it gets, and back, while it is dizzy.</summary>
    private const float Wobble = 0.28f;

    /// <summary>From wide to long and back, so many times in a second.</summary>
    private const float WobbleSpeed = 3.2f;

    /// <summary>How quickly it gets dizzy, and sober again.</summary>
    private const float DizzySpeed = 7;

    /// <summary>Units from the plane, rounded: there it arrives.</summary>
    private const float Arrival = 12;

    /// <summary>What is to be seen of it.</summary>
    public required GameObject look;

    /// <summary>Its kind: the first ones come first.</summary>
    public int difficultyIndex;

    public float minMovingSpeed = 15;
    public float maxMovingSpeed = 12;

    /// <summary>How hard it turns: in degrees a second, for each unit that the plane is to its side.</summary>
    public float minRotatingSpeed = 20;

    public float maxRotatingSpeed = 30;

    private Body rigid = null!;
    private float movingSpeed;
    private float rotatingSpeed;
    private bool wasInView;
    private bool isArriving;
    private bool hasMissed;
    private float dizziness;

    protected override void OnCreated() => rigid = Object.Get<Body>()!;

    protected override void OnEnabled()
    {
        movingSpeed = Between(minMovingSpeed, maxMovingSpeed);
        rotatingSpeed = Between(minRotatingSpeed, maxRotatingSpeed);
        (wasInView, isArriving, hasMissed, dizziness) = (false, false, false, 0);
    }

    protected override void OnPhysicsStep()
    {
        if (ZaviFliesGameManager.Instance.GameState != GameState.Playing)
        {
            Explode();
            return;
        }

        TellThatItLeaves();
        var (up, way) = (Heading.Of(Object), PlayerController.Instance.Object.WorldPosition - Object.WorldPosition);
        TellThatItArrives(way.Length());
        rigid.TurnSpeed = rotatingSpeed * Heading.Turn(up, way.Flat);
        rigid.Velocity = up * movingSpeed;
        hasMissed = Vector2.Dot(up, way.Flat) < 0;
    }

    // Whoever has flown past the plane must turn round, and that makes him dizzy.
    protected override void OnFrame()
    {
        dizziness += ((hasMissed ? 1 : 0) - dizziness) * MathF.Min(1, DizzySpeed * (float)Run.Clock.FrameTime);
        var wide = Wobble * dizziness * MathF.Sin((float)(Run.Clock.GameTime * WobbleSpeed % 1) * MathHelper.TwoPi);
        look.Scale = new Vector3(1 + wide, 1 - wide, 1);
    }

    protected override void OnContactBegin(Contact contact)
    {
        if (!Object.Shown || !contactList.Contains(contact.Other.Object.Tag))
            return;

        var sounds = ServicesManager.Instance.SoundManager;
        if (ZaviFliesGameManager.Instance.GameState == GameState.Playing)
            sounds.PlaySound(sounds.enemyDestroy);
        Run.Log.Write("Enemy Destroyed");
        sounds.painSoundChange();
        sounds.minionDestroy.isEnemyDestroySound = true;
        sounds.PlaySound(sounds.minionDestroy);
        if (wasInView && contact.Other.Object is { Tag: Tags.Missile, Shown: true }) // of two that meet, the first one tells
            ZaviFliesGameManager.Instance.CelebrateMeeting(Object.Position);
        Explode();
    }

    private void Explode()
    {
        ZaviFliesGameManager.Instance.PlayMissileExplosion(Object.Position.X, Object.Position.Y);
        Object.Shown = false;
    }

    // Each time that it comes by there, but not in each step on its way: each line is written to the disk.
    private void TellThatItArrives(float distance)
    {
        var wasArriving = isArriving;
        isArriving = MathF.Round(distance) == Arrival;
        if (isArriving && !wasArriving)
            Run.Log.Write("Enemy arrive audio muted !");
    }

    // Once: if it sounded all the time until it is back, nobody would hear anything else.
    private void TellThatItLeaves()
    {
        var isInView = Run.Stage.MainCamera!.WorldBounds.Contains(Object.Position.Flat);
        if (wasInView && !isInView)
        {
            var sounds = ServicesManager.Instance.SoundManager;
            sounds.PlaySound(sounds.baddieDisappear);
        }

        wasInView = isInView;
    }

    private float Between(float one, float other) => one + Run.Random.NextSingle() * (other - one);
}
