using System.Text.Json.Serialization;
using Zor.Shared;

namespace Zor.Realm;

/// <summary>The scholar's quiz: a few questions a day, each with a time limit.</summary>
sealed class QuizFeature(GameWorld world) : Feature(world)
{
    const string Played = "quiz";
    const int SecondsPerQuestion = 20;
    const int GemsPerAnswer = 5;

    /// <summary>When the scholar is awake, in minutes of the day.</summary>
    const int OpenMinute = 6 * 60, CloseMinute = 23 * 60;

    public override void Register(Handlers on) => on.On<QuizIntentPacket>((player, intent) =>
    {
        switch (intent.Action)
        {
            case QuizAction.Start:
                Start(player, intent.NpcKey);
                break;
            case QuizAction.Answer when player.Quiz is { } quiz && intent.Index == quiz.Index:
                if (intent.Choice == QuizQuestions.OfToday(quiz.Index).Right) quiz.Score++;
                Next(player, quiz);
                break;
            case QuizAction.Quit:
                Leave(player); // An answer would open the window again.
                break;
        }
    });

    /// <summary>Whoever comes back in the middle of a round goes on with its question, also when the realm was gone meanwhile.</summary>
    public override void Enter(Player player)
    {
        if (player.Quiz is not { } quiz) return;
        if (quiz.EndsAt == 0)
        {
            quiz.EndsAt = World.Now + SecondsPerQuestion;
            if (player.Data.Today.Of(Played) == 0) quiz.Index = QuizQuestions.PerDay; // Another day has other questions.
        }

        if (quiz.Index >= QuizQuestions.PerDay) Finish(player, quiz);
        Tell(player, quiz);
    }

    /// <summary>Whoever stops keeps what was scored.</summary>
    public override void Leave(Player player)
    {
        if (player.Quiz is { } quiz) Finish(player, quiz);
    }

    void Finish(Player player, Quiz quiz)
    {
        player.Quiz = null;
        if (quiz.Score > 0)
            World.Mail.Deliver(
                player.Data, MailKind.Reward, "Thưởng vấn đáp", $"Trả lời đúng {quiz.Score} câu.", 0, quiz.Score * GemsPerAnswer);
    }

    void Start(Player player, string npcKey)
    {
        var refusal = !player.Alive ? QuizRejection.Dead
            : !World.IsNear(player, npcKey) ? QuizRejection.NotNearNpc
            : DateTime.Now.TimeOfDay.TotalMinutes is < OpenMinute or >= CloseMinute ? QuizRejection.Closed
            : player.Data.Today.Of(Played) > 0 ? QuizRejection.AlreadyPlayed
            : QuizRejection.None;
        if (refusal != QuizRejection.None)
        {
            player.Send(new QuizStatePacket { Phase = QuizPhase.Rejected, Reason = refusal, OpenMinute = OpenMinute, CloseMinute = CloseMinute });
            return;
        }

        player.Data.Today.Add(Played);
        Next(player, player.Quiz = new Quiz());
    }

    void Next(Player player, Quiz quiz)
    {
        quiz.Index++;
        quiz.EndsAt = World.Now + SecondsPerQuestion;
        if (quiz.Index >= QuizQuestions.PerDay) Finish(player, quiz);
        Tell(player, quiz);
    }

    void Tell(Player player, Quiz quiz)
    {
        var finished = quiz.Index >= QuizQuestions.PerDay;
        var state = new QuizStatePacket
        {
            Phase = finished ? QuizPhase.Finished : QuizPhase.Question,
            Index = (byte)quiz.Index,
            Total = (byte)QuizQuestions.PerDay,
            Score = (byte)quiz.Score,
            RewardGems = quiz.Score * GemsPerAnswer,
        };
        if (!finished)
        {
            var question = QuizQuestions.OfToday(quiz.Index);
            (state.Question, state.Answers) = (question.Text, question.Answers);
            state.SecondsLeft = (byte)Math.Clamp(Math.Ceiling(quiz.EndsAt - World.Now), 0, SecondsPerQuestion);
        }

        player.Send(state);
    }

    /// <summary>Who does not answer in time goes on to the next question.</summary>
    public override void Tick(double now)
    {
        foreach (var player in World.Players)
            if (player.Quiz is { } quiz && now > quiz.EndsAt + 1) Next(player, quiz);
    }
}

sealed class Quiz
{
    public int Index { get; set; } = -1;
    public int Score { get; set; }

    /// <summary>0 in a realm that has just read the round from its file.</summary>
    [JsonIgnore]
    public double EndsAt { get; set; }
}

sealed partial class Player
{
    public Quiz? Quiz
    {
        get => Data.Quiz;
        set => Data.Quiz = value;
    }
}
