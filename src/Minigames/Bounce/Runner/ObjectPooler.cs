namespace Lumenwise.Minigames.Bounce.Runner;

/// <summary>Keeps things that come and go. One that is hidden is free.</summary>
public abstract class ObjectPooler : Component
{
    protected abstract void FillObjectPool();

    public abstract GameObject? GetAnyPooledObject();

    protected override void OnCreated() => FillObjectPool();
}
