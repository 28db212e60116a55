/*
 * Turns the animation names that lessons carry into the few states that a figure can play. A
 * caller hands a name to StateOf, which looks it up in one table that is built once and never
 * changes; SealOfApprovalPanel plays what comes back.
 */
using System.Collections.Frozen;

namespace Lumenwise.Game.SpellLearning;

/// <summary>What Dozu and Duru do in a lesson, by the names that lessons have for it.</summary>
internal static class Friends
{
    public const string Rest = "Dozu Idle";
    public const string Greet = "DozuIdle1";
    public const string Wave = "Dozu Idle 2 Wave";
    public const string Pleased = "Dozu_Happy";
    public const string Puzzled = "Dozu_UnImpressed";
    public const int Poses = 9;

    /// <summary>
    /// Keys match only with the same case and spaces, so "DozuIdle1" and "Dozu Idle1" need an entry
    /// each. A name without an entry gives "idle".
    /// </summary>
    private static readonly FrozenDictionary<string, string> states = new Dictionary<string, string>
    {
        [Rest] = "idle", ["Dozu Idle0"] = "idle", ["Dozu Idle1"] = "wave", ["Dozu Idle2"] = "surprised", ["Dozu Idle3"] = "hop",
        [Greet] = "wave", [Wave] = "wave", [Pleased] = "hop", [Puzzled] = "surprised", ["Dozu_Seal of Approval"] = "proud",
        ["Duru_Pose0"] = "hop", ["Duru_Pose1"] = "wave", ["Duru_Pose2"] = "surprised", ["Duru_Pose3"] = "talk", ["Duru_Pose4"] = "hop",
        ["Duru_Pose5"] = "wave", ["Duru_Pose6"] = "proud", ["Duru_Pose7"] = "talk", ["Duru_Pose8"] = "surprised",
    }.ToFrozenDictionary();

    /// <summary>The state of the figure itself.</summary>
    public static string StateOf(string name) => states.GetValueOrDefault(name, "idle");
}
