/*
 * Answers mount intents: Act checks and carries out the wish on the player's MountBook,
 * MountTraitBook and Riding, then the handler brings the figures up to date and sends the whole
 * mount state with the refusal, if there is one. MountInUse is the mount counted in the figures
 * and Riding the one under the saddle, so a mount may count while its owner walks. Tick looks once
 * a second for a counted mount that has run out, Grant adds one from a card, and Struck and Killed
 * put a rider on foot. The Player part holds this state and parses both books on first use.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>Mounts: owning, riding, assembling and refining them.</summary>
sealed class MountFeature(GameWorld world) : Feature(world)
{
    const double SecondsAfterFight = 3;

    double _lookAt;

    /// <summary>
    /// The state goes out after a refusal too, so the client can fall back to what the server
    /// holds. NoteMount runs here once for whatever Act did to the selection, which is why Act's
    /// cases need not call it.
    /// </summary>
    public override void Register(Handlers on) => on.On<MountIntentPacket>((player, intent) =>
    {
        var refusal = Act(player, intent);
        NoteMount(player);
        SendState(player, refusal);
    });

    public override void Enter(Player player)
    {
        NoteMount(player);
        SendState(player, MountRejection.None);
    }

    /// <summary>Whose mount has run out goes on without it, on foot.</summary>
    public override void Tick(double now)
    {
        if (now < _lookAt) return;
        _lookAt = now + 1;
        foreach (var player in World.Players)
        {
            // Players with no counted mount are skipped, so after NoteMount has set MountInUse to
            // 0 or to another usable mount the NotOwned message is not repeated every second.
            if (player.MountInUse == 0 || player.Mounts.Owns(player.MountInUse, GameTicket.UtcNow)) continue;
            if (player.Riding != 0) Ride(player, 0);
            NoteMount(player);
            SendState(player, MountRejection.NotOwned);
        }
    }

    /// <summary>Ridden or not, the selected mount strengthens its owner.</summary>
    static void NoteMount(Player player)
    {
        var mount = player.Mounts.Usable(GameTicket.UtcNow);
        // An unchanged key leaves the figures alone. Whoever alters the traits of the same mount
        // must therefore call Recalculate himself, as Refine and Unlock do.
        if (mount == player.MountInUse) return;
        player.MountInUse = mount;
        player.Recalculate();
    }

    /// <summary>
    /// False means that nothing was changed and the card may be kept. Room is asked for before the
    /// book is touched, and a card that needs no new entry passes even when the book is full.
    /// </summary>
    public bool Grant(Player player, GoodsUse card)
    {
        var mounts = player.Mounts;
        if (mounts.NeedsRoom(card.MountSprite, card.MountDays) && !HasRoom(mounts, card.MountSprite)) return false;
        var key = mounts.Grant(card.MountSprite, card.MountDays, GameTicket.UtcNow);
        // Traits are filed under the book's key, not under the card's sprite; ImageOf leads from
        // the key back to the image.
        player.MountTraits.EnsureFirst(key, World.Random.Next);
        NoteMount(player);
        SendState(player, MountRejection.None);
        return true;
    }

    /// <summary>With all their lines open they must fit the one message that tells of them, also those that have run out and may be prolonged.</summary>
    bool HasRoom(MountBook mounts, ushort another)
    {
        var held = new List<(ushort Key, long Until)>();
        // Moment 0 stands before any end time, so mounts that have run out since are copied as
        // well.
        mounts.CopyValid(0, held);
        // Counts the lines a mount can have, not those opened so far: mounts with room for 3 and 5
        // lines and a new one with 4 make 12 lines for 3 mounts.
        var lines = held.Sum(mount => Lines(mounts.ImageOf(mount.Key))) + Lines(another);
        return !mounts.IsFull && MountStatePacket.SizeOf(held.Count + 1, lines) <= ProtocolInfo.MaxPacketSize;
    }

    int Lines(ushort image) => World.Content.Goods.MountLines(image);

    public override void Killed(Entity victim, Entity? killer)
    {
        if (victim is Player player) GetOff(player);
    }

    /// <summary>Nobody fights from the saddle.</summary>
    public void Struck(Player player)
    {
        // Noted on foot as well, because Act measures from it when the player next wants to ride.
        player.StruckAt = World.Now;
        GetOff(player);
    }

    void GetOff(Player player)
    {
        // Ends here for a player on foot, so a series of blows does not send the state each time.
        if (player.Riding == 0) return;
        Ride(player, 0);
        SendState(player, MountRejection.None);
    }

    MountRejection Act(Player player, MountIntentPacket intent)
    {
        var now = GameTicket.UtcNow;
        switch (intent.Action)
        {
            case MountAction.Ride when !player.Alive:
                return MountRejection.Dead;
            // Struck at 100, a player is refused at 102.5 and may ride from 103 on. Before the
            // first blow StruckAt is negative infinity, which makes the difference infinite and
            // lets him pass.
            case MountAction.Ride when World.Now - player.StruckAt < SecondsAfterFight:
                return MountRejection.JustAttacked;
            case MountAction.Ride:
                // Key 0 names no mount, so the book resumes instead of selecting. Either way the
                // mount ridden is the one that Usable gives afterwards.
                if (intent.Mount == 0) player.Mounts.Resume();
                else if (!player.Mounts.Select(intent.Mount, now)) return MountRejection.NotOwned;
                if (player.Mounts.Usable(now) is var usable && usable == 0) return MountRejection.NoMount;
                Ride(player, usable);
                return MountRejection.None;
            case MountAction.Dismount:
                Ride(player, 0);
                return MountRejection.None;
            case MountAction.Select:
                if (!player.Mounts.Select(intent.Mount, now)) return MountRejection.NotOwned;
                // A rider who selects another mount changes saddle at once, so Riding does not
                // stay with the old one.
                if (player.Riding != 0) Ride(player, intent.Mount);
                return MountRejection.None;
            case MountAction.Unselect:
                player.Mounts.Unselect();
                Ride(player, 0);
                return MountRejection.None;
            case MountAction.Forge:
                // Here intent.Mount carries an image and not a book key, so forging has to branch
                // off before the ownership check below.
                return Forge(player, intent.Mount);
        }

        if (!player.Mounts.Owns(intent.Mount, now)) return MountRejection.NotOwned;
        // Option carries the locked lines and the choice of payment in one number; the mask keeps
        // the payment bit out of the locks.
        var locks = intent.Option & MountIntentPacket.LockMask;
        return intent.Action switch
        {
            MountAction.SetLocks => player.MountTraits.SetLocks(intent.Mount, locks) ? MountRejection.None : MountRejection.BadLocks,
            MountAction.Refine => Refine(player, intent.Mount, locks, (intent.Option & MountIntentPacket.PayWithGems) != 0),
            _ => Unlock(player, intent.Mount),
        };
    }

    MountRejection Forge(Player player, ushort image)
    {
        if (!World.Content.Goods.TryGetMountFragments(image, out var fragments)) return MountRejection.CannotForge;
        if (player.Mounts.NeedsRoom(image, 0) && !HasRoom(player.Mounts, image)) return MountRejection.BookFull;
        // Spending comes last among the checks, since nothing gives the fragments back after it.
        if (!player.TrySpend(MountRules.FragmentGoodsKey, fragments)) return MountRejection.NotEnoughFragments;
        player.MountTraits.EnsureFirst(player.Mounts.Grant(image, 0, GameTicket.UtcNow), World.Random.Next);
        return MountRejection.None;
    }

    MountRejection Refine(Player player, ushort mount, int locks, bool gems)
    {
        if (!MountTraitBook.ValidLocks(player.MountTraits.Opened(mount), locks)) return MountRejection.BadLocks;
        var count = MountRefine.LockCount(locks);
        // The price follows from the number of locked lines, and one currency is tried, without
        // falling back on the other. Bad locks were refused above, before anything was paid.
        if (gems ? !player.TrySpendGems(MountRefine.GemCost(count)) : !player.TrySpendGold(MountRefine.GoldCost(count)))
            return gems ? MountRejection.NotEnoughGems : MountRejection.NotEnoughGold;
        player.MountTraits.Refine(mount, locks, World.Random.Next, gems);
        player.Recalculate();
        return MountRejection.None;
    }

    MountRejection Unlock(Player player, ushort mount)
    {
        var opened = player.MountTraits.Opened(mount);
        var capacity = Lines(player.Mounts.ImageOf(mount));
        // With 2 of 4 lines open the next costs UnlockGems(2); with 4 of 4 the answer is LinesFull
        // and no gems are taken.
        if (opened >= capacity) return MountRejection.LinesFull;
        if (!player.TrySpendGems(MountRefine.UnlockGems(opened))) return MountRejection.NotEnoughGems;
        player.MountTraits.Unlock(mount, capacity, World.Random.Next);
        player.Recalculate();
        return MountRejection.None;
    }

    static void Ride(Player player, ushort mount)
    {
        // Trusts its callers to have checked the mount; 0 means on foot. Viewers are sent the
        // image, since the key belongs to the owner's own book.
        player.Riding = mount;
        player.Effects.Changed = true; // The client reads its speed from the effects.
        player.Zone.SendToViewers(player, new EntityMountPacket { EntityId = player.Id, Mount = player.Mounts.ImageOf(mount) });
    }

    void SendState(Player player, MountRejection rejection)
    {
        var mounts = new List<(ushort Key, long Until)>();
        player.Mounts.CopyValid(GameTicket.UtcNow, mounts);
        // The lists run parallel: the same index means the same mount in each, as they are built
        // from one copy. Traits is flat with MaxLines places per mount, so line j of mount i
        // stands at i * MaxLines + j.
        player.Send(new MountStatePacket
        {
            Active = player.Mounts.Stowed ? (ushort)0 : player.Mounts.Active,
            Riding = player.Riding,
            Rejection = rejection,
            Mounts = [.. mounts.Select(mount => mount.Key)],
            Images = [.. mounts.Select(mount => player.Mounts.ImageOf(mount.Key))],
            SecondsLeft = [.. mounts.Select(mount => Left(mount.Until))],
            Opened = [.. mounts.Select(mount => (byte)player.MountTraits.Opened(mount.Key))],
            Capacity = [.. mounts.Select(mount => (byte)Lines(player.Mounts.ImageOf(mount.Key)))],
            Locks = [.. mounts.Select(mount => (byte)player.MountTraits.Locks(mount.Key))],
            Traits =
            [
                .. mounts.SelectMany(mount =>
                    Enumerable.Range(0, MountRefine.MaxLines).Select(line => player.MountTraits.Line(mount.Key, line))),
            ],
        });
        if (rejection == MountRejection.BookFull) TellFull(player);
    }

    /// <summary>How many a full book holds: the window's heading counts also those that one could still have.</summary>
    public static void TellFull(Player player) =>
        ChatFeature.Tell(player, $"Sổ toạ kỵ đã ghi kín {player.Mounts.Count} con. Thẻ và mảnh vẫn còn nguyên.");

    /// <summary>
    /// 0 tells the client that a mount has no end, so a mount in its last moment is sent as 1: an
    /// end at 1000 seen at 1000 gives 1, an end at 1090 gives 90.
    /// </summary>
    public static uint Left(long until) => until == 0 ? 0 : (uint)Math.Max(1, until - GameTicket.UtcNow);
}

sealed partial class Player
{
    MountBook? _mounts;
    MountTraitBook? _mountTraits;

    /// <summary>
    /// Parsed from the saved data once; from then on this object is what counts, and a later change
    /// to Data.Mounts is not read.
    /// </summary>
    public MountBook Mounts => _mounts ??= MountBook.Parse(Data.Mounts);
    public MountTraitBook MountTraits => _mountTraits ??= MountTraitBook.Parse(Data.MountTraits);

    /// <summary>The last blow or hostile skill of its own.</summary>
    public double StruckAt { get; set; } = double.NegativeInfinity;

    /// <summary>The mount that the fighting figures count, 0 for none.</summary>
    public ushort MountInUse { get; set; }

    /// <summary>The key of the mount ridden, 0 on foot.</summary>
    public ushort Riding { get; set; }

    /// <summary>
    /// The base is 1 on foot or the mount's factor, and the effects work on top of that.
    /// MovementFeature measures reported steps by it, so Riding decides how far the server lets a
    /// player go.
    /// </summary>
    public float SpeedFactor => (float)Effects.Of("MoveSpeed").Apply(
        Riding == 0 ? 1.0 : World.Content.Goods.MountSpeedFactor(Mounts.ImageOf(Riding)));
}
