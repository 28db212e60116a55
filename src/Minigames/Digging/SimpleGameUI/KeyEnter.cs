/*
 * Clicks its button when its key is pressed, but only while there is a shell whose screen shade,
 * if it has one, is hidden.
 */
using Microsoft.Xna.Framework.Input;

namespace Corvane.SimpleGameUI;

/// <summary>A key that presses a button.</summary>
public sealed class KeyEnter : Component
{
    public Button? button;
    public Keys keyCode;

    protected override void OnCreated() => button ??= Object.Get<Button>();

    protected override void OnFrame()
    {
        if (Run.Input.IsKeyPressed(keyCode) && SimpleGameUI.instance is { screenSettings.effects: null or { IsScreenFaderShown: false } })
            button?.Click();
    }
}
