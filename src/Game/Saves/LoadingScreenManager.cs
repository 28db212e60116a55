using Lumenwise.Game.WorldState.Counts;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.Saves;

/// <summary>A long way through the night: somebody walks along until the next place is there.</summary>
public sealed class LoadingScreenManager : Component
{
    /// <summary>Game seconds that the way takes. The place itself is there at once.</summary>
    public double seconds = 1.6;

    public required Label progressText;
    public required Slider loadingSlider;

    /// <summary>Where the walker stands.</summary>
    public required GameObject charImage;

    /// <summary>Those who walk, by number.</summary>
    public required List<CharInfos> charInfo;

    /// <summary>Played when the way is done.</summary>
    public ActionList? disableMainGameLoadingScreen;

    private int sceneIndex;

    /// <summary>Sets out for a place. The list leads here.</summary>
    public static void Go(MapsInfo place, int walker, ActionList journey)
    {
        var story = Run.Current.Story;
        (story.LoadingScreenScene, story.LoadingScreenCharacter) = (place.loadingScreenSceneIndex, walker);
        Player.Instance.Stand(); // else he comes to another door before he has set out
        journey.Play();
    }

    /// <summary>Goes on to the place with this number.</summary>
    [Callable]
    public void LoadScene(int sceneIndex) => Start(Walk(sceneIndex));

    protected override void OnEnabled()
    {
        sceneIndex = Run.Story.LoadingScreenScene + 1;
        var walker = charInfo[Math.Clamp(Run.Story.LoadingScreenCharacter, 0, charInfo.Count - 1)];
        walker.name.Copy(charImage, Vector3.Zero).PlayState(walker.animationClip);
        Run.Sound.Play(walker.audioClip);
    }

    protected override void OnFirstFrame() => LoadScene(sceneIndex);

    private IEnumerator<Wait> Walk(int number)
    {
        var start = Run.Clock.GameTime;
        double progress;
        do
        {
            progress = Math.Min((Run.Clock.GameTime - start) / seconds, 1);
            loadingSlider.Value = (float)progress;
            progressText.text = $"{Math.Round(progress * 100)}%";
            yield return Wait.Frame;
        }
        while (progress < 1);

        disableMainGameLoadingScreen?.Play();
        Run.Scenes.Open(ActivityManager.SceneData[number - 1].sceneName);
    }
}

/// <summary>Somebody who walks through the night.</summary>
public sealed class CharInfos
{
    public required GameObject name;
    public string animationClip = "walk";
    public Clip? audioClip;
}
