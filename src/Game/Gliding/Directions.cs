namespace Lumenwise.Game.Gliding;

/// <summary>As a pilot says it who looks out of the screen: his left is the child's right.</summary>
public enum Directions { left, right, up, down }
