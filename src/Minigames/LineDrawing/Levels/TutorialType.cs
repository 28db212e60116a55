namespace om.driftwing.minigames.inkreachphysics.Levels;

public enum TutorialType
{
    /// <summary>The guides are shown to everybody.</summary>
    Auto,

    /// <summary>Only to those who ask for a hint.</summary>
    Manual,
}
