/*
 * Keeps a player's bag behind a code that is stored only as a salted hash. Register passes each
 * intent to Lock, which settles Query, Lock and Set without Try and sends the other actions
 * through it, and SendLock answers with the resulting state. The hash, the count of wrong tries
 * and the end of a lockout live in player.Data, while BagUnlocked and NextBagCodeAt sit on the
 * Player object. RefuseWhileLocked is the gate for code that takes things out of the bag.
 */
using System.Security.Cryptography;
using Zor.Shared;

namespace Zor.Realm;

/// <summary>The code that guards bag and storage.</summary>
sealed class BagLockFeature(GameWorld world) : Feature(world)
{
    /// <summary>
    /// The record keeps the salt and the hash but not this count, so with another number the
    /// existing codes no longer match.
    /// </summary>
    const int HashIterations = 20_000;

    /// <summary>Looking at a code costs the whole world some milliseconds, and wrong ones are counted anyway.</summary>
    const double PauseSeconds = 0.5;

    public override void Register(Handlers on) =>
        on.On<BagLockIntentPacket>((player, intent) => player.SendLock(intent.Action, Lock(player, intent)));

    public override void Enter(Player player) => player.SendLock(BagLockAction.Query, BagLockResult.Ok);

    BagLockResult Lock(Player player, BagLockIntentPacket intent)
    {
        var has = player.Data.BagLock != null;
        switch (intent.Action)
        {
            case BagLockAction.Query:
                return BagLockResult.Ok;
            case BagLockAction.Lock:
                player.BagUnlocked = false;
                return has ? BagLockResult.Ok : BagLockResult.NotSet;
            case BagLockAction.Set when has:
                return BagLockResult.AlreadySet;
            case BagLockAction.Set:
                return SetCode(player, intent.NewPassword.Length > 0 ? intent.NewPassword : intent.Password);
        }

        if (!has) return BagLockResult.NotSet;
        // Checked before Try, so that a malformed new code costs no hashing and isn't counted as a
        // wrong try.
        if (intent.Action == BagLockAction.Change && !BagLockRules.IsValid(intent.NewPassword))
            return BagLockResult.Invalid;
        if (Try(player, intent.Password) is var result and not BagLockResult.Ok) return result;
        if (intent.Action == BagLockAction.Change) return SetCode(player, intent.NewPassword);
        if (intent.Action == BagLockAction.Remove) player.Data.BagLock = null;
        player.BagUnlocked = true;
        return BagLockResult.Ok;
    }

    BagLockResult Try(Player player, string code)
    {
        // During a lockout even the right code is refused, before any hashing. Its end is a UTC
        // time, whereas the short pause below runs on World.Now.
        if (DateTime.UtcNow < player.Data.BagCodesFrom) return BagLockResult.TooManyTries;
        if (World.Now < player.NextBagCodeAt) return BagLockResult.Busy;
        var stored = player.Data.BagLock!;
        if (CryptographicOperations.FixedTimeEquals(stored.Hash, Hash(code, stored.Salt)))
        {
            player.Data.WrongBagCodes = 0;
            player.NextBagCodeAt = World.Now + PauseSeconds;
            return BagLockResult.Ok;
        }

        // With a limit of 5, the first four wrong codes return WrongPassword; the fifth clears the
        // count and starts the lockout, so a full set of tries is there when it ends.
        if (++player.Data.WrongBagCodes < BagLockRules.MaxWrongTries) return BagLockResult.WrongPassword;
        player.Data.WrongBagCodes = 0;
        player.Data.BagCodesFrom = DateTime.UtcNow.AddMinutes(BagLockRules.LockoutMinutes);
        return BagLockResult.TooManyTries;
    }

    static BagLockResult SetCode(Player player, string code)
    {
        if (!BagLockRules.IsValid(code)) return BagLockResult.Invalid;
        var salt = RandomNumberGenerator.GetBytes(16);
        player.Data.BagLock = new BagLock(salt, Hash(code, salt));
        // Whoever has just set or changed the code keeps the bag open until BagUnlocked is
        // cleared.
        player.BagUnlocked = true;
        return BagLockResult.Ok;
    }

    static byte[] Hash(string code, byte[] salt) =>
        Rfc2898DeriveBytes.Pbkdf2(code, salt, HashIterations, HashAlgorithmName.SHA256, 32);
}

sealed partial class Player
{
    public bool BagUnlocked { get; set; }
    public double NextBagCodeAt { get; set; }
    /// <summary>
    /// Without a code the bag counts as open, whatever BagUnlocked says.
    /// </summary>
    public bool BagLocked => Data.BagLock != null && !BagUnlocked;

    public void LockBag()
    {
        BagUnlocked = false;
        SendLock(BagLockAction.Query, BagLockResult.Ok);
    }

    /// <summary>True, with the client told to ask for the code, when nothing may be taken out of the bag.</summary>
    public bool RefuseWhileLocked()
    {
        if (BagLocked) SendLockRequired();
        return BagLocked;
    }

    public void SendLockRequired() => SendLock(BagLockAction.Unlock, BagLockResult.Required);

    /// <summary>
    /// SecondsLeft is rounded up, so 0.2 seconds still show as 1, and a lockout that is over gives
    /// a negative span, which becomes 0.
    /// </summary>
    public void SendLock(BagLockAction action, BagLockResult result) => Send(new BagLockStatePacket
    {
        Result = result,
        Action = action,
        HasPassword = Data.BagLock != null,
        Unlocked = BagUnlocked,
        SecondsLeft = (ushort)Math.Clamp(Math.Ceiling((Data.BagCodesFrom - DateTime.UtcNow).TotalSeconds), 0, ushort.MaxValue),
        TriesLeft = (byte)(BagLockRules.MaxWrongTries - Data.WrongBagCodes),
    });
}
