namespace Lumenwise.Adventure.Screens;

/// <summary>Stands on whatever carries menus, beside its group: the story can make all of them deaf at once.</summary>
public sealed class Menus : Component;
