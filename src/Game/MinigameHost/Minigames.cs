namespace Lumenwise.Game.MinigameHost;

/// <summary>The games that the story enters.</summary>
public enum Minigames { Hopscape, Skydodge, Deckvale, Wordloom, Mazeholt, Delvework, Tinyquest, Blockhop }

/// <summary>How a game looks.</summary>
public enum MinigamesVersion { Version1, Version2, Version3, Version4, Version5 }
