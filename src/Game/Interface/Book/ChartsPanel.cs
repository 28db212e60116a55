using Lumenwise.Game.Interface.Hud;
using Lumenwise.Game.Journal;
using Lumenwise.Game.Media;

namespace Lumenwise.Game.Interface.Book;

/// <summary>How the child learns, at a glance: the words that are awake, and for each measure a marker on its bands. Further to the right is better.</summary>
public sealed class ChartsPanel : Component
{
    // What was never measured counts so.
    private const float NoSpeed = 25000;
    private const float NoMastery = 300000;

    public required Slider spellsCollectedSlider;
    public required Label spellsCollectedText;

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
        Run.Log.Write($"Spells Collected: {spellsCollectedSlider.Value}");
        foreach (var (number, measure) in sliderInfo.Index())
            Show(measure, number);
    }

    protected override void OnDisabled() => sliderInfo.ForEach(measure => measure.parentObject.Clear());

    /// <summary>What was measured, as the bands know it.</summary>
    private static float GetSliderValue(int index) => (index, Metrics.KnightsChartInfo) switch
    {
        (0, { spellsCastingSpeed: > 0 and var speed }) => MathF.Round(speed),
        (0, _) => NoSpeed, // only tales were played: nobody answers in no time
        (1, var chart) => MathF.Round(chart.spellsCastingAccuracy, 2),
        (2, { spellsMastery: var mastery, spellsCastingAccuracy: var accuracy }) => mastery > 0 || accuracy > 0 ? MathF.Round(mastery) : NoMastery,
        _ => 0,
    };

    private void Show(SliderInfo measure, int number)
    {
        var bands = measure.rangeInfo.SelectMany(range => range.valueInfo).ToList();
        var value = GetSliderValue(number);
        var chosen = Find(bands, value);
        Run.Log.Write($"SliderValue for {number} is {value}");
        foreach (var range in measure.rangeInfo)
        {
            var panel = rangePanel.Copy(measure.parentObject);
            panel.Children[1].Get<Label>()!.text = range.name;
            foreach (var band in range.valueInfo)
                Add(panel.Children[0], measure, band, bands.IndexOf(band).CompareTo(chosen), value);
        }

        measure.ear.text = $"{measure.title.text}{TextToSpeechManager.Gap}{bands[chosen].say}";
    }

    /// <summary>The first band that the value lies in. What is beyond them all belongs to the last one, anything else to the first.</summary>
    private static int Find(List<ValueInfo> bands, float value)
    {
        var found = bands.FindIndex(band => value >= band.minValue && value <= band.maxValue);
        return found >= 0 ? found : value >= bands[^1].maxValue ? bands.Count - 1 : 0;
    }

    // All before the chosen one are full.
    private void Add(GameObject parent, SliderInfo measure, ValueInfo band, int side, float value)
    {
        var panel = bandPanel.Copy(parent);
        panel.FindAll<Label>()[0].text = band.value;
        var slider = panel.FindAll<Slider>()[0];
        (slider.min, slider.max) = measure.isLessBetter ? (band.maxValue, band.minValue) : (band.minValue, band.maxValue);
        slider.Value = side < 0 ? slider.max : side > 0 || value is NoSpeed or NoMastery ? slider.min : value;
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

    /// <summary>Few seconds are better than many.</summary>
    public bool isLessBetter;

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
