namespace om.driftwing.minigames.inkreachphysics.Progress;

/// <summary>Stored by its number.</summary>
public enum StartPage { Title, Chapters, Levels }
