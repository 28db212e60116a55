namespace Lumenwise.Game.Reading.Chats;

/// <summary>A friend wants to chat. Once that was read his sign says so, and he chats again whenever he is asked.</summary>
public sealed class ChatSign : Component
{
    /// <summary>Its place in <see cref="ComplexChats"/>; -1 for a friend who wants something else.</summary>
    public int chat = -1;

    /// <summary>Opens a chat. It is told which.</summary>
    public required ActionList openChat;

    [Callable]
    public void OpenChat() => openChat.Play([chat]);

    protected override void OnEnabled() => ComplexChatSystemManager.OnChatRead += MarkAsRead;
    protected override void OnDisabled() => ComplexChatSystemManager.OnChatRead -= MarkAsRead;

    private void MarkAsRead(int read)
    {
        if (read == chat)
            Object.Get<Keepsake>()!.Reach(1);
    }
}
