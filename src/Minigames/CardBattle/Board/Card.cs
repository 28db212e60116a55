using Brightfold.Lumenwise.Minigames.Deckvale.Battle;

namespace Brightfold.Lumenwise.Minigames.Deckvale.Board;

/// <summary>Turns over when it is touched. With its twin it flies off to a hero.</summary>
public sealed class Card : Component
{
    // In seconds. Turning and changing places go on while the game rests.
    private const double TurnTime = 0.09;
    private const double ChangeTime = 0.5;
    private const double RevealAfter = 1;
    private const double RevealTime = 3;
    private const double DealTime = 0.35;
    private const double DealGap = 0.06;
    private const double LiftTime = 0.2;
    private const double FlightTime = 0.45;
    private const double RiseTime = 0.1;

    private const float ThinWidth = 0.01f;
    private const float ChangeTurn = -45; // degrees
    private const float PressedSize = 0.9f;
    private const float LiftedSize = 1.16f;
    private const float FlightTurn = -200; // degrees
    private const float ArrivingSize = 0.25f;
    private const int InFlight = 200; // order
    private const float Rise = 0.05f; // units, while the mouse is on it

    public required Picture render;

    /// <summary>Carries all that can be seen of it, and leaves the place that a finger looks for.</summary>
    public required GameObject lifted;

    /// <summary>Gets thin and wide again as it turns.</summary>
    public required GameObject side;

    /// <summary>Around it while it is chosen.</summary>
    public required GameObject ring;

    /// <summary>Falls off as its ice melts.</summary>
    public required GameObject thaw;

    public CardFaceType faceType
    {
        get;
        set
        {
            field = value;
            side.StopTweens();
            side.TweenScale(new Vector3(ThinWidth, 1, 1), TurnTime).InRealTime().Then(ShowSide);
        }
    }

    /// <summary>So many ticks it stays frozen.</summary>
    public int iceCardLevel
    {
        get;
        set
        {
            if (field > 0 && value <= 0)
                thaw.Copy(Object.Parent!, Object.Position);
            field = value;
            render.art = Back;
        }
    }

    public CardType type
    {
        get;
        set
        {
            field = value;
            cardModule = GameDefine.instance.GetCardModuleByType(value)!;
        }
    }

    public CardModule cardModule { get; private set; } = null!;

    private Art? Back => SpriteOf(iceCardLevel > 0 ? CardType.ICE : CardType.RED);

    /// <summary>Lies there, and can be turned.</summary>
    public bool CanBePicked => faceType == CardFaceType.FACE_DOWN && iceCardLevel <= 0;

    /// <summary>Turned by the child, or by the wild card.</summary>
    public void PickUp()
    {
        RiseTo(0);
        ring.Shown = true;
        lifted.Scale = new Vector3(PressedSize);
        lifted.TweenScale(1, LiftTime).Eased(Ease.OutBack).InRealTime();
        faceType = CardFaceType.FACE_UP;
    }

    public void DownFace()
    {
        ring.Shown = false;
        faceType = CardFaceType.FACE_DOWN;
    }

    /// <summary>What a pair does, as soon as it has left the board.</summary>
    public void Attack(CardModule _card, bool x2)
    {
        var (game, sounds) = (GameplayControl.instance, AudioManager.instance);
        var damage = (_card.value + dataSave.atkAdd) * (x2 ? 2 : 1);
        switch (_card.type)
        {
            case CardType.SHIELD:
                game.playerShieldLevel = _card.value * (x2 ? 2 : 1) + 1;
                game.turnCount--;
                sounds.PlaySound(AudioClipType.player_shield);
                break;

            case CardType.HP:
                game.Heal();
                game.turnCount--;
                sounds.PlaySoundDelay(AudioClipType.player_bottle, 0.1);
                break;

            case CardType.SWORD_1 or CardType.SWORD_2 or CardType.SWORD_3:
                Strike(game.wolf, AudioClipType.player_sword);
                break;

            case CardType.ARROW_1 or CardType.ARROW_2 or CardType.ARROW_3:
                Strike(game.bunny, AudioClipType.player_bow);
                break;

            case CardType.MAGIC_1 or CardType.MAGIC_2 or CardType.MAGIC_3:
                Strike(game.cat, AudioClipType.player_spell, _card.type == CardType.MAGIC_2 ? 0.04 : 0);
                break;

            case CardType.SWORD_ARROW_MAGIC:
                Strike(game.bunny, AudioClipType.player_sword);
                Strike(game.cat, AudioClipType.player_spell);
                Strike(game.wolf, AudioClipType.player_bow);
                break;
        }

        if (game.listCardActive.Count == 0)
            game.hp = 0;

        void Strike(Character hero, AudioClipType sound, double late = 0)
        {
            hero.Attack(damage, targetIsMonster: true);
            sounds.PlaySoundDelay(sound, Character.HitAfter + late);
        }
    }

    /// <summary>It changes places with another one: a sign turns over it.</summary>
    public void ChangePosEffect()
    {
        var icon = GameDefine.instance.changeIconPrefap.Copy(Object.Parent!, Object.Position);
        icon.Turn = ChangeTurn;
        icon.TweenTurn(ChangeTurn - 180, ChangeTime * 2).InRealTime().Then(icon.Destroy);

        // It may just be turning, and would stay narrow.
        side.CompleteTweens();
        side.StopTweens();
        side.Scale = Vector3.One;
        side.TweenScale(new Vector3(ThinWidth, 1, 1), ChangeTime).Yoyo(2).InRealTime();
    }

    /// <summary>Off it goes to whoever acts, and arrives when the pair leaves the board.</summary>
    /// <param name="after">Seconds in which it can be seen first.</param>
    public void FlyTo(Character hero, double after, bool isRealTime)
    {
        render.order += InFlight;
        ring.Get<Picture>()!.order += InFlight;
        var flight = new Sequence(lifted).Wait(after - LiftTime - FlightTime)
            .Append(lifted.TweenScale(LiftedSize, LiftTime).Eased(Ease.OutBack))
            .Append(this.TweenNumber(0, 1, FlightTime, way => lifted.WorldPosition = Vector3.Lerp(Object.WorldPosition, hero.Middle, way)).Eased(Ease.InQuad))
            .Join(lifted.TweenScale(ArrivingSize, FlightTime).Eased(Ease.InQuad))
            .Join(lifted.TweenTurn(FlightTurn, FlightTime).Eased(Ease.InQuad));
        if (isRealTime)
            flight.InRealTime();
    }

    /// <summary>It can't be turned, or is alone.</summary>
    public void ShakeHead() => lifted.ShakeTurn(7, 0.3);

    protected override void OnFirstFrame()
    {
        render.art = Back;

        // From one corner of the board to the other.
        lifted.TweenScale(0, DealTime).Inward().Eased(Ease.OutBack).After(DealGap * (4 + Object.Position.X - Object.Position.Y)).InRealTime();
        Start(Reveal());
    }

    protected override void OnPress(Touch touch) => GameplayControl.instance.Pick(this);

    protected override void OnHover(bool isOver) => RiseTo(isOver && CanBePicked ? Rise : 0);

    private static Art? SpriteOf(CardType type) => GameDefine.instance.GetCardModuleByType(type)?.sprite;

    private void RiseTo(float height)
    {
        render.Object.StopTweens();
        render.Object.TweenPosition(new Vector3(0, height, 0), RiseTime).InRealTime();
    }

    // All of them can be seen for a while.
    private IEnumerator<Wait> Reveal()
    {
        yield return Wait.Seconds(RevealAfter);
        faceType = CardFaceType.FACE_UP;
        yield return Wait.Seconds(RevealTime);
        faceType = CardFaceType.FACE_DOWN;
    }

    private void ShowSide()
    {
        var isDown = faceType == CardFaceType.FACE_DOWN;
        render.art = isDown ? Back : SpriteOf(type);
        AudioManager.instance.PlaySound(isDown ? AudioClipType.card_flip_back : AudioClipType.card_flip_up);
        side.TweenScale(1, TurnTime).InRealTime();
    }
}
