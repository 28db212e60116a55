namespace Lumenwise.Minigames.Bounce.Rings.Menus;

/// <summary>How many rings are left.</summary>
public sealed class UIGameHeader : Component
{
    public required Label UI_text_ringCount;

    public void ShowPanelCount(int count) => UI_text_ringCount.text = $"X{count}";
}
