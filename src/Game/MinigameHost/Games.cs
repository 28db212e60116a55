namespace Lumenwise.Game.MinigameHost;

/// <summary>Whose physics are in force; the adventure itself is the first. The story numbers its <see cref="Minigames"/> in another way.</summary>
public enum Games { Lumenwise, Hopscape, Skydodge, Deckvale, Wordloom, Pebbleworks, Mazeholt, Delvework, Tinyquest, Blockhop }
