namespace Lumenwise.Adventure.Saves;

public sealed class GuiseData : RememberData
{
    public string state = "";
}

/// <summary>Remembers how its object looks.</summary>
public sealed class RememberGuise : Remember<GuiseData>
{
    private Guise Guise => Object.Get<Guise>()!;

    protected override void Save(GuiseData data) => data.state = Guise.Now;

    // A picture may have gone from the game since.
    protected override void Restore(GuiseData data)
    {
        if (Guise.Has(data.state))
            Guise.Become(data.state);
    }
}
