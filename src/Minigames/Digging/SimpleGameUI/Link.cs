namespace Corvane.SimpleGameUI;

/// <summary>Opens a page of the web.</summary>
public sealed class Link : Component
{
    public string link = "";

    [Callable]
    public void OnPointerClick() => Run.OpenPage(link);

    protected override void OnCreated() => Object.Get<Button>()?.Clicked += OnPointerClick;
}
