using Lumenwise.Game.Media;
using Lumenwise.Game.WorldActivities.Carrying;

namespace Lumenwise.Game.WorldActivities.Forage;

/// <summary>Something that was found, and lies beside its place until somebody taps it.</summary>
public sealed class ForageReward : Component
{
    // In game seconds: until it is heard, and until it is gone.
    private const double TimeToSound = 0.75;
    private const double TimeToLeave = 2;

    public required Picture picture;

    /// <summary>Brings what it does and how that sounds.</summary>
    public required MediaLoader loader;

    public required Source source;

    private RewardObjectInfo? info;

    /// <summary>Which of the place's finds it is.</summary>
    public int CollectedRewardIndex { get; set; }

    /// <summary>What it is, among all that can be found there.</summary>
    public int ForageDataUIRewardIndex { get; private set; }

    public bool IsRewardCollectable => info is { isRewardCollectable: true };
    public bool IsLying { get; private set; }

    private Forage? Forage { get; set; }
    private Hotspot Hotspot => Object.Get<Hotspot>()!;
    private Animator Animator => picture.Object.Get<Animator>()!;

    [Callable]
    public void OnRewardPressed()
    {
        if (!IsLying)
            return;

        Object.StopTweens();
        Hotspot.Enabled = IsLying = false;
        if (info!.playRewardAnimation)
            Start(Leave());
        else
            picture.Object.Shown = false;
        Run.Log.Write($"collectedRewardIndex:{CollectedRewardIndex}");
        Forage!.Take(this);
        if (IsRewardCollectable)
            HandableSpawner.Instance.AddHandable(info.itemId);
    }

    internal GameObject Lie(Forage place, RewardObjectInfo found, int number, int kind)
    {
        (Forage, info, CollectedRewardIndex, ForageDataUIRewardIndex) = (place, found, number, kind);
        picture.art = found.sprite;
        picture.Object.Shown = Hotspot.Enabled = IsLying = true;
        Object.StopTweens();
        Object.Scale = Vector3.One;
        return Object;
    }

    internal void Hide()
    {
        Stop(nameof(Leave));
        Object.StopTweens();
        picture.Object.Shown = Animator.Enabled = Hotspot.Enabled = IsLying = false;
    }

    private IEnumerator<Wait> Leave()
    {
        Animator.Enabled = true;
        Run.Log.Write($"Animation name - {info!.animatorName} index - {Forage!.ForageUIDataIndex}");
        yield return Start(loader.LoadAnimator(info.animatorName, Animator));
        yield return Start(loader.LoadAudioClip(info.audioClipName, source));
        yield return Wait.Seconds(TimeToSound);
        source.Play();
        yield return Wait.Seconds(TimeToLeave);
        picture.Object.Shown = Animator.Enabled = false;
    }
}
