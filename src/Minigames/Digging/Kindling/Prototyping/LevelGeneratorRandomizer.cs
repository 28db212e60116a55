/*
 * On creation, moves the listed things that still exist and carry no marker; Position destroys a
 * thing when the tries run out.
 */
namespace Corvane.Kindling.Prototyping;

/// <summary>Gives things of the scene other places.</summary>
public sealed class LevelGeneratorRandomizer : LevelGeneratorBase
{
    public List<GameObject> randomizeList = [];

    protected override void OnCreated()
    {
        SetUp();
        foreach (var thing in randomizeList)
            if (thing.Exists() && thing.Get<LevelGeneratorMarker>() is null)
                Position(thing);
    }
}
