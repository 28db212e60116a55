namespace Lumenwise.Engine.Input;

/// <summary>Only strokes are meant for it. A tap it hands on to whatever lies behind.</summary>
public interface ITapsThrough;
