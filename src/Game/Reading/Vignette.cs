namespace Lumenwise.Game.Reading;

/// <summary>What is to be seen beside a text: a picture, or letters as large as one.</summary>
public sealed class Vignette
{
    private const float LetterWidth = 0.6f; // of its size

    public Art? art;

    /// <summary>In place of the picture.</summary>
    public string letters = "";

    // In view points, from the middle of where it is shown; and degrees.
    public Vector2 at;
    public float size = 200;
    public float turn;

    public Color colour = Color.White;

    /// <summary>Shows all of them here, in place of others.</summary>
    internal static void ShowAll(IEnumerable<Vignette> vignettes, GameObject panel)
    {
        panel.Clear();
        foreach (var vignette in vignettes)
        {
            var template = vignette.art is null ? "card/letters" : "card/picture";
            var copy = panel.Run.Content.Template(template)!.Copy(panel, new Vector3(vignette.at, 0));
            copy.Turn = vignette.turn;
            copy.Frame!.Size = new Vector2(vignette.size * Math.Max(1, LetterWidth * vignette.letters.Length), vignette.size);
            if (copy.Get<Label>() is { } label)
                (label.text, label.size, label.colour) = (vignette.letters, vignette.size, vignette.colour);
            else if (copy.Get<Image>() is { } image)
                image.art = vignette.art;
        }
    }
}
