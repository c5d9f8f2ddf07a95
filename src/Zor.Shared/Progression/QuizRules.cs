namespace Zor.Shared;

public static class QuizRules
{
    public const int MaxAnswers = 4, MaxQuestionChars = 200, MaxAnswerChars = 120;

    /// <summary>Question and answers together must stay below this, or the message would not fit.</summary>
    public const int MaxTextBytes = 1000;

    public static string Clock(int minuteOfDay) => $"{minuteOfDay / 60:00}:{minuteOfDay % 60:00}";
}
