/*
 * Answers calls to the board from one stored object of names and scores, where adding a score and
 * plain reading both end in the whole board, best first, as name|score lines.
 */
using System.Globalization;

namespace Lumenwise.Cloud.Local;

/// <summary>The web leaderboard: each name with its best score, asked for by address alone.</summary>
internal sealed class LocalScores(LocalFolder folder)
{
    private const string File = "scores";

    public HttpContent Answer(LocalCall call)
    {
        var scores = folder.Read(File) ?? [];
        switch (call.Path)
        {
            case ["lb", _, "add-pipe", var name, var score] when int.TryParse(score, CultureInfo.InvariantCulture, out var points):
                name = name.Replace("|", ""); // it parts the columns
                // A new name starts from 0, so a negative score is stored as 0. With 70 stored, 50
                // leaves it and 90 replaces it.
                scores[name] = Math.Max(points, (int?)scores[name] ?? 0);
                folder.Write(File, scores);
                break;
            case ["lb", _, "pipe"]:
                break;
            default:
                throw CloudException.Missing("There is no such board.");
        }

        return new StringContent(string.Concat(
            scores.OrderByDescending(row => (int)row.Value!).Select(row => $"{row.Key}|{row.Value}\n")));
    }
}
