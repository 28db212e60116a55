namespace Lumenwise.Game;

/// <summary>The words and marks that the game teaches, in the order of the story. Stored and sent: names and order stay.</summary>
public enum Spells
{
    The, A, I, And, To, Period, Of, QuestionMark, We, Do, Was, Comma, It, He, Is, Quotations, For, On, Are, Exclamation, As, With, His, In, At, Has,
    Dash, Be, Have, Am, Me, Semicolon, By, From, They, Not,
}
