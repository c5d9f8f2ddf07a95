/*
 * Keeps the parties in memory and answers party intents: Act finds the target and picks the
 * method, which either changes a party or returns the reason for refusing. Join and Quit do the
 * adding and removing of members and keep Player.Party in step with Party.Members, on which the
 * rank lookups rely. An inviter may stand alone in a party of one, so most checks ask HasMates and
 * not whether a party exists. Changes are sent out as whole states, by SendState for members and
 * SendApplications for those waiting, and Tick repeats both every second.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>Parties: their members, invitations and applications.</summary>
sealed class PartyFeature(GameWorld world) : Feature(world)
{
    const double RefreshSeconds = 1;

    /// <summary>Whoever is farther away than that has no share in what the others do.</summary>
    const float ShareRange = 30;

    readonly List<Party> _parties = [];
    /// <summary>
    /// Raised before use, so the first party gets 1 and no party bears 0.
    /// </summary>
    int _lastId;
    double _refreshAt;

    public override void Register(Handlers on) => on.On<PartyIntentPacket>((player, intent) =>
    {
        // Success needs no answer of its own here, because the methods that change a party send
        // the new state themselves.
        var refusal = Act(player, intent.Action, intent.Target);
        if (refusal != PartyRejection.None) player.Send(new PartyRejectedPacket { Reason = refusal });
        if (refusal == PartyRejection.NoInvitePending) ChatFeature.TellLapsed(player, intent.Target);
    });

    public override void Enter(Player player)
    {
        SendState(player);
        if (player.Party is { } party) SendApplications(party); // Also when nobody waits any more: his client still shows who did.
        if (HasMates(player)) return;
        foreach (var (sender, _) in player.PartyInvitations.All) player.Send(new PartyInvitePacket { FromName = sender });
    }

    public override void Leave(Player player)
    {
        // Quit and not Part, so the journeys are not told that he has parted. It may take an
        // emptied party out of _parties and so has to run before the loop over that list.
        Quit(player);
        foreach (var party in _parties)
            if (party.Applicants.Remove(player)) SendApplications(party);
    }

    public override void Renamed(Player player)
    {
        // The loop goes on after a hit, since a player can be waiting at several parties while
        // being a member of another.
        foreach (var party in _parties)
            if (party.Members.ContainsKey(player)) SendToAll(party);
            else if (party.Applicants.ContainsKey(player)) SendApplications(party);
    }

    /// <summary>
    /// Those of the player's party who share in a prey: whoever is near, the fallen only when they have fallen in this fight. Helpers
    /// want nothing for themselves.
    /// </summary>
    public List<Player> MembersNear(Player player, Monster prey) => player.Party == null
        ? [player]
        : [.. player.Party.Members.Keys.Where(member => member == player
            || (!member.IsHelper && (member.Alive || member.FoughtAt > prey.PeaceAt) && member.Zone == prey.Zone && member.DistanceTo(prey) <= ShareRange))];

    public override void Tick(double now)
    {
        // Nothing in this class hears when a member's health, level or map changes; this repeated
        // sending is what brings them to the others.
        if (now < _refreshAt) return;
        _refreshAt = now + RefreshSeconds;
        foreach (var party in _parties)
        {
            SendToAll(party);
            // They tell how long each has waited.
            if (party.Applicants.Count > 0) SendApplications(party);
        }
    }

    PartyRejection Act(Player player, PartyAction action, string target)
    {
        // May be null for a name that is not found. Accept, Decline and Leave stand ahead of that
        // check because they work without the other player, so an invitation can be declined after
        // its sender has gone.
        var other = World.PlayerNamed(target);
        // Together accepts a waiting invitation inside its guard; if that fails, its refusal is
        // dropped and the next arm decides. A lone player then applies to someone who has mates,
        // and in the other cases he invites: two lone players thus end in an invitation.
        return action switch
        {
            PartyAction.Accept => AcceptInvite(player, target),
            PartyAction.Decline => Clear(() => player.PartyInvitations.Take(target, World.Now)),
            PartyAction.Leave => player.Party == null ? PartyRejection.NotInParty : Clear(() => Part(player, player.Party)),
            _ when other == null => PartyRejection.TargetNotFound,
            PartyAction.Together when !HasMates(player) && AcceptInvite(player, other.Name) == PartyRejection.None => PartyRejection.None,
            PartyAction.Together => HasMates(other) && !HasMates(player) ? Apply(player, other) : Invite(player, other),
            PartyAction.Invite => Invite(player, other),
            PartyAction.Apply => Apply(player, other),
            PartyAction.WithdrawApplication => Clear(() => other.Party?.Applicants.Remove(player)),
            PartyAction.TeleportTo => TeleportTo(player, other),
            _ => Manage(player, action, other),
        };
    }

    /// <summary>
    /// Lets a deed without an outcome stand as an arm of the switch. Declining or withdrawing what
    /// is no longer there therefore counts as success.
    /// </summary>
    static PartyRejection Clear(Action action)
    {
        action();
        return PartyRejection.None;
    }

    PartyRejection Invite(Player player, Player other)
    {
        // The first condition that holds names the refusal. Without a party the member count is
        // null and the comparison false, so a player who has yet to found one passes both party
        // checks.
        var refusal = other == player ? PartyRejection.CannotInviteSelf
            : other.Data.Faction != player.Data.Faction ? PartyRejection.OtherFaction
            : HasMates(other) ? PartyRejection.AlreadyInParty
            : other.Data.Blocked.Contains(player.Name) ? PartyRejection.Blocked
            : player.Party is { } party && !PartyRules.CanInvite(party.Members[player]) ? PartyRejection.NoPermission
            : player.Party?.Members.Count >= PartyRules.MaxMembers ? PartyRejection.PartyFull
            : PartyRejection.None;
        if (refusal != PartyRejection.None) return refusal;
        // The inviter becomes leader of a party of one, which by HasMates still leaves him free to
        // join another.
        if (player.Party == null) Found(player);
        other.PartyInvitations.Add(player.Name, player);
        other.Send(new PartyInvitePacket { FromName = player.Name });
        return PartyRejection.None;
    }

    /// <summary>Who has only invited others is alone in his party, and gives it up for theirs.</summary>
    static bool HasMates(Player player) => player.Party?.Members.Count > 1;

    Party Found(Player leader)
    {
        // Callers make sure that the leader has no party yet. The party stays in the list until
        // Quit takes out its last member.
        var party = new Party(++_lastId);
        _parties.Add(party);
        Join(party, leader, PartyRank.Leader);
        return party;
    }

    /// <summary>Whoever has given up waiting and left the party founds one anew. He may also have signed in again meanwhile.</summary>
    PartyRejection AcceptInvite(Player player, string from)
    {
        // Take uses the invitation up, so a refusal further down does not leave it for a second
        // try. The sender is looked up anew by id to reach his present Player, and an inviter who
        // may no longer invite makes the invitation void.
        if (player.PartyInvitations.Take(from, World.Now) is not { } sender || World.PlayerOf(sender.Data.Id) is not { } inviter
            || (inviter.Party != null && !PartyRules.CanInvite(inviter.Party.Members[inviter])))
            return PartyRejection.NoInvitePending;
        if (HasMates(player)) return PartyRejection.AlreadyInParty;
        // The party joined is the one the inviter has now, which need not be the one he had when
        // he invited.
        var party = inviter.Party ?? Found(inviter);
        if (party.Members.Count >= PartyRules.MaxMembers) return PartyRejection.PartyFull;
        Join(party, player, PartyRank.Member);
        return PartyRejection.None;
    }

    PartyRejection Apply(Player player, Player other)
    {
        if (HasMates(player)) return PartyRejection.AlreadyInParty;
        if (other.Party is not { } party) return PartyRejection.TargetHasNoParty;
        if (other.Data.Faction != player.Data.Faction) return PartyRejection.OtherFaction;
        // Full members and a full waiting list give the same refusal; the second limit is the
        // number of applications the packet can hold.
        if (party.Members.Count >= PartyRules.MaxMembers || party.Applicants.Count >= PartyApplicationsPacket.MaxApplications)
            return PartyRejection.PartyFull;
        // A second application is refused without touching the first, so the time already waited
        // is kept.
        if (!party.Applicants.TryAdd(player, World.Now)) return PartyRejection.AlreadyApplied;
        SendApplications(party);
        return PartyRejection.None;
    }

    PartyRejection Manage(Player player, PartyAction action, Player other)
    {
        if (player.Party is not { } party) return PartyRejection.NotInParty;
        var rank = party.Members[player];
        if (action is PartyAction.AcceptApplication or PartyAction.DeclineApplication)
        {
            if (!PartyRules.CanInvite(rank)) return PartyRejection.NoPermission;
            var accept = action == PartyAction.AcceptApplication;
            // Asked before the application is removed, so it goes on waiting while the party is
            // full. Declining is possible in a full party too.
            if (accept && party.Members.Count >= PartyRules.MaxMembers) return PartyRejection.PartyFull;
            if (!party.Applicants.Remove(other)) return PartyRejection.NoApplicationPending;
            // An applicant who has found mates elsewhere meanwhile is not pulled out of their
            // party: his application is struck off and the one who accepted is told
            // AlreadyInParty.
            var elsewhere = accept && HasMates(other);
            if (accept && !elsewhere) Join(party, other, PartyRank.Member);
            SendApplications(party);
            return elsewhere ? PartyRejection.AlreadyInParty : PartyRejection.None;
        }

        // What follows is for the leader, and not upon himself; to go he uses Leave, which hands
        // on the lead.
        if (rank != PartyRank.Leader || other == player) return PartyRejection.NoPermission;
        if (other.Party != party) return PartyRejection.TargetNotFound;
        switch (action)
        {
            case PartyAction.Kick:
                // Quit, called by Part, has already sent the remaining members their state, so
                // this case returns instead of running on to the sending below.
                Part(other, party);
                other.Send(new NoticePacket { Kind = NoticeKind.KickedFromParty, Subject = player.Name });
                return PartyRejection.None;
            case PartyAction.Promote:
                // Promote works both ways: an assistant becomes a plain member again, and the
                // limit on assistants is checked just for those rising.
                var assistant = party.Members[other] == PartyRank.Assistant;
                if (!assistant && party.Members.Values.Count(r => r == PartyRank.Assistant) >= PartyRules.MaxAssistants)
                    return PartyRejection.TooManyAssistants;
                party.Members[other] = assistant ? PartyRank.Member : PartyRank.Assistant;
                break;
            case PartyAction.SetLeader:
                // Both ranks change together, so the party keeps one leader. The old one becomes a
                // plain member, not an assistant.
                party.Members[player] = PartyRank.Member;
                party.Members[other] = PartyRank.Leader;
                break;
        }

        SendToAll(party);
        // A changed rank may give or take the right to see who is waiting, so the applications
        // follow the ranks.
        SendApplications(party);
        return PartyRejection.None;
    }

    PartyRejection TeleportTo(Player player, Player other)
    {
        if (!Relations.AreMates(player, other) || other == player) return PartyRejection.NotInParty;
        if (player.VipLevel < VipPerks.PartyTeleportLevel || !player.Alive || other.Zone.Owner != null)
            return PartyRejection.CannotTeleport;
        var refusal = World.Roads.Refusal(player, other.Zone.Map);
        if (refusal != TravelRejection.None)
        {
            // Roads tells the player the reason itself; None keeps the handler from sending a
            // second refusal.
            Roads.Refuse(player, refusal, other.Zone.Map);
            return PartyRejection.None;
        }

        World.Travel(player, other.Zone, other.X, other.Y);
        return PartyRejection.None;
    }

    void Join(Party party, Player player, PartyRank rank)
    {
        // Whoever sits alone in a party of his own leaves it first, and the emptied party
        // disappears. After that the membership is entered on both sides before HasMates and the
        // sending read it.
        Quit(player);
        party.Members.Add(player, rank);
        player.Party = party;
        World.Journeys.Join(party);
        // From the second member on nobody here could accept an invitation any more, so those
        // still open are dropped for the whole party.
        if (HasMates(player))
            foreach (var member in party.Members.Keys) member.PartyInvitations.Clear();
        SendToAll(party);
        // He may have applied here and then come in by invitation. Applications left with other
        // parties stay there until Manage or Leave deals with them.
        if (party.Applicants.Remove(player)) SendApplications(party);
    }

    /// <summary>Of his own will or sent away, and not because he leaves the game.</summary>
    void Part(Player player, Party party)
    {
        Quit(player);
        // By now player.Party is null, which is why the party is handed over as well.
        World.Journeys.Part(player, party);
    }

    void Quit(Player player)
    {
        if (player.Party is not { } party) return;
        // Cleared before SendState, which then sends him the empty header that means no party.
        player.Party = null;
        party.Members.Remove(player, out var rank);
        SendState(player);
        // The lead goes to the highest rank value and, among equals, to the one who joined first.
        // If a leader goes and leaves two plain members, the earlier of them leads.
        if (party.Members.Count == 0) _parties.Remove(party);
        else if (rank == PartyRank.Leader)
            party.Members[party.Members.MaxBy(member => member.Value).Key] = PartyRank.Leader;
        SendToAll(party);
        // The new leader may not have been allowed to see the applications before.
        if (rank == PartyRank.Leader) SendApplications(party);
    }

    void SendToAll(Party party)
    {
        foreach (var member in party.Members.Keys) SendState(member);
    }

    void SendState(Player player)
    {
        var writer = World.Writer();
        if (player.Party is not { } party)
        {
            new PartyStatePacket().WriteHeader(ref writer);
            player.Send(writer.Written);
            return;
        }

        // The count announces how many entries follow, so the loop must write one for each member.
        // SameZone is seen from the receiver, so the message is built anew for each one.
        new PartyStatePacket { PartyId = party.Id, MemberCount = (byte)party.Members.Count }.WriteHeader(ref writer);
        foreach (var (member, rank) in party.Members)
            PartyStatePacket.WriteMember(ref writer, new PartyMemberEntry
            {
                EntityId = member.Id,
                Name = member.Name,
                Rank = rank,
                Level = (ushort)member.Level,
                Hp = member.Hp,
                MaxHp = member.MaxHp,
                Mp = member.Mp,
                MaxMp = member.MaxMp,
                SameZone = member.Zone == player.Zone,
                MapKey = member.IsAway ? "" : member.Zone.Map.Key,
                ZoneIndex = (ushort)member.Zone.Index,
            });
        player.Send(writer.Written);
    }

    /// <summary>Who may no longer answer them has none.</summary>
    void SendApplications(Party party)
    {
        foreach (var (member, rank) in party.Members)
        {
            var writer = World.Writer();
            var applicants = PartyRules.CanInvite(rank) ? party.Applicants : [];
            // Waiting time is sent as whole seconds elapsed and not as a moment of the server's
            // clock: applied at 10.0 and sent at 12.9 reads 2.
            new PartyApplicationsPacket { Count = (byte)applicants.Count }.WriteHeader(ref writer);
            foreach (var (applicant, since) in applicants)
                PartyApplicationsPacket.WriteApplication(ref writer, new ApplicationEntry
                {
                    Name = applicant.Name,
                    Level = (ushort)applicant.Level,
                    WaitedSeconds = (int)(World.Now - since),
                });
            member.Send(writer.Written);
        }
    }
}

/// <summary>
/// Holds state without guarding it; PartyFeature sees to the limits, the ranks and the match with
/// Player.Party.
/// </summary>
sealed class Party(int id)
{
    public int Id => id;

    /// <summary>In the order of joining, by which the lead is handed on.</summary>
    public OrderedDictionary<Player, PartyRank> Members { get; } = [];

    /// <summary>Since when each waits, the first one first.</summary>
    public OrderedDictionary<Player, double> Applicants { get; } = [];
}

sealed partial class Player
{
    public Party? Party { get; set; }
    public Invitations<Player> PartyInvitations { get; } = new();
}
