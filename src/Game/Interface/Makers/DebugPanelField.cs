/*
 * Writes one field's name and value into two labels, both in the colour that the caller has
 * chosen.
 */
namespace Lumenwise.Game.Interface.Makers;

/// <summary>A value over the picture.</summary>
public sealed class DebugPanelField : Component
{
    public required Label title;
    public required Label value;

    public void Show(DebugPanel.Field field, Color colour)
    {
        (title.text, value.text) = (field.Name, field.Value);
        title.colour = value.colour = colour;
    }
}
