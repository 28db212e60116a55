/*
 * Checks which pieces of a drawn face are shown while it blinks, talks and follows the state of
 * its Animator. The only test runs the frames through Watch, which writes down each change of face
 * as a string, and then counts and compares these strings.
 */
namespace Lumenwise.Tests;

public sealed class FaceTests
{
    private const string Friend = """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100">
          <g id="head" data-box="0 0 100 100"/>
          <g id="brows" data-box="0 0 9 9"/><g id="brows-sad" data-box="0 0 9 9" display="none"/>
          <g id="eyes-open" data-box="0 0 9 9"/><g id="eyes-shut" data-box="0 0 9 9" display="none"/><g id="eyes-sad" data-box="0 0 9 9" display="none"/>
          <g id="mouth-smile" data-box="0 0 9 9"/><g id="mouth-talk" data-box="0 0 9 9" display="none"/>
          <g id="torto-eyes-open" data-box="0 0 9 9"/>
        </svg>
        """;

    [Fact]
    public void It_blinks_now_and_then_talks_and_looks_like_its_animation()
    {
        using var run = TestRun.Scene("""{ "name": "Friend", "drawing": "friend", "Animator": { "animations": "moods" }, "Face": {} }""",
            ("art/friend.svg", Friend), ("animations/moods", """{ "states": [ { "name": "calm" }, { "name": "sad" } ] }"""));
        var seen = Watch(60);

        // Watch leaves out repeats, so each entry with shut eyes is one blink, however many frames
        // it lasts.
        Assert.InRange(seen.Count(face => face.Contains("eyes-shut")), 10, 20); // in a minute
        Assert.Equal(["brows eyes-open mouth-smile", "brows eyes-shut mouth-smile"], seen.Distinct().Order());

        run.Get<Face>("Friend").IsTalking = true;
        Assert.InRange(Watch(3).Count, 12, 40);
        run.Get<Face>("Friend").IsTalking = false;
        run.Do(() => run.Get<Animator>("Friend").Play("sad"));

        // Pieces ending in the name of the state take over. There is no mouth for sad, so the
        // smile remains.
        Assert.Contains("brows-sad eyes-sad mouth-smile", Watch(1));

        // The faces it makes one after the other.
        List<string> Watch(double seconds)
        {
            List<string> faces = [];
            for (var end = run.Clock.RealTime + seconds; run.Clock.RealTime < end;)
            {
                run.Frame(1 / 60.0);
                // The first letter picks brows, eyes and mouth; it keeps out the head and
                // torto-eyes-open. The names follow the order in the drawing.
                var face = string.Join(" ", run.Root.Find("Friend")!.Children.Where(piece => piece is { Shown: true, Name: ['b' or 'e' or 'm', ..] }).Select(piece => piece.Name));
                // LastOrDefault is null for an empty list, so the first face is always added.
                if (faces.LastOrDefault() != face)
                    faces.Add(face);
            }

            return faces;
        }
    }
}
