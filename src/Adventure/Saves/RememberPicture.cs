/*
 * Saves a picture's art as text, with its enabled flag and opacity, and looks the art up again on
 * restore.
 */
namespace Lumenwise.Adventure.Saves;

public sealed class PictureData : RememberData
{
    public string? art;
    public bool isOn;
    public byte opacity;
}

/// <summary>Remembers which picture its object shows.</summary>
public sealed class RememberPicture : Remember<PictureData>
{
    private Picture Picture => Object.Get<Picture>()!;

    protected override void Save(PictureData data) => (data.art, data.isOn, data.opacity) = (Picture.art?.ToString(), Picture.Enabled, Picture.colour.A);

    // A picture may have gone from the game since.
    protected override void Restore(PictureData data)
    {
        (Picture.Enabled, Picture.colour.A) = (data.isOn, data.opacity);
        // Null means that no art was set, and clears it again; a name that finds nothing leaves
        // the current art.
        if (data.art is null || Run.Content.Find<Art>(data.art) is not null)
            Picture.art = data.art is null ? null : Run.Content.Find<Art>(data.art);
    }
}
