using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Minigames.WordWheel.Splash;

/// <summary>For makers: T puts a list in order again, and shows its start.</summary>
public sealed class Testis : Component
{
    protected override void OnFrame()
    {
        if (!Run.Input.IsKeyPressed(Keys.T))
            return;

        foreach (var child in Object.Children)
            child.Frame!.Size = child.Frame.Size with { Y = child.Children[0].Frame!.Size.Y };
        Layout.SettleAll(Run);
        Object.Frame!.At = Object.Frame.At with { Y = -Object.Frame.Size.Y / 2 };
    }
}
