namespace Lumenwise.Engine.Interface;

/// <summary>One of several things to choose from.</summary>
public sealed class Choice
{
    public string text = "";
    public Art? picture;

    /// <summary>Puts it on an object's label and sign, as far as that has them. None leaves them empty.</summary>
    internal static void Show(Choice? choice, GameObject on)
    {
        on.Get<Label>()?.text = choice?.text;
        on.Get<Sign>()?.art = choice?.picture;
    }
}
