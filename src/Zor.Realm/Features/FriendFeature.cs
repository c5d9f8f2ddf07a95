/*
 * Keeps friends, requests, blocked names and enemies in the characters' data, and sends them to
 * clients as paged lists. Act serves at once what needs only the player's own lists; for the rest
 * it finds the other character and hands over to Invite, Accept, Drop, Remove or Block. These
 * change the data and then call Refresh, so that both sides see the result if they are in the
 * world. A friendship stands in both characters' lists, but a request only with the one who asked,
 * so incoming requests have to be searched for among all characters.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>Friends, the requests between them, blocked names and enemies. Page 0 is always sent, also when it is empty.</summary>
sealed class FriendFeature(GameWorld world) : Feature(world)
{
    /// <summary>
    /// Success needs no answer of its own, since the lists sent along the way show it.
    /// </summary>
    public override void Register(Handlers on) => on.On<FriendIntentPacket>((player, intent) =>
    {
        var refusal = Act(player, intent.Action, intent.Target);
        if (refusal != FriendRejection.None) player.Send(new FriendRejectedPacket { Reason = refusal });
    });

    public override void Enter(Player player)
    {
        SendFriends(player);
        SendRequests(player);
        SendBlocked(player);
        SendEnemies(player);
        TellFriends(player);
    }

    public override void Leave(Player player) => TellFriends(player);

    public override void Renamed(Player player)
    {
        // Searches for the name that the player bears now, so the others' lists must hold the new
        // name before this is called.
        foreach (var other in World.Players)
        {
            if (other.Data.Friends.Contains(player.Name)) SendFriends(other);
            // A request shows with both the asker and the asked, so both directions are looked at.
            if (other.Data.FriendsAsked.ContainsKey(player.Name) || player.Data.FriendsAsked.ContainsKey(other.Name)) SendRequests(other);
            if (other.Data.Blocked.Contains(player.Name)) SendBlocked(other);
            if (other.Data.Enemies.Exists(enemy => enemy.Name == player.Name)) SendEnemies(other);
        }
    }

    /// <summary>Whoever has the player on the list sees who comes and goes.</summary>
    void TellFriends(Player player)
    {
        // Going through the player's own list is enough, since friendship is entered on both
        // sides.
        foreach (var friend in player.Data.Friends)
            if (World.PlayerNamed(friend) is { } online) SendFriends(online);
    }

    /// <summary>A player of another faction who kills one is an enemy to remember.</summary>
    public override void Killed(Entity victim, Entity? killer)
    {
        // Monsters don't count, nor does a murderer who is in a duel or of the same faction.
        if (victim is not Player player || killer is not Player { Duel: null } murderer || murderer.Data.Faction == player.Data.Faction) return;
        var enemies = player.Data.Enemies;
        // Read before the old record goes. Somebody with 2 kills so far gets a new record with 3,
        // at the front.
        var kills = enemies.Find(enemy => enemy.Name == murderer.Name)?.Kills ?? 0;
        enemies.RemoveAll(enemy => enemy.Name == murderer.Name);
        enemies.Insert(0, new EnemyRecord(murderer.Name, murderer.Level, kills + 1, GameTicket.UtcNow));
        // The newest stands first, so the last is the one whose kill lies furthest back. One is
        // added at a time, so one removal is enough.
        if (enemies.Count > FriendRules.MaxEnemies) enemies.RemoveAt(enemies.Count - 1);
        SendEnemies(player);
    }

    FriendRejection Act(Player player, FriendAction action, string name)
    {
        // These cases work on the player's own lists by name alone, so they also serve for a name
        // that no character bears any more.
        switch (action)
        {
            case FriendAction.RequestList:
                SendFriends(player);
                return FriendRejection.None;
            case FriendAction.RequestPending:
                SendRequests(player);
                return FriendRejection.None;
            case FriendAction.RequestBlocked:
                SendBlocked(player);
                return FriendRejection.None;
            case FriendAction.RequestEnemies:
                SendEnemies(player);
                return FriendRejection.None;
            case FriendAction.RemoveEnemy:
                player.Data.Enemies.RemoveAll(enemy => enemy.Name == name);
                SendEnemies(player);
                return FriendRejection.None;
            case FriendAction.Unblock:
                // The list is sent even when the name wasn't on it, so that the client sees how
                // things stand.
                var unblocked = player.Data.Blocked.Remove(name);
                SendBlocked(player);
                return unblocked ? FriendRejection.None : FriendRejection.NotBlocked;
        }

        if (name.Length is < FriendRules.MinNameLength or > FriendRules.MaxNameLength)
            return FriendRejection.NameInvalid;
        if (World.Characters.ByName(name) is not { } other) return FriendRejection.NotFound;
        // Compares the data objects themselves. From here on the other is a different character.
        if (other == player.Data) return FriendRejection.Self;
        // Decline and Withdraw are the same act seen from two sides: one strikes the player's name
        // from the other's requests, the other strikes the other's name from the player's.
        return action switch
        {
            FriendAction.Invite => Invite(player, other),
            FriendAction.Accept => Accept(player, other),
            FriendAction.Decline => Drop(player, other, other, player.Name),
            FriendAction.Withdraw => Drop(player, other, player.Data, other.Name),
            FriendAction.Remove => Remove(player, other),
            FriendAction.Block => Block(player, other),
            _ => FriendRejection.NotFound,
        };
    }

    FriendRejection Invite(Player player, CharacterData other)
    {
        // The first reason that applies is the one told: a friend invited again with a full list
        // gives AlreadyFriends, not ListFull.
        var refusal = other.Faction != player.Data.Faction ? FriendRejection.OtherFaction
            : player.Data.Friends.Contains(other.Name) ? FriendRejection.AlreadyFriends
            : player.Data.FriendsAsked.ContainsKey(other.Name) ? FriendRejection.AlreadyInvited
            : player.Data.Blocked.Contains(other.Name) ? FriendRejection.AlreadyBlocked
            : other.Blocked.Contains(player.Name) ? FriendRejection.Blocked
            : player.Data.Friends.Count >= FriendRules.MaxFriends ? FriendRejection.ListFull
            : player.Data.FriendsAsked.Count >= FriendRules.MaxPendingSent ? FriendRejection.TooManyPending
            : FriendRejection.None;
        if (refusal != FriendRejection.None) return refusal;
        // When both ask each other, the second request counts as a yes, and no request is left
        // waiting.
        if (other.FriendsAsked.ContainsKey(player.Name)) return Accept(player, other);
        // Add can't meet an existing key, since AlreadyInvited was ruled out above.
        player.Data.FriendsAsked.Add(other.Name, DateTime.UtcNow);
        Refresh(player, other);
        return FriendRejection.None;
    }

    FriendRejection Accept(Player player, CharacterData other)
    {
        // All checks come before the first change, so a refusal leaves both characters as they
        // were, with the request still waiting. Both lists need room, as both grow.
        if (!other.FriendsAsked.ContainsKey(player.Name)) return FriendRejection.NoRequest;
        if (player.Data.Friends.Count >= FriendRules.MaxFriends) return FriendRejection.ListFull;
        if (other.Friends.Count >= FriendRules.MaxFriends) return FriendRejection.TargetListFull;
        other.FriendsAsked.Remove(player.Name);
        player.Data.Friends.Add(other.Name);
        other.Friends.Add(player.Name);
        Refresh(player, other);
        return FriendRejection.None;
    }

    FriendRejection Drop(Player player, CharacterData other, CharacterData asker, string asked)
    {
        // The asker's entry is the only trace of a request, so removing it is enough. Nothing
        // removed means there was none.
        if (!asker.FriendsAsked.Remove(asked)) return FriendRejection.NoRequest;
        Refresh(player, other);
        return FriendRejection.None;
    }

    /// <summary>The other one may have been quicker; then it is done already.</summary>
    FriendRejection Remove(Player player, CharacterData other)
    {
        player.Data.Friends.Remove(other.Name);
        other.Friends.Remove(player.Name);
        Refresh(player, other);
        return FriendRejection.None;
    }

    FriendRejection Block(Player player, CharacterData other)
    {
        if (player.Data.Blocked.Contains(other.Name)) return FriendRejection.AlreadyBlocked;
        if (player.Data.Blocked.Count >= FriendRules.MaxBlocked) return FriendRejection.BlockListFull;
        player.Data.Blocked.Add(other.Name);
        // Forget clears one side only, so it is called for both: this ends the friendship and the
        // requests in either direction.
        Forget(player.Data, other.Name);
        Forget(other, player.Name);
        Refresh(player, other);
        // Refresh sends friends and requests only. The blocked list goes to the player alone; the
        // other isn't told of it.
        SendBlocked(player);
        return FriendRejection.None;
    }

    static void Forget(CharacterData character, string name)
    {
        character.Friends.Remove(name);
        character.FriendsAsked.Remove(name);
    }

    void Refresh(Player player, CharacterData other)
    {
        // PlayerOf gives null for somebody who is away; that one gets the lists from Enter.
        foreach (var each in new[] { player, World.PlayerOf(other.Id) })
            if (each != null)
            {
                SendFriends(each);
                SendRequests(each);
            }
    }

    void SendFriends(Player player)
    {
        // Names that no character bears give null, and OfType drops them, so the count sent is
        // that of the friends shown.
        var friends = player.Data.Friends.Select(World.Characters.ByName).OfType<CharacterData>().ToList();
        Paging.Send(player, friends, FriendListPacket.FriendsPerPage, (ref PacketWriter writer, Page page) =>
            new FriendListPacket { Page = page.Index, PageCount = page.Pages, Count = page.Count }.WriteHeader(ref writer),
            (ref PacketWriter writer, CharacterData friend) => FriendListPacket.WriteFriend(ref writer, new FriendEntry
            {
                Name = friend.Name,
                Level = (ushort)friend.Level,
                ClassName = World.Content.ClassNameOf(friend),
                Online = World.PlayerOf(friend.Id) != null,
                OfflineMinutes = World.MinutesAway(friend),
            }));
    }

    void SendRequests(Player player)
    {
        // Two separate lists, incoming first, each with pages of its own.
        foreach (var incoming in new[] { true, false })
        {
            // Incoming ones are gathered from every character who asked for this player, sent ones
            // from the player's own entries, without names that no longer lead to a character.
            var requests = incoming
                ? World.Characters.FindAll(other => other.FriendsAsked.ContainsKey(player.Name))
                    .Select(other => (Other: other, Since: other.FriendsAsked[player.Name])).ToList()
                : player.Data.FriendsAsked.Select(asked => (Other: World.Characters.ByName(asked.Key)!, Since: asked.Value))
                    .Where(request => request.Other != null).ToList();
            // WaitedMinutes is cut, not rounded: 90 seconds are 1 minute.
            Paging.Send(player, requests, FriendRequestsPacket.RequestsPerPage, (ref PacketWriter writer, Page page) =>
                new FriendRequestsPacket
                {
                    Page = page.Index,
                    PageCount = page.Pages,
                    Count = page.Count,
                    Incoming = incoming,
                }.WriteHeader(ref writer),
                (ref PacketWriter writer, (CharacterData Other, DateTime Since) request) =>
                    FriendRequestsPacket.WriteRequest(ref writer, new FriendRequestEntry
                    {
                        Name = request.Other.Name,
                        Level = (ushort)request.Other.Level,
                        ClassName = World.Content.ClassNameOf(request.Other),
                        WaitedMinutes = (int)(DateTime.UtcNow - request.Since).TotalMinutes,
                    }));
        }
    }

    /// <summary>
    /// Needs no look at the characters, so a blocked name is shown even if nobody bears it now.
    /// </summary>
    static void SendBlocked(Player player) =>
        Paging.Send(player, player.Data.Blocked, BlockListPacket.NamesPerPage, (ref PacketWriter writer, Page page) =>
            new BlockListPacket { Page = page.Index, PageCount = page.Pages, Count = page.Count }.WriteHeader(ref writer),
            (ref PacketWriter writer, string name) => BlockListPacket.WriteName(ref writer, new BlockListEntry { Name = name }));

    /// <summary>
    /// Rows come from the records, so the level is that of the last kill, not today's.
    /// </summary>
    static void SendEnemies(Player player) =>
        Paging.Send(player, player.Data.Enemies, EnemyListPacket.RowsPerPage, (ref PacketWriter writer, Page page) =>
            new EnemyListPacket { Page = page.Index, PageCount = page.Pages, Count = page.Count }.WriteHeader(ref writer),
            (ref PacketWriter writer, EnemyRecord enemy) => EnemyListPacket.WriteRow(ref writer, new EnemyEntry
            {
                Name = enemy.Name,
                Level = enemy.Level,
                Kills = enemy.Kills,
                LastKilledUnix = enemy.LastKilledUnix,
            }));
}
