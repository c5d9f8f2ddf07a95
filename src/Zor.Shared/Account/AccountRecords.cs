using System.Text.Json;
using System.Text.Json.Serialization;

namespace Zor.Shared;

// The JSON bodies of the account service, written and read with AccountJson.Options by both sides.
// A member that a body lacks or gives as null keeps its default, and unknown members are ignored.

public static class AccountJson
{
    public static readonly JsonSerializerOptions Options = new(JsonSerializerDefaults.Web)
    {
        Converters = { new NullAs<string>(""), new NullAs<int>(0), new NullAs<long>(0), new NullAs<bool>(false) },
    };

    /// <summary>A list without its nulls, empty when it is one itself.</summary>
    public static T[] Solid<T>(T[]? items) => Array.FindAll(items ?? [], item => item != null);

    /// <summary>Reads null as what a missing member has.</summary>
    sealed class NullAs<T>(T missing) : JsonConverter<T>
    {
        public override bool HandleNull => true;

        public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            reader.TokenType == JsonTokenType.Null ? missing : JsonSerializer.Deserialize<T>(ref reader, JsonSerializerOptions.Web)!;

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, value, JsonSerializerOptions.Web);
    }
}

public sealed record LoginRequestDto(string Username = "", string Password = "", bool Remember = false);

public sealed record EnterRequestDto(string ServerId = "");

public sealed record CreateCharacterRequestDto(
    string ServerId = "", string Name = "", string FactionKey = "", string BaseClassKey = "", string SexKey = "");

public sealed record CreateTopUpOrderRequestDto(string ServerId = "", string PackKey = "");

/// <summary>Sent with every refusal: a short code that the client turns into a text.</summary>
public sealed record ErrorBodyDto(string Error = "");

public sealed record LoginResponseDto(
    long AccountId = 0, string Username = "", string Token = "", long TokenExpiresUnix = 0);

public sealed record ServerListDto
{
    public ServerSummaryDto[] Servers { get; init => field = AccountJson.Solid(value); } = [];
}

public sealed record ServerSummaryDto(
    string ServerId = "",
    string DisplayName = "",
    string Region = "",
    string Status = "",
    int CurrentPlayers = 0,
    int MaxPlayers = 0);

public sealed record CharacterListDto
{
    public CharacterSummaryDto[] Items { get; init => field = AccountJson.Solid(value); } = [];
}

public sealed record CharacterSummaryDto(
    long CharacterId = 0,
    string Name = "",
    string RoleKey = "",
    string RoleName = "",
    string BaseClassKey = "",
    string BaseClassName = "",
    string FactionKey = "",
    string FactionName = "",
    string SexKey = "",
    int Level = 0,
    string ServerId = "");

/// <summary>Either "need_character" alone, or the character and its ticket.</summary>
public sealed record EnterResponseDto(
    string Status = "", CharacterSummaryDto? Character = null, TicketResponseDto? Ticket = null)
{
    public const string NeedCharacter = "need_character";
}

/// <summary>Endpoint is "host:port", SessionKey the Base64 of 32 bytes.</summary>
public sealed record TicketResponseDto(
    string Ticket = "",
    string ServerId = "",
    string DisplayName = "",
    string Endpoint = "",
    long ExpiresUnix = 0,
    string SessionKey = "");
