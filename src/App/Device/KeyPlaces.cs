namespace Lumenwise.App.Device;

/// <summary>
/// Letter keys count by their place: so W, A, S and D lie together on every keyboard. Only where somebody writes does a key mean the letter that stands on it.
/// Whatever a key meant as it went down it means until it comes up, if the keyboard's language changes meanwhile, too.
/// </summary>
internal sealed unsafe class KeyPlaces
{
    // Keyboards number their places alike: those from A to Z on an English one.
    private const int A = 4, Z = 29;

    // Where SDL tells the place of a key, and what stands on it.
    private const int PlaceAt = 16, SignAt = 20;

    private readonly Dictionary<int, int> held = [];

    /// <summary>Changes what a key says, before anybody else hears it.</summary>
    public void Settle(byte* happened, bool isDown, bool isWriting)
    {
        var place = *(int*)(happened + PlaceAt);
        ref var sign = ref *(int*)(happened + SignAt);
        if (!held.Remove(place, out var meaning))
            meaning = Find(place, sign, isWriting);
        if (isDown)
            held.Add(place, meaning); // held keys come again and again
        sign = meaning;
    }

    private static int Find(int place, int sign, bool isWriting)
    {
        var isLetter = sign is >= 'a' and <= 'z';
        if (isWriting && isLetter)
            return sign;

        return place is >= A and <= Z ? 'a' + place - A : isLetter ? 0 : sign;
    }
}
