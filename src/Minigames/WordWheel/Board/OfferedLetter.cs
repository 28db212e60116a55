/*
 * Shows one letter of the wheel and keeps its petal in step with it. CreateOfferedLetters must set
 * Petal before the letter is picked or animated; after that, setting letter or IsPicked updates
 * the pictures by itself.
 */
namespace Lumenwise.Minigames.WordWheel.Board;

/// <summary>A letter on the wheel, with the petal that it brings.</summary>
public sealed class OfferedLetter : Component
{
    private const float PickedSize = 1.1f;
    private const double PickTime = 0.12; // game seconds

    public required Image letterHolder;
    public required Image bead;
    public required Art restingBead;
    public required Art pickedBead;
    public required Art restingPetal;
    public required Art pickedPetal;
    public Color pickedColour = Color.White;

    /// <summary>
    /// Shuffle only exchanges these values, and the picture follows. The empty start value does not
    /// pass through the setter, so no picture is looked up for it.
    /// </summary>
    public string letter
    {
        get;
        set
        {
            field = value;
            letterHolder.art = GameplayManager.gameplayManager.GetLetterSprite(value);
        }
    } = "";

    /// <summary>On the canvas, where a finger looks for it.</summary>
    public Vector2 Middle => Object.WorldPosition.Flat;

    internal GameObject Petal { get; set; } = null!;

    /// <summary>It is part of the word that is being spelled.</summary>
    internal bool IsPicked
    {
        get;
        set
        {
            // Setting the same value again must not restart the pulse.
            if (field == value)
                return;

            field = value;
            bead.art = value ? pickedBead : restingBead;
            letterHolder.colour = value ? pickedColour : Colours.Ink;
            Petal.Find("PetalImage")!.Get<Image>()!.art = value ? pickedPetal : restingPetal;
            // Ends a pulse still running, so the new one does not start from a half-grown size.
            Object.CompleteTweens();
            if (value)
                Object.TweenScale(PickedSize, PickTime).Yoyo(2);
        }
    }

    internal void StandAside() => Play("BonusLetterIdle");
    internal void Join() => Play("BonusIdleToPosition");
    internal void Shuffle() => Play("Shuffle");

    /// <summary>
    /// The animator sits on the parent, apart from the scale and turn of the letter itself.
    /// </summary>
    private void Play(string state)
    {
        Object.Parent!.Get<Animator>()!.Play(state, anew: true);
        Petal.Get<Animator>()!.Play(state, anew: true);
    }
}
