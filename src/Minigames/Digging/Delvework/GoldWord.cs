namespace Delvework;

/// <summary>A block whose gold is a word. The digger says it when he comes to it, so that a child hears and reads what shines there.</summary>
public sealed class GoldWord : Component
{
    /// <summary>As the lessons write it: so it is recorded.</summary>
    public required string word;

    /// <summary>The same word where its block has come to lie in a level.</summary>
    public void Place(GameObject level, float column) => new GameObject(word, level) { Position = new Vector3(column, 0, 0) }.Add(new GoldWord { word = word });

    protected override void OnFrame()
    {
        if (Run.Newest<Player>() is not { } player || player.Object.WorldPosition.X < Object.WorldPosition.X)
            return;

        if (!AudioProperties.mute)
            Run.Sound.Play(Run.Content.FindLine(word), SoundKind.Word);
        Run.Newest<DiggerLook>()?.Say(word);
        Object.Destroy();
    }
}
