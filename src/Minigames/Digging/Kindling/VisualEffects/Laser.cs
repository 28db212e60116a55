/*
 * Draws a beam between two ends for a short time and does its damage only when that time has run
 * out. The static Fire picks a target, copies the template and hands over to the other Fire, which
 * fills the fields, shows the object and calls Go. From then on Go runs in each frame: it draws
 * the beam while time is left, then hits and destroys the object, or destroys it without a hit if
 * either end has gone.
 */
using Corvane.Kindling.SpriteSystem;

namespace Corvane.Kindling.VisualEffects;

/// <summary>A beam from one to another. It fades, and then it hits.</summary>
public sealed class Laser : Component
{
    private static readonly Color _startColor = Color.White;
    private static readonly Color _targetColor = Color.White.Fade(0);

    /// <summary>Its pivot is where it begins.</summary>
    public Picture? beam;

    /// <summary>Whose the points are if the shooter is nobody's; -1 for nobody.</summary>
    public int playerIndex = -1;

    public Picture? sourceGlow;
    public Picture? targetGlow;

    private int _damage = 1;
    private float _size = 1;
    private CollisionData? _source;
    private CollisionData? _target;
    private float _ttl = 1;
    private float _ttlTimer = 1;

    /// <summary>One try to shoot. Nothing happens, and no time passes, while there is nobody to shoot at.</summary>
    public static void Fire(GameObject? template, int orderInLayer, Timer timer, CollisionData? collisionData, float range, float ttl, float size, int damage, AudioProperties? audioProperties)
    {
        // Tick stands last since || stops at the first true: the timer is asked only once a target
        // has been found.
        if (template is null || timer.count == 0 || collisionData is null
            || Targetable.GetClosest(collisionData, toughestFirst: true, range) is not { } target || !timer.Tick())
            return;

        var effect = template.MakeHidden(isPooled: false);
        if (effect.Get<Laser>() is not { } laser)
        {
            effect.Destroy();
            return;
        }

        laser.Fire(orderInLayer, collisionData, target, ttl, size, damage);
        audioProperties?.Play();
    }

    public void Fire(int orderInLayer, CollisionData? source, CollisionData? target, float ttl, float size, int damage)
    {
        if (source is null || target is null)
            return;

        beam?.order = orderInLayer;
        sourceGlow?.order = orderInLayer + 1;
        targetGlow?.order = orderInLayer + 1;
        (_damage, _source, _target, _size) = (damage, source, target, size);
        // A ttl of 0 or less skips the drawing: Go hits at once, and Show never divides by 0.
        _ttl = _ttlTimer = ttl;
        Object.Shown = true;
        Go();
    }

    protected override void OnFrame() => Go();

    // In a pool nothing ends: who is hidden has gone.
    private static bool IsThere(CollisionData? end) => end.Exists() && end.Object.IsActive && !end.isMarkedForDeath;

    private void Go()
    {
        // Checked before the time, so that a target which went away during the fade is not hit.
        if (!IsThere(_source) || !IsThere(_target))
        {
            (_source, _target) = (null, null);
            Object.Destroy();
        }
        else if (_ttlTimer > 0)
            Show(_source!.Object.WorldPosition, _target!.Object.WorldPosition);
        else
        {
            Hit(_source!, _target!);
            Object.Destroy();
        }
    }

    private void Show(Vector3 from, Vector3 to)
    {
        if (Object.Children is [var first, ..])
            first.WorldPosition = from;
        var colour = Color.Lerp(_targetColor, _startColor, _ttlTimer / _ttl);
        _ttlTimer -= (float)Run.Clock.FrameTime;
        Glow(sourceGlow, from, colour);
        Glow(targetGlow, to, colour);
        if (beam?.art is not { } art)
            return;

        beam.colour = colour;
        beam.Object.Turn = MathHelper.ToDegrees(Math2DHelpers.GetAngle(to - from));
        // A picture 2 units wide over a distance of 6 is stretched to 3 times its width; across
        // the beam _size alone is the scale.
        beam.Object.Scale = new Vector3(Vector3.Distance(from, to) / (art.Size.X / Art.PixelsPerUnit), _size, 1);
    }

    /// <summary>
    /// Only the opacity comes from the fade; the glow keeps its own hue.
    /// </summary>
    private static void Glow(Picture? glow, Vector3 at, Color colour)
    {
        if (glow is null)
            return;

        glow.Object.WorldPosition = at;
        glow.colour = glow.colour.Fade(colour.A / 255f);
    }

    private void Hit(CollisionData source, CollisionData target)
    {
        // Never below 0: 3 left and a damage of 5 give 0, which is a failure; 8 left give 3, and
        // the target lives on.
        target.structuralIntegrity = Math.Max(0, target.structuralIntegrity - _damage);
        if (target.structuralIntegrity > 0)
            return;

        target.OnStructuralFailure(source);
        if (source.playerIndex == -1)
            PlayerData.Get(playerIndex)?.scoreboard += target.points;
    }
}
