namespace Lumenwise.Adventure.Lists;

/// <summary>What an action is called where running lists are shown, and among which others it stands.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TitleAttribute(string title, string category = "Custom") : Attribute
{
    public string Title => title;
    public string Category => category;
}
