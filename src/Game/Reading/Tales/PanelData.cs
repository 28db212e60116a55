using System.Text.RegularExpressions;
using Lumenwise.Game.Media;

namespace Lumenwise.Game.Reading.Tales;

/// <summary>An open page: a picture under mist on the left, the text on the right.</summary>
public sealed class PanelData : Component
{
    private const float AllGone = 0.98f;
    private const float FirstRub = 0.02f;
    private const double BlowTime = 0.6; // game seconds
    private const float LargestLetters = 62;

    public required GameObject leftSide;
    public required GameObject rightSide;
    public required Label taleText;

    /// <summary>None on a page that is only read.</summary>
    public Image? taleImage;

    /// <summary>A second picture, beside the text.</summary>
    public Image? revealedImage;

    /// <summary>Lies over the picture until it is rubbed away.</summary>
    public Cover? unrevealedImage;

    /// <summary>Shows how to rub, until somebody does.</summary>
    public GameObject? handImage;

    private float usualLetters;
    private bool isPraised;
    private PanelInformation? page;
    private Step? wind;

    /// <summary>None once the picture is free.</summary>
    internal EraseProgress? Progress => unrevealedImage?.Object.Get<EraseProgress>();

    internal void Show(PanelInformation page, bool isRevealed)
    {
        this.page = page;
        unrevealedImage?.Object.Shown = !isRevealed;
        handImage?.Shown = !isRevealed;
        if (page.isTutorialPanel && isRevealed)
        {
            Praise(page);
            return;
        }

        taleText.Write(Underline(page), usualLetters, LargestLetters);
        if (page.isTutorialPanel)
            WizardsTaleManager.ReadAloud(page.text);
    }

    /// <summary>The wind takes what is left of the mist.</summary>
    internal void BlowAway()
    {
        wind ??= Start(Blow());
    }

    protected override void OnCreated() => usualLetters = taleText.size;

    protected override void OnFrame()
    {
        if (unrevealedImage is null)
            return;

        // Nobody rubs through the list of new words.
        unrevealedImage.Object.Get<ScratchCard>()!.Enabled = !WizardsTaleManager.Instance.glossaryPanel.Shown;
        if (handImage is { Shown: true } && unrevealedImage.Rubbed > FirstRub)
            handImage.Shown = false;
        if (page is { isTutorialPanel: true } && !isPraised && unrevealedImage.Rubbed >= AllGone)
            Praise(page);
    }

    // There is nothing to rub any more.
    private void Praise(PanelInformation page)
    {
        isPraised = true;
        taleText.Write(page.tutorialCompleteText.OnLines(), usualLetters, LargestLetters);
        WizardsTaleManager.ReadAloud(page.tutorialCompleteText);
    }

    // What the glossary tells of can be tapped.
    private static string Underline(PanelInformation page)
    {
        var text = page.text.OnLines();
        foreach (var word in page.glossaryInfo)
            text = Regex.Replace(text, $@"(?<![\w>]){Regex.Escape(word.name)}(?!\w)", "<link=new><color=#24798a><u>$0</u></color></link>", RegexOptions.IgnoreCase);
        return text;
    }

    private IEnumerator<Wait> Blow()
    {
        unrevealedImage!.Object.Burst("effect/sparks");
        taleImage!.Object.TweenScale(new Vector3(1.05f, 1.05f, 1), BlowTime / 2).Eased(Ease.InOutSine).Yoyo(2);
        unrevealedImage.TweenOpacity(0, BlowTime);
        unrevealedImage.Object.TweenX(unrevealedImage.Object.Position.X + 60, BlowTime).Eased(Ease.InQuad);
        yield return Wait.Seconds(BlowTime);
        unrevealedImage.Rub(unrevealedImage.Bounds.Size / 2, 2 * unrevealedImage.Bounds.Size.X);
    }
}
