namespace Zor.Client;

/// <summary>How a new character of some faction, class and sex will look at its best.</summary>
public static class AvatarPreview
{
    public static AvatarLook? Look(string factionKey, string baseClassKey, string sexKey) => null;
}
