/*
 * Checks where friends stand and what they say as the goals move on. One test walks through all
 * places and compares the bodies it finds there with the table in Whereabouts; the others play
 * with a StoryPlayer, announce goals and look who is there or which conversation comes next. A
 * friend's place follows from the goal but changes only when a scene is opened, so the tests open
 * a place again before they expect somebody to have moved.
 */
using Lumenwise.Adventure.Speech;
using Lumenwise.Adventure.World;
using Lumenwise.Game.Reading.Dialogue;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Tests;

/// <summary>Children believe that friends are real. So nobody is in two places at a time.</summary>
public sealed class FriendsTests
{
    // They are many and look alike, or have grown where they stand.
    private static readonly string[] everywhere = ["Odd", "Umbrella", "GuardianTree"];

    [Fact]
    public void Each_friend_is_in_one_place_at_a_time_and_really_there()
    {
        using var child = new StoryPlayer(1);
        var whereabouts = child.Run.Newest<Whereabouts>()!;
        // For each friend who travels, the places with a Visitor for him. At the end they must be
        // the same set as PlaceOf gives over the goals from 0 to AfterTheTale: a place too many on
        // either side fails.
        var homes = new Dictionary<string, HashSet<string>>();
        var settled = new HashSet<string>(); // whoever is nowhere else needs no Visitor
        foreach (var place in StoryPlayer.Places)
        {
            child.Run.Open(place);
            // Whoever can talk passes in one of two ways: he stands under a Visitor that bears his
            // name, or the table knows no way for him and he is met for the first time. Add
            // returns false at the second meeting, so a settled friend who turns up in two places
            // fails here.
            foreach (var friend in child.Run.Scenes.Current.Branch().Where(thing => thing.Get<LinearDialogueSystem>() is not null && !everywhere.Contains(thing.Name)))
                Assert.True(friend.Parent?.Get<Visitor>()?.friend == friend.Name || !whereabouts.friends.Exists(way => way.friend == friend.Name) && settled.Add(friend.Name), $"{friend.Name} never leaves {place}.");
            foreach (var visitor in child.Run.Scenes.Current.Branch().Select(thing => thing.Get<Visitor>()).OfType<Visitor>())
                (homes.TryGetValue(visitor.friend, out var known) ? known : homes[visitor.friend] = []).Add(place);
        }

        // Nobody is sent to a place where he has no body, and none of his bodies is never seen.
        foreach (var (friend, places) in homes)
            Assert.Equal(places.Order(), Enumerable.Range(0, Whereabouts.AfterTheTale + 1).Select(goal => whereabouts.PlaceOf(friend, goal)).Distinct().Order());
    }

    [Fact]
    public void Whoever_is_needed_elsewhere_leaves_unseen_and_comes_home_when_the_tale_is_told()
    {
        using var child = new StoryPlayer(38);
        // Looks in the scene that is open now, so the answer depends on the last Visit.
        bool IsHere(string friend) => child.Run.Scenes.Current.Branch().Exists(thing => thing.Name == friend && thing.IsActive);
        void Visit(string place)
        {
            child.Run.Open(place);
            child.Run.Advance(1);
        }

        // Lance has something to say about the eyes in the dark.
        bool IsHeardInCave()
        {
            // This moves the child to the cave and leaves him there: an IsHere right after it asks
            // about the cave. The eyes are shown by force, so that they can be tapped whatever the
            // goal is.
            Visit("QEV_OodCellarMR");
            child.Run.Do(() => child.Run.Scenes.Current.Find("Eyes2")!.Shown = true);
            child.Run.Do(child.Run.Scenes.Current.Find("Eyes2")!.Get<Hotspot>()!.Tap);
            child.Run.Advance(0.5);
            return child.Run.Newest<SubtitlePanel>()!.Current?.Speaker?.Name == "Lance";
        }

        Visit("QEV_PlayerHome");
        Assert.True(IsHere("Lance"));
        // Goal 39 needs Lance in the cave, but home is open at this moment. He stays until the
        // child has gone and come back.
        child.Run.Do(() => AnnouncementManager.AnnounceGoalAvailable(true, 39));
        child.Run.Advance(1);
        Assert.True(IsHere("Lance")); // nobody vanishes before the child's eyes

        Assert.True(IsHeardInCave());
        Assert.True(IsHere("Lance"));
        Visit("QEV_PlayerHome");
        Assert.False(IsHere("Lance"));

        child.Run.Do(() => AnnouncementManager.AnnounceGoalAvailable(true, 52));
        Visit("QEV_PlayerHome");
        Assert.False(IsHere("Lance") || IsHere("MrCubbs") || IsHere("Bowl"));
        // With goal 52 he has left the cave too, so the eyes are tapped and he is not the one who
        // speaks.
        Assert.False(IsHeardInCave());
        Visit("QEV_MarshesFestival");
        Assert.True(IsHere("Lance") && IsHere("MrCubbs"));
        // Ending the goal sends everybody home, yet Lance stays at the feast for as long as the
        // child is looking on.
        child.Run.Do(() => AnnouncementManager.DenounceGoal(52));
        child.Run.Advance(1);
        Assert.True(IsHere("Lance"));
        Visit("QEV_PlayerHome");
        Assert.True(IsHere("Lance") && IsHere("MrCubbs"));
    }

    [Fact]
    public void Friends_have_something_new_to_tell_when_the_story_has_moved_on()
    {
        using var child = new StoryPlayer(6);
        child.TalkToFriends(times: 3);
        var friends = child.Run.Scenes.Current.FindAll<LinearDialogueSystem>().Where(friend => friend.Object.IsActive).ToList();
        // A copy of the numbers as they are now. The friends themselves are kept as well and asked
        // again later, so the scene must stay open to the end.
        var told = friends.ConvertAll(friend => friend.ConversationDataIndex);

        child.TalkToFriends(times: 1);
        // Three talks have used up what they had to say at goal 6: a fourth doesn't move them on.
        Assert.Equal(told, friends.ConvertAll(friend => friend.ConversationDataIndex));

        child.Run.Do(() => AnnouncementManager.AnnounceGoalAvailable(true, 15));
        child.TalkToFriends(times: 1);
        // Assert.All passes on an empty list, so enough friends must be there for the next line to
        // mean anything.
        Assert.True(friends.Count >= 3);
        Assert.All(friends.Zip(told), friend => Assert.NotEqual(friend.Second, friend.First.ConversationDataIndex));
    }

    [Fact]
    public void Whoever_comes_to_the_table_too_early_still_gets_his_feast()
    {
        // The feast belongs to goal 52. At 51 everything there is touched beforehand, and that may
        // neither take the knight away nor use up the goal.
        using var child = new StoryPlayer(51);
        child.GoTo("QEV_MarshesFestival");
        child.TryEverything();
        Assert.True(child.Knight.Object.IsActive);
        Assert.True(AnnouncementManager.GoalAvailable);

        child.FollowTo(52);
        child.FollowToTheEnd();
    }
}
