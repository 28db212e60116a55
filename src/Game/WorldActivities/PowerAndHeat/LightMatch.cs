using Lumenwise.Game.Journal;
using Lumenwise.Game.WorldState.Counts;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.WorldActivities.PowerAndHeat;

/// <summary>
/// Lamps blink in an order that is drawn anew each time, and the player taps the same ones on the other side. Both sides hang below it.
/// Whoever has missed them is shown them again: after a while of quiet, or when he touches the side that shows.
/// </summary>
public sealed class LightMatch : GuideSign
{
    private const int MostLights = 6;
    private const double Patience = 10; // game seconds that a child has to think
    private const double GlowTime = 1;
    private const double TintTime = 0.5;
    private const double HeartTime = 0.4;
    private const float Heartbeat = 1.12f;

    /// <summary>How many lamps the other side has: 1 to this number.</summary>
    public int totalNumberOfLights = MostLights;

    /// <summary>How many blink.</summary>
    public int numberOfLightsToHighlight = 2;

    /// <summary>In units, flat: within it the first side glows, and whoever has to answer is called to the other.</summary>
    public float highlightDistance = 4;

    public Color defaultColor = Color.White;
    public Color glowColor = Color.White;
    public required Picture transmitterSprite;
    public required Picture recieverSprite;

    /// <summary>What the player wins or not.</summary>
    public required Picture heartGeneratorSprite;

    public required Art goodHeart;
    public required Art crackedHeart;

    /// <summary>Heard as the one or the other comes.</summary>
    public Clip? goodHeartSFX;
    public Clip? crackedHeartSFX;

    /// <summary>Spoken as it begins, and when it is the child's turn.</summary>
    public Clip? watchCall;
    public Clip? answerCall;

    public int energyGainValue;
    public int energylossValue;

    /// <summary>Game seconds for which a lamp is on, and off again. The pauses between them follow.</summary>
    public double blinkTime = 0.5;

    /// <summary>Takes the player to the other side.</summary>
    public ActionList? transferPlayer;

    public ActionList? GoodHeartCollected;

    private readonly List<int> randomIntegerList = [];
    private readonly List<int> enteredAnswerList = [];
    private bool goodHeartRecieved;
    private bool prompted;
    private float heartSize;
    private double? quietSince; // in game time, while it is the child's turn

    /// <summary>What he is to touch now: the lamps of the other side, or the heart.</summary>
    public override GameObject Thing => HeartHotspot.Enabled ? heartGeneratorSprite.Object : recieverSprite.Object;

    // Nobody is called back from far away, unless the story needs it.
    public override bool IsLit => (quietSince is not null || HeartHotspot.Enabled) && (IsNear || Object.Get<GoalSign>() is { IsWanted: true });

    private Hotspot HeartHotspot => heartGeneratorSprite.Object.Get<Hotspot>()!;
    private bool IsNear => recieverSprite.Object.DistanceTo(Player.Instance) < highlightDistance;
    private List<ActivityLight> Lights => Object.FindAll<ActivityLight>();

    /// <summary>A game begins: look!</summary>
    [Callable]
    public void TransmitterClicked()
    {
        Tell($"{EventLightMatchGetHeart.Initialized}");
        Object.Get<Hotspot>()!.Enabled = false;
        randomIntegerList.Clear();
        var numbers = Enumerable.Range(1, MostLights).ToList();
        while (randomIntegerList.Count < Math.Min(numberOfLightsToHighlight, MostLights))
        {
            var number = Run.Random.Pick(numbers);
            numbers.Remove(number);
            randomIntegerList.Add(number);
        }

        Show();
    }

    /// <summary>A lamp of the other side was tapped.</summary>
    public void AnswerEntered(int activityLightID)
    {
        if (enteredAnswerList.Count == randomIntegerList.Count)
            return;

        enteredAnswerList.Add(activityLightID);
        if (enteredAnswerList.Count < randomIntegerList.Count)
            return;

        quietSince = null;
        SwitchLights(false);
        var wrong = randomIntegerList.Zip(enteredAnswerList).Count(pair => pair.First != pair.Second);
        for (var i = 0; i < wrong; i++)
            Tell($"{EventLightMatchGetHeart.NegativeResponse}");
        if (wrong == 0)
            Tell($"{EventLightMatchGetHeart.PositiveResponse}");
        goodHeartRecieved = wrong == 0;
        heartGeneratorSprite.art = goodHeartRecieved ? goodHeart : crackedHeart;
        BringHeart();
        Run.Sound.Play(goodHeartRecieved ? goodHeartSFX : crackedHeartSFX);
        HeartHotspot.Enabled = true;
        recieverSprite.TweenColour(glowColor, TintTime);
    }

    /// <summary>After a cracked heart the lamps can be asked again at once.</summary>
    [Callable]
    public void CollectHeart()
    {
        var heart = heartGeneratorSprite.Object;
        HeartHotspot.Enabled = false;
        heart.StopTweens();
        (heart.Shown, heart.Scale) = (false, new Vector3(heartSize));
        if (goodHeartRecieved)
            Fly("effect/hearts");
        recieverSprite.TweenColour(defaultColor, TintTime);
        SwitchLights(false);
        Lights.ForEach(light => light.Rest());
        if (!goodHeartRecieved)
            Object.Get<Hotspot>()!.Enabled = true;
        if (Player.Instance.Object.FindBelow<EnergyDisplay>() is not { } energy)
            return;

        if (goodHeartRecieved)
        {
            energy.EnergyGain(energyGainValue);
            GoodHeartCollected?.Play();
        }
        else
            energy.EnergyLoss(energylossValue);
    }

    public override void Call()
    {
        Run.Sound.Play(Object.Get<Lively>()?.sound);
        if (quietSince is not null)
            Lights.FindAll(light => light.reciever).ForEach(light => light.Beckon());
    }

    protected override void OnCreated() => heartSize = heartGeneratorSprite.Object.Scale.X;

    protected override void OnPress(Touch touch)
    {
        if (quietSince is not null && touch == Run.Pointing.Tap && !ActionRunner.Instance.IsBlocked)
            Show();
    }

    protected override void OnFrame()
    {
        if (quietSince is not null && (!IsNear || Run.Input.IsAnythingHeld || ActionRunner.Instance.IsBlocked || Run.Newest<SubtitlePanel>()?.Current is not null))
            quietSince = Run.Clock.GameTime;
        if (Run.Clock.GameTime >= quietSince + Patience)
            Show();

        var distance = Object.DistanceTo(Player.Instance);
        if (distance < highlightDistance && !prompted || distance > highlightDistance && prompted)
        {
            prompted = !prompted;
            transmitterSprite.TweenColour(prompted ? glowColor : defaultColor, GlowTime).Eased(Ease.Linear);
        }
    }

    // It beats until somebody takes it.
    private void BringHeart()
    {
        var heart = heartGeneratorSprite.Object;
        heart.Shown = true;
        heart.TweenScale(0.2f, HeartTime).Eased(Ease.OutBack).Inward().Then(() => heart.TweenScale(heartSize * Heartbeat, HeartTime).Eased(Ease.InOutSine).Yoyo());
        if (goodHeartRecieved)
            Fly("effect/stars");
    }

    private void Fly(string effect) => Run.Content.Template(effect)?.FlyOff(Run.Scenes.Current, heartGeneratorSprite.Object.WorldPosition);

    // What was answered before counts for nothing.
    private void Show()
    {
        quietSince = null;
        enteredAnswerList.Clear();
        SwitchLights(false);
        Lights.ForEach(light => light.Rest());
        recieverSprite.TweenColour(defaultColor, TintTime);
        transmitterSprite.TweenColour(glowColor, TintTime);
        Start(Play(), anew: true);
    }

    private IEnumerator<Wait> Play()
    {
        const int hello = 4; // times that a whole side blinks, to be looked at

        // From elsewhere not all of them can be seen.
        var player = Player.Instance;
        if (Object.Get<Hotspot>()!.walkTo is { } marker)
            player.WalkTo(marker);
        yield return Wait.Until(() => player is not { IsWalking: true, Object.IsActive: true });
        player.Face(player.Object.WorldPosition.X < Object.WorldPosition.X ? Facing.Right : Facing.Left);
        Say(watchCall);
        Blink(isTransmitter: true, hello);
        yield return Wait.Seconds(hello * 2 * blinkTime);
        foreach (var number in randomIntegerList)
        {
            Lights.Find(light => light.transmitter && light.transmitterID == number)?.Blink(1);
            yield return Wait.Seconds(2 * blinkTime);
        }

        transmitterSprite.TweenColour(defaultColor, TintTime).Then(() => recieverSprite.TweenColour(glowColor, TintTime));
        transferPlayer?.Play();
        Blink(isTransmitter: false, hello);
        yield return Wait.Seconds(hello * 2 * blinkTime);
        SwitchLights(true);
        quietSince = Run.Clock.GameTime;
        Say(answerCall);
    }

    private void Say(Clip? words) => Run.Sound.Play(words, SoundKind.Speech);

    private void Blink(bool isTransmitter, int times)
    {
        foreach (var light in Lights.Where(light => light.transmitter == isTransmitter))
            light.Blink(times);
    }

    private void SwitchLights(bool areOn)
    {
        foreach (var light in Lights.Where(light => light.reciever && light.recieverID <= totalNumberOfLights))
            light.Object.Get<Hotspot>()!.Enabled = areOn;
    }

    private void Tell(string state) => Chronicle.Tell($"{Object.Get<ActivityType>()?.ActivityName}", Object.Name, state);
}

/// <summary>What the log is told of it. Names stay.</summary>
public enum EventLightMatchGetHeart { Initialized, PositiveResponse, NegativeResponse, Aborted }
