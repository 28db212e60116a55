namespace Lumenwise.Minigames.WordWheel.Screens;

/// <summary>Two halves that meet over the game while it changes.</summary>
public sealed class LoadingCurtain : Component
{
    public required Animator halves;

    public void Arrive() => Play("LoadingArrive");

    /// <summary>It opens, and is away after so many game seconds.</summary>
    public IEnumerator<Wait> Depart(double seconds)
    {
        Play("LoadingDepart");
        yield return Wait.Seconds(seconds);
        Object.Shown = false;
    }

    private void Play(string state)
    {
        Object.Shown = true;
        halves.Play(state, anew: true);
    }
}
