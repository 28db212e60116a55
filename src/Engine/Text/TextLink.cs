namespace Lumenwise.Engine.Text;

/// <summary>A stretch of text that answers for itself.</summary>
/// <param name="Index">Its number among the links of its text, from 0.</param>
/// <param name="Text">What is shown of it.</param>
public sealed record TextLink(int Index, string Id, string Text);
