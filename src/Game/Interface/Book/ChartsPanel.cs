using Lumenwise.Game.Accounts.Players;
using Lumenwise.Game.Interface.Hud;
using Lumenwise.Game.Journal;
using Lumenwise.Game.Media;

namespace Lumenwise.Game.Interface.Book;

/// <summary>How the child learns, at a glance: the words that are awake, and for each measure a marker on its bands. Further to the right is better.</summary>
public sealed class ChartsPanel : Component
{
    private const float LeastSeen = 0.2f; // of the band on which the child stands: what is filled is what a parent reads

    /// <summary>Whose chart it is. What stands there is for a child without a name.</summary>
    public required Label whose;

    /// <summary>Reads that, and the words.</summary>
    public required TextToSpeechButton ear;

    public required Slider spellsCollectedSlider;
    public required Label spellsCollectedText;

    public required Label spellsCollectedLabel;

    /// <summary>Below the number: for one word, and for any other count.</summary>
    public required string oneWord;

    public required string manyWords;

    /// <summary>A group of bands: its first child holds them, its second one is the name.</summary>
    public required GameObject rangePanel;

    /// <summary>A band: a meter with its label below, and the marker.</summary>
    public required GameObject bandPanel;

    /// <summary>Speed, accuracy and mastery.</summary>
    public List<SliderInfo> sliderInfo = [];

    protected override void OnEnabled()
    {
        InGameUI.IsKnightChartDataAdded = false;
        Metrics.Instance.CalculateKnightChartInfo();
        spellsCollectedSlider.max = Enum.GetValues<Spells>().Length;
        spellsCollectedSlider.Value = Metrics.KnightsChartInfo.spellsCollected;
        spellsCollectedText.text = $"{spellsCollectedSlider.Value}";
        spellsCollectedLabel.text = spellsCollectedSlider.Value == 1 ? oneWord : manyWords;
        if (Run.Story.ProfileName is { Length: > 0 } name)
            whose.text = name;
        ear.text = string.Join(TextToSpeechManager.Gap, ProfileButton.Spoken(whose.text!), spellsCollectedText.text, spellsCollectedLabel.text);
        Run.Log.Write($"Spells Collected: {spellsCollectedSlider.Value}");
        foreach (var (number, measure) in sliderInfo.Index())
            Show(measure, number);
    }

    protected override void OnDisabled() => sliderInfo.ForEach(measure => measure.parentObject.Clear());

    private static float GetSliderValue(int index) => (index, Metrics.Knowledge) switch
    {
        (0, { Speed: var speed }) => speed,
        (1, { Accuracy: var accuracy }) => accuracy,
        (2, { Mastery: var mastery }) => mastery,
        _ => 0,
    };

    // Only the bands around the child are seen.
    private void Show(SliderInfo measure, int number)
    {
        var bands = measure.rangeInfo.SelectMany(range => range.valueInfo).ToList();
        var value = GetSliderValue(number);
        var chosen = bands[Find(bands, value)];
        Run.Log.Write($"SliderValue for {number} is {value}");
        foreach (var range in measure.rangeInfo)
        {
            var panel = rangePanel.Copy(measure.parentObject);
            panel.Children[1].Get<Label>()!.text = range.name;
            foreach (var (index, band) in range.valueInfo.Index())
                Add(panel.Children[0], measure, band, range.valueInfo.Count, index.CompareTo(range.valueInfo.IndexOf(chosen)), value);
            panel.Shown = range.valueInfo.Contains(chosen);
        }

        measure.ear.text = $"{measure.title.text}{TextToSpeechManager.Gap}{chosen.say}";
    }

    /// <summary>The first band that the value lies in. What is beyond them all belongs to the last one, anything else to the first.</summary>
    private static int Find(List<ValueInfo> bands, float value)
    {
        var found = bands.FindIndex(band => value >= band.minValue && value <= band.maxValue);
        return found >= 0 ? found : value >= bands[^1].maxValue ? bands.Count - 1 : 0;
    }

    // All before the chosen one are full.
    private void Add(GameObject parent, SliderInfo measure, ValueInfo band, int count, int side, float value)
    {
        var panel = bandPanel.Copy(parent);
        var gap = parent.Get<RowLayout>()!.spacing.X;
        panel.Frame!.Size = panel.Frame.Size with { X = (measure.parentObject.Frame!.Size.X + gap) / count - gap };
        panel.FindAll<Label>()[0].text = band.value;
        var slider = panel.FindAll<Slider>()[0];
        (slider.min, slider.max) = (band.minValue, band.maxValue);
        slider.Value = side < 0 ? slider.max : side > 0 ? slider.min : Math.Max(value, band.minValue + LeastSeen * (band.maxValue - band.minValue));
        var marker = slider.Object.Children[0];
        marker.Shown = side == 0;
        marker.Frame!.At = new Vector2((slider.Share - 0.5f) * (slider.Object.Frame!.Size.X - 2 * slider.end), marker.Frame.At.Y);
    }
}

/// <summary>A measure of the chart.</summary>
public sealed class SliderInfo
{
    /// <summary>For authors.</summary>
    public required string sliderName;

    /// <summary>Its row on the page.</summary>
    public required GameObject parentObject;

    public required Label title;
    public required TextToSpeechButton ear;

    public List<RangeInfo> rangeInfo = [];
}

/// <summary>Bands that belong together.</summary>
public sealed class RangeInfo
{
    public required string name;

    public List<ValueInfo> valueInfo = [];
}

public sealed class ValueInfo
{
    public required string value;
    public float minValue;
    public float maxValue;

    /// <summary>What the ear says to a child who stands here.</summary>
    public required string say;
}
