/*
 * Chooses the next tap in a chat: the option whose text belongs in the first open blank, or
 * `ChatNext` if none is open.
 */
using Lumenwise.Game.Reading.Casters;
using Lumenwise.Game.Reading.Chats;

namespace Lumenwise.Game.Playing;

/// <summary>A child in a chat: it puts the missing words into what is said.</summary>
public sealed class Chatting(Run run) : Skill(run)
{
    public override GameObject? Screen => Run.Newest<ComplexChatSystemManager>()?.Object;

    public override Deed? Next()
    {
        if (Run.Newest<ChatPanelManager>() is not { } page)
            return null;

        // The look for a wrong word counts as open, too. A card's place among the children is its
        // index in `Page.Blanks`, so both need the same order.
        var blank = Array.FindIndex(page.blanks.Children.ToArray(), card => card.Get<Button>()!.art is var look && (look == page.blankNow || look == page.blankWrong));
        if (blank < 0)
            return TapOneOf("ChatNext");

        var word = ComplexChatSystemManager.Instance.Page.Blanks[blank];
        return Find("CasterOption").Find(option => option.Object.Get<SpellCasterAnswerOption>()!.Displaytext == word) is { } fitting ? Hand.Tap(fitting.Object) : null;
    }
}
