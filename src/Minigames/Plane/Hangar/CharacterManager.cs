namespace Brightfold.Lumenwise.Minigames.ZaviFlies.Hangar;

/// <summary>All planes, and the one that is flown.</summary>
public sealed class CharacterManager : Component
{
    public const string Selected_Character_Key = "TALLPINE_CURRENT_CHARACTER";

    /// <summary>What each plane has on top of its own speed.</summary>
    public float flyingSpeed;

    public required List<GameObject> characters;

    public float FlyingSpeed => flyingSpeed;

    /// <summary>Always one that there is.</summary>
    public int SelectedIndex
    {
        get => Math.Clamp(Run.Preferences.GetInt(Selected_Character_Key), 0, characters.Count - 1);
        set
        {
            Run.Preferences.Set(Selected_Character_Key, value);
            Run.Preferences.Save();
        }
    }

    public CharacterInfo Selected => characters[SelectedIndex].Get<CharacterInfo>()!;
}
