/*
 * Copies each plane of the CharacterManager into a row with the chosen one in the middle, and lets
 * a drag shift the whole row. OnFrame follows the pointer; on release it picks the plane nearest
 * to the middle, starts Snap to carry the row there, and Settle makes that plane current and has
 * Refresh set colours, price and buttons. The button methods work on the current plane, so
 * OnFirstFrame must have run before them. Rotate, TurnBack and Snap run over many frames and are
 * stopped by name; the first two share one angle.
 */
namespace Brightfold.Lumenwise.Minigames.ZaviFlies.Hangar;

/// <summary>All planes in a row. A finger moves them, and the one in the middle can be bought or flown.</summary>
public sealed class CharacterScroller : Component
{
    /// <summary>What a finger's way is divided by, together with the speed below.</summary>
    private const float Heaviness = 10;

    /// <summary>
    /// In degrees. Twice this wraps the angle in Rotate, and TurnBack goes back by this much a
    /// second.
    /// </summary>
    private const float HalfTurn = 180;

    public float minCharacterScale = 1;
    public float maxCharacterScale = 1.5f;
    public float spaceBetweenCharacters = 10;

    /// <summary>View points that a finger goes before the planes do.</summary>
    public float thresholdX = 5;

    /// <summary>Of a plane that turns round to be looked at, in degrees a second.</summary>
    public float rotatingSpeed = 50;

    public float snappingTime = 0.3f;
    public float scrollingSpeed = 0.25f;
    public Color lockedColor = Color.Black;
    public Color unlockColor = Color.White;

    /// <summary>The middle one stands there.</summary>
    public Vector2 characterPosition = new(0, 0.5f);

    public required Label characterPriceTxt;
    public required GameObject characterPriceUI;
    public required Button selectButon;
    public required Button unlockButton;

    /// <summary>Shows whoever only looks that the planes can be moved.</summary>
    public required HelpingHand hand;

    /// <summary>From one plane to the next.</summary>
    public required List<GameObject> handWay;

    private readonly List<CharacterInfo> listCharacter = [];
    /// <summary>
    /// Pointer X at the press or at the last step of the drag; null while no finger is followed.
    /// </summary>
    private float? heldFrom;
    private bool isMoving;
    /// <summary>
    /// In degrees. It outlives Rotate, so a new start goes on from here and TurnBack knows how far
    /// to go.
    /// </summary>
    private float angle;

    public CharacterInfo currentCharacter { get; private set; } = null!;

    private static ServicesManager Services => ServicesManager.Instance;
    private static SoundManager Sounds => Services.SoundManager;

    [Callable]
    public void UnlockBtn()
    {
        if (!currentCharacter.Unlock())
            return;

        Sounds.PlaySound(Sounds.unlock);
        Refresh();
        StartRotateCurrentCharacter();
    }

    [Callable]
    public void SelectBtn()
    {
        // Refresh shows this button only for an unlocked plane. The number is its index in the
        // manager's list.
        Services.CharacterManager.SelectedIndex = currentCharacter.characterSequenceNumber;
        BackBtn();
    }

    [Callable]
    public void BackBtn()
    {
        Sounds.PlaySound(Sounds.button);
        Curtain.Instance.LeadTo("Gameplay");
    }

    /// <summary>Turns the middle plane round and round.</summary>
    [Callable]
    public void StartRotateCurrentCharacter()
    {
        // Otherwise a second call would leave two Rotates running, both adding to the angle.
        StopRotateCurrentCharacter(reset: false);
        Start(Rotate());
    }

    /// <param name="reset">It turns back to where it looked before.</param>
    [Callable]
    public void StopRotateCurrentCharacter(bool reset)
    {
        Stop(nameof(Rotate));
        Stop(nameof(TurnBack));
        if (reset && angle != 0)
            Start(TurnBack());
    }

    protected override void OnFirstFrame()
    {
        var (planes, chosen) = (Services.CharacterManager.characters, Services.CharacterManager.SelectedIndex);
        for (var i = 0; i < planes.Count; i++)
        {
            // With the second of four chosen and 10 between them, they stand at -10, 0, 10 and 20.
            var plane = planes[i].Copy(Object, new Vector3(characterPosition.X + spaceBetweenCharacters * (i - chosen), characterPosition.Y, 0)).Get<CharacterInfo>()!;
            plane.characterSequenceNumber = i;
            listCharacter.Add(plane);
        }

        // Shifts nothing, but gives each plane its size before the first drag.
        Move(0);
        Settle(listCharacter[chosen]);
        hand.Watch(() => handWay, atOnce: !listCharacter.Exists(static plane => !plane.isFree && plane.IsUnlocked));
    }

    protected override void OnFrame()
    {
        if (Run.Input.IsPressed)
            (heldFrom, isMoving) = (Run.Input.Pointer.X, false);
        if (heldFrom is not { } from)
            return;

        var way = Run.Input.Pointer.X - from;
        if (MathF.Abs(way) >= thresholdX)
        {
            // Only at the first step of a drag, or TurnBack would start afresh with each one.
            if (!isMoving)
                StopRotateCurrentCharacter(reset: true);
            hand.Rest();
            // Else Snap would go on pulling against the finger. A tap below the threshold leaves
            // it running.
            Stop(nameof(Snap));
            (isMoving, heldFrom) = (true, Run.Input.Pointer.X);
            // With the default speed, 40 view points move the row by 1 unit.
            Move(way / Heaviness * scrollingSpeed);
        }

        if (Run.Input.IsHeld)
            return;

        heldFrom = null;
        if (isMoving)
        {
            var nearest = listCharacter.MinBy(DistanceOf)!;
            Start(Snap(characterPosition.X - nearest.Object.Position.X));
            // Done before the snap is over, so the buttons fit this plane while it still glides.
            Settle(nearest);
        }
    }

    private float DistanceOf(CharacterInfo plane) => MathF.Abs(plane.Object.Position.X - characterPosition.X);

    private void Settle(CharacterInfo plane)
    {
        currentCharacter = plane;
        Refresh();
    }

    private void Refresh()
    {
        foreach (var plane in listCharacter)
            (plane.look.ink, plane.look.colour) = plane.IsUnlocked ? (Ink.Paint, unlockColor) : (Ink.Silhouette, lockedColor);
        var isUnlocked = currentCharacter.IsUnlocked;
        characterPriceUI.Shown = !currentCharacter.isFree;
        characterPriceTxt.text = $"{currentCharacter.characterPrice}";
        selectButon.Object.Shown = isUnlocked;
        // With too few coins a locked plane shows neither button, only its price.
        unlockButton.Object.Shown = unlockButton.isInteractive = !isUnlocked && Services.CoinManager.Coins >= currentCharacter.characterPrice;
    }

    /// <summary>The nearer to the middle, the larger.</summary>
    private void Move(float way)
    {
        foreach (var plane in listCharacter)
        {
            plane.Object.Position += new Vector3(way, 0, 0);
            // With 10 between planes: 1 in the middle, 0.5 at a distance of 2.5, and 0 from 5 on,
            // halfway to the next.
            var nearness = Math.Clamp(1 - DistanceOf(plane) / (spaceBetweenCharacters / 2), 0, 1);
            plane.Object.Scale = new Vector3(minCharacterScale + nearness * (maxCharacterScale - minCharacterScale));
        }
    }

    private IEnumerator<Wait> Snap(float way)
    {
        Sounds.PlaySound(Sounds.tick);
        for (var left = way; left != 0;)
        {
            // An even speed that covers any way in snappingTime: 3 units in 0.3 seconds are 10 a
            // second. The last step is exactly what is left, so the loop meets its 0.
            var step = MathF.CopySign(MathF.Min(MathF.Abs(left), MathF.Abs(way) / snappingTime * (float)Run.Clock.FrameTime), way);
            left -= step;
            Move(step);
            yield return Wait.Frame;
        }
    }

    private IEnumerator<Wait> Rotate()
    {
        for (; ; angle = (angle + rotatingSpeed * (float)Run.Clock.FrameTime) % (2 * HalfTurn))
        {
            Face(currentCharacter, angle);
            yield return Wait.Frame;
        }
    }

    private IEnumerator<Wait> TurnBack()
    {
        // Keeps the plane it began with, as the end of a drag may make another one current. From
        // 270 degrees it takes 1.5 seconds.
        for (var plane = currentCharacter; angle > 0; angle = MathF.Max(0, angle - HalfTurn * (float)Run.Clock.FrameTime))
        {
            Face(plane, angle);
            yield return Wait.Frame;
        }

        // The loop ends without showing 0. All planes are set, as an interrupted turn may have
        // left another one narrow.
        foreach (var plane in listCharacter)
            Face(plane, 0);
    }

    // Seen from the front, a plane that turns about its own axis grows narrow and wide again.
    private static void Face(CharacterInfo plane, float angle) => plane.look.Object.Scale = new Vector3(MathF.Cos(MathHelper.ToRadians(angle)), 1, 1);
}
