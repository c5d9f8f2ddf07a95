using Zor.Shared;

namespace Zor.Realm;

/// <summary>Lets a test or a developer see how the client takes a service that misbehaves. May change while the realm runs.</summary>
public sealed class RealmSwitches
{
    /// <summary>Answers every handshake with this refusal.</summary>
    public DisconnectReason? RefuseHandshake { get; set; }

    public TimeSpan HandshakeDelay { get; set; }

    /// <summary>The game server is gone without a word until this is off again.</summary>
    public bool Silent { get; set; }

    /// <summary>Every account call waits this long before it is answered.</summary>
    public TimeSpan AccountDelay { get; set; }

    /// <summary>Every account call is refused with this status and code.</summary>
    public (int Status, string Code)? AccountFailure { get; set; }

    /// <summary>Orders are held back and never paid out.</summary>
    public bool HoldOrders { get; set; }

    /// <summary>Messages of the game server that this picks never leave it: a lost answer, a gap in a long list.</summary>
    public Predicate<ArraySegment<byte>>? Withhold { get; set; }

    /// <summary>The manifests give a wrong hash for the file of this name.</summary>
    public string? WrongHashOf { get; set; }
}
