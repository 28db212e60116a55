namespace Corvane.Kindling.Prototyping;

/// <summary>Scatters copies of one thing. They hang on its object, and go where that goes.</summary>
public sealed class LevelGenerator : LevelGeneratorBase
{
    public int count = 10;
    public GameObject? template;

    protected override void OnCreated()
    {
        if (template is null)
            return;

        template.PutAway();
        SetUp();
        for (var i = 0; i < count; i++)
        {
            var copy = template.MakeHidden(isPooled: false);
            copy.MoveTo(Object);
            Position(copy);
        }
    }
}
