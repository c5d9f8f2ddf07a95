/*
 * Passes quiz traffic between the connection's panel and the server: arriving states go into the
 * panel, a rejected one also raises a notice, and an answer waiting in the panel leaves as an
 * intent.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly QuizPanel Quiz = new();
    }

    void ApplyQuizState(QuizStatePacket state)
    {
        _connection.Quiz.Apply(state);
        if (state.Phase == QuizPhase.Rejected) ShowNotice(QuizPanel.Describe(state));
    }

    void SendQuizIntent(QuizAction action, string npcKey, byte choice, byte index) =>
        Send(new QuizIntentPacket { Action = action, NpcKey = npcKey, Choice = choice, Index = index });

    void TickQuiz()
    {
        if (_connection.Quiz.TakeSend(out var action, out var index, out var answer)) SendQuizIntent(action, "", answer, index);
    }
}
