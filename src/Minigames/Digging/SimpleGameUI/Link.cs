namespace Corvane.SimpleGameUI;

/// <summary>Opens a page of the web.</summary>
public sealed class Link : Component
{
    /// <summary>"example.org" will do.</summary>
    public string link = "";

    [Callable]
    public void OnPointerClick() => Run.OpenPage(link.Contains(':') ? link : $"https://{link}");

    protected override void OnCreated() => Object.Get<Button>()?.Clicked += OnPointerClick;
}
