namespace Zor.Client;

/// <summary>What the player reads about pets.</summary>
public static class PetText
{
    public static string Rejection(PetRejection reason) => reason == PetRejection.None ? "" : reason.ToString();

    public static string Notice(PetNotice notice, PetRecord? pet) => notice == PetNotice.None ? "" : notice.ToString();
}
