/*
 * Starts a due dialog before asking for speech, so its first line comes at once.
 */
using Ostrel;

namespace Game;

public sealed class ArenaView_ConversationsSystem(ArenaWorld world) : IExecuteSystem
{
    public void Execute()
    {
        foreach (var conversation in world.conversations)
        {
            conversation.TryPlayDialog();
            conversation.TryPlaySpeech();
        }
    }
}
