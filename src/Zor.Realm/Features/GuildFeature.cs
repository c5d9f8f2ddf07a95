/*
 * Runs the guilds: client intents arrive in Register, Act handles those that need no membership
 * and passes the rest to Inside, and war actions go on to World.War. Each action returns a
 * GuildRejection, and None means that no rejection packet is sent, so the actions themselves send
 * whatever changed. Membership is held twice, by name in guild.Members and as the Guild reference
 * on an online player, and Join, Remove and Disband keep the two in step. After a change Refresh
 * sends state, roster and log to the members online, while applications go separately to those who
 * may answer them.
 */
using System.Globalization;
using Zor.Shared;

namespace Zor.Realm;

/// <summary>Guilds: founding, members, fund, log and shop.</summary>
sealed class GuildFeature(GameWorld world) : Feature(world)
{
    /// <summary>
    /// Key of the gold given today in the player's daily counts; Donate checks it against the daily
    /// limit and SendState shows it.
    /// </summary>
    const string Donated = "donated";

    /// <summary>What others ask gems for, for contribution, with the guild level that each needs.</summary>
    public static readonly (string Key, int Points, byte Level)[] ShopGoods =
    [
        ("DaDichChuyen", 10, 1), ("LoaNho", 20, 1), ("ManhToaKy", 20, 1), ("LinhDanDiThuSo", 40, 2),
        ("BinhKinhNghiemX2_1h", 80, 2), ("SachDiThu", 60, 3), ("ManhThanBinh", 500, 4),
    ];

    GuildStore Guilds => World.Guilds;

    /// <summary>
    /// A lapsed invitation is told twice, as a rejection packet and in chat with the name of the
    /// inviter.
    /// </summary>
    public override void Register(Handlers on) => on.On<GuildIntentPacket>((player, intent) =>
    {
        var refusal = Act(player, intent.Action, intent.Target);
        if (refusal != GuildRejection.None) player.Send(new GuildRejectedPacket { Reason = refusal });
        if (refusal == GuildRejection.NoInvitePending) ChatFeature.TellLapsed(player, intent.Target);
    });

    public override void Enter(Player player)
    {
        // The reference is looked up by name on entering, so somebody accepted into a guild while
        // offline gets it here.
        player.Guild = Guilds.Of(player.Name);
        // Its name stands over the player, who was shown before.
        player.LookChanged |= player.Guild != null;
        SendState(player);
        // A member gets the applications, which come out empty without the right to answer them.
        // Somebody without a guild gets the open invitations again instead.
        if (player.Guild is { } guild) SendApplications(player, guild);
        else
            foreach (var (sender, to) in player.GuildInvitations.All) player.Send(new GuildInvitePacket { FromName = sender, GuildName = to.Name });
        TellMembers(player);
    }

    /// <summary>
    /// The player leaves the world, not the guild; the roster is sent again because it shows who is
    /// online.
    /// </summary>
    public override void Leave(Player player) => TellMembers(player);

    /// <summary>The list of members tells who is there, and everybody's level.</summary>
    public void TellMembers(Player player)
    {
        if (player.Guild is not { } guild) return;
        foreach (var member in Online(guild)) SendRoster(member, guild);
    }

    GuildRejection Act(Player player, GuildAction action, string target)
    {
        // The cases here work without a guild; whatever falls through needs one and goes to
        // Inside.
        switch (action)
        {
            case GuildAction.Create:
                return Create(player, target);
            case GuildAction.Accept:
                return AcceptInvite(player, target);
            case GuildAction.Decline:
                // Declining a lapsed or unknown invitation is no error, so the result of Take is
                // dropped.
                player.GuildInvitations.Take(target, World.Now);
                return GuildRejection.None;
            case GuildAction.RequestList:
                SendList(player);
                return GuildRejection.None;
            case GuildAction.RequestProfile:
                return SendProfile(player, target);
            case GuildAction.Apply:
                return Apply(player, target);
            case GuildAction.WithdrawApplication:
                // An unknown guild yields null, which is not true, so it is answered like a
                // missing application.
                return Guilds.Named(target)?.Applicants.Remove(player.Name) == true
                    ? GuildRejection.None
                    : GuildRejection.NoApplicationPending;
            // Catches every action numbered from WarRegister upward, so a new guild action with a
            // higher number would land in World.War.
            case >= GuildAction.WarRegister:
                return World.War.Act(player, action, target);
        }

        // The `!` relies on player.Guild being set only while guild.Members holds an entry under
        // the player's name.
        return player.Guild is { } guild ? Inside(player, guild, guild.Member(player.Name)!, action, target) : GuildRejection.NotInGuild;
    }

    GuildRejection Inside(Player player, Guild guild, GuildMember self, GuildAction action, string target)
    {
        switch (action)
        {
            case GuildAction.RequestRoster:
                SendRoster(player, guild);
                return GuildRejection.None;
            case GuildAction.RequestApplications:
                SendApplications(player, guild);
                return GuildRejection.None;
            case GuildAction.RequestLog:
                SendState(player); // What was given today stands above the log, and a new day may have begun.
                SendLog(player, guild);
                return GuildRejection.None;
            case GuildAction.RequestShop:
                SendShop(player, self);
                return GuildRejection.None;
            case GuildAction.Invite:
                return Invite(player, guild, self, target);
            case GuildAction.AcceptApplication or GuildAction.DeclineApplication:
                return Decide(guild, self, target, action == GuildAction.AcceptApplication);
            // The condition covers all three actions. It must stand before their own cases below,
            // or members could be lost in the middle of a war.
            case GuildAction.Leave or GuildAction.Kick or GuildAction.Disband when World.War.IsFighting(guild):
                return GuildRejection.InGuildWar;
            // A president may simply leave only as the last member; Remove then drops the empty
            // guild.
            case GuildAction.Leave when self.Rank == GuildRank.President && guild.Members.Count > 1:
                return GuildRejection.PresidentMustDisband;
            case GuildAction.Leave:
                Remove(guild, self);
                return GuildRejection.None;
            case GuildAction.Kick or GuildAction.Promote or GuildAction.Demote:
                return Manage(guild, self, action, target);
            case GuildAction.Disband:
                return Disband(guild, self);
            case GuildAction.Upgrade:
                return Upgrade(player, guild, self);
            case GuildAction.SetMotto:
                return SetMotto(guild, self, target);
            case GuildAction.Donate:
                return Donate(player, guild, self, target);
            case GuildAction.BuyShop:
                return Buy(player, guild, self, target);
            // An action without a case ends here and is refused.
            default:
                return GuildRejection.NoPermission;
        }
    }

    GuildRejection Create(Player player, string name)
    {
        // The first failing test decides the answer. Nothing has been spent yet, so a refused
        // founder keeps the card.
        var refusal = player.Guild != null ? GuildRejection.AlreadyInGuild
            : player.Level < GuildRules.LevelToCreate ? GuildRejection.LevelTooLow
            : name.Length is < GuildRules.MinNameLength or > GuildRules.MaxNameLength ? GuildRejection.NameInvalid
            : Guilds.IsTaken(name) || !World.Content.AllowsName(name) ? GuildRejection.NameTaken
            : GuildRejection.None;
        if (refusal != GuildRejection.None) return refusal;
        if (!CharacterNameRules.IsLegible(name))
        {
            ChatFeature.Tell(player, "Tên bang chỉ gồm chữ, số và dấu cách.");
            // The chat line already gives the reason; None keeps a rejection packet from following
            // it.
            return GuildRejection.None;
        }

        // Spending comes last, because after it the founding can no longer be refused.
        if (!player.TrySpend(GuildRules.FoundingCardKey)) return GuildRejection.NeedFoundingCard;
        Found(player, name);
        return GuildRejection.None;
    }

    /// <summary>
    /// Founds without the checks of Create and takes no card, so the caller answers for the name
    /// and for the player having no guild.
    /// </summary>
    public void Found(Player player, string name)
    {
        // The id is one above the highest in use: ids 3 and 7 give 8. DefaultIfEmpty supplies 0
        // when there is no guild, so the first one gets 1.
        var guild = new Guild
        {
            Id = Guilds.All.Select(each => each.Id).DefaultIfEmpty().Max() + 1,
            Name = name,
            Faction = player.Data.Faction,
        };
        Guilds.All.Add(guild);
        Join(guild, player.Name, GuildRank.President);
    }

    /// <summary>
    /// The invitation is kept with the invited player under the inviter's name, which AcceptInvite
    /// and Decline later hand back as their target.
    /// </summary>
    GuildRejection Invite(Player player, Guild guild, GuildMember self, string target)
    {
        if (!GuildRules.CanInvite(self.Rank)) return GuildRejection.NoPermission;
        if (World.PlayerNamed(target) is not { } other) return GuildRejection.TargetNotFound;
        if (other.Data.Faction != guild.Faction) return GuildRejection.OtherFaction;
        if (other.Guild != null) return GuildRejection.AlreadyInGuild;
        if (other.Data.Blocked.Contains(player.Name)) return GuildRejection.Blocked;
        other.GuildInvitations.Add(player.Name, guild);
        other.Send(new GuildInvitePacket { FromName = player.Name, GuildName = guild.Name });
        return GuildRejection.None;
    }

    GuildRejection AcceptInvite(Player player, string from)
    {
        // The guild may have been disbanded since the invitation, so it must still be in the list;
        // otherwise the player would join a guild that nobody can find.
        if (player.GuildInvitations.Take(from, World.Now) is not { } guild || !Guilds.All.Contains(guild)) return GuildRejection.NoInvitePending;
        if (player.Guild != null) return GuildRejection.AlreadyInGuild;
        // Room is checked on accepting, as others may have joined since the invitation was sent.
        if (guild.Members.Count >= GuildRules.MemberCap(guild.Level)) return GuildRejection.GuildFull;
        Join(guild, player.Name, GuildRank.Member);
        return GuildRejection.None;
    }

    GuildRejection Apply(Player player, string name)
    {
        if (player.Guild != null) return GuildRejection.AlreadyInGuild;
        if (Guilds.Named(name) is not { } guild) return GuildRejection.GuildNotFound;
        // The limit counts the player's applications across all guilds. If it were 3, the third
        // would pass at a count of 2 and the fourth fail at 3.
        var refusal = guild.Faction != player.Data.Faction ? GuildRejection.OtherFaction
            : guild.Members.Count >= GuildRules.MemberCap(guild.Level) ? GuildRejection.GuildFull
            : guild.Applicants.ContainsKey(player.Name) ? GuildRejection.AlreadyApplied
            : Guilds.All.Count(each => each.Applicants.ContainsKey(player.Name)) >= GuildRules.MaxApplications
                ? GuildRejection.TooManyApplications
            : GuildRejection.None;
        if (refusal != GuildRejection.None) return refusal;
        // Kept in UTC, as SendApplications subtracts it from UtcNow to show the waiting time.
        guild.Applicants[player.Name] = DateTime.UtcNow;
        foreach (var officer in Officers(guild))
        {
            officer.Send(new GuildApplicationPacket { FromName = player.Name, FromLevel = player.Level });
            SendApplications(officer, guild);
        }

        // The list marks the guilds this player applied to, so it has to be sent again.
        SendList(player);
        return GuildRejection.None;
    }

    GuildRejection Decide(Guild guild, GuildMember self, string target, bool accept)
    {
        if (!GuildRules.CanInvite(self.Rank)) return GuildRejection.NoPermission;
        // Checked before the application is removed, so that it stays open when the guild is full
        // and can be accepted later. Declining needs no room.
        if (accept && guild.Members.Count >= GuildRules.MemberCap(guild.Level)) return GuildRejection.GuildFull;
        if (!guild.Applicants.Remove(target)) return GuildRejection.NoApplicationPending;
        // An applicant who meanwhile has a guild is not moved: the application just disappears.
        // Join also works for somebody offline.
        if (accept && Guilds.Of(target) == null) Join(guild, target, GuildRank.Member);
        else if (!accept && World.PlayerNamed(target) is { } applicant)
        {
            ChatFeature.Tell(applicant, $"Bang {guild.Name} không nhận đơn của thiếu hiệp.");
            SendList(applicant);
        }

        // Needed after accepting too: Refresh sends no applications, and Join reports only
        // applications it removes itself, while this one is already gone.
        TellOfficers(guild);
        return GuildRejection.None;
    }

    /// <summary>
    /// Rosters and application lists show names. Both lookups use the player's current name, so
    /// members and applicants must already be stored under it when this runs.
    /// </summary>
    public override void Renamed(Player player)
    {
        if (player.Guild is { } own) Refresh(own);
        foreach (var guild in Guilds.All)
            if (guild.Applicants.ContainsKey(player.Name)) TellOfficers(guild);
    }

    void TellOfficers(Guild guild)
    {
        foreach (var officer in Officers(guild)) SendApplications(officer, guild);
    }

    /// <summary>
    /// Chosen by the right to invite and not by the rank Officer, so whoever CanInvite admits is
    /// included.
    /// </summary>
    IEnumerable<Player> Officers(Guild guild) => Online(guild).Where(member => MayInvite(member, guild));

    /// <summary>
    /// The player must be a member of this guild; without an entry the lookup gives null and
    /// reading Rank throws.
    /// </summary>
    static bool MayInvite(Player player, Guild guild) => GuildRules.CanInvite(guild.Member(player.Name)!.Rank);

    GuildRejection Manage(Guild guild, GuildMember self, GuildAction action, string target)
    {
        // Nobody can act on themselves, so leaving goes only through Leave, with its rule for
        // presidents.
        if (guild.Member(target) is not { } other || other == self) return GuildRejection.TargetNotFound;
        // Ranks compare by value, higher being greater, so equals cannot touch each other. Kicking
        // and changing ranks are separate rights.
        if (other.Rank >= self.Rank || !(action == GuildAction.Kick ? GuildRules.CanKick(self.Rank) : GuildRules.CanPromote(self.Rank)))
            return GuildRejection.NoPermission;
        if (action == GuildAction.Kick)
        {
            Remove(guild, other);
            // Only somebody online gets this notice. It uses the name, since Remove has already
            // detached the player.
            World.PlayerNamed(target)?.Send(new NoticePacket { Kind = NoticeKind.KickedFromGuild, Subject = guild.Name });
            return GuildRejection.None;
        }

        // The officers are counted before the change, so the limit is reached when that many
        // already exist.
        if (action == GuildAction.Promote && guild.Members.Count(member => member.Rank == GuildRank.Officer) >= GuildRules.MaxOfficers)
            return GuildRejection.TooManyOfficers;
        other.Rank = action == GuildAction.Promote ? GuildRank.Officer : GuildRank.Member;
        Refresh(guild);
        // The right to answer applications may have come or gone with the rank: the packet brings
        // the list or empties it.
        if (World.PlayerNamed(target) is { } ranked) SendApplications(ranked, guild);
        return GuildRejection.None;
    }

    GuildRejection Disband(Guild guild, GuildMember self)
    {
        if (!GuildRules.CanDisband(self.Rank)) return GuildRejection.NoPermission;
        // Taken before anybody is detached, because Online finds members through player.Guild,
        // which Detach clears.
        var members = Online(guild);
        Guilds.All.Remove(guild);
        // Runs over the full member list, so the waiting time also applies to those offline.
        foreach (var member in guild.Members) NoteLeaving(member);
        foreach (var member in members)
        {
            Detach(member);
            member.Send(new NoticePacket { Kind = NoticeKind.GuildDisbanded, Subject = guild.Name });
        }

        return GuildRejection.None;
    }

    GuildRejection Upgrade(Player player, Guild guild, GuildMember self)
    {
        if (self.Rank != GuildRank.President) return GuildRejection.NoPermission;
        // A cost of 0 marks the highest level and is no free upgrade.
        var cost = GuildRules.UpgradeCost(guild.Level);
        if (cost == 0) return GuildRejection.MaxLevel;
        if (guild.Fund < cost) return GuildRejection.NotEnoughFund;
        guild.Fund -= cost;
        // The increment inside the text is what raises the level: from level 2 the log reads "cấp
        // 3". The cost was fixed before it, at the old level.
        guild.Note(GuildLogKind.Upgrade, player.Name, cost, $"cấp {++guild.Level}");
        Refresh(guild);
        return GuildRejection.None;
    }

    GuildRejection SetMotto(Guild guild, GuildMember self, string motto)
    {
        if (self.Rank != GuildRank.President) return GuildRejection.NoPermission;
        // The length is measured on the text as typed; the word filter runs afterwards.
        if (motto.Length > GuildRules.MaxMottoLength) return GuildRejection.MottoTooLong;
        guild.Motto = World.Content.Filter.Mask(motto);
        Refresh(guild);
        return GuildRejection.None;
    }

    GuildRejection Donate(Player player, Guild guild, GuildMember self, string amount)
    {
        // NumberStyles.None admits digits only, so signs, spaces and separators give
        // AmountInvalid, as does a number too large for long.
        if (!long.TryParse(amount, NumberStyles.None, CultureInfo.InvariantCulture, out var gold) || gold < GuildRules.MinDonation)
            return GuildRejection.AmountInvalid;
        var offered = gold;
        // Cuts the gift down to what the day still allows: with 300 left, an offer of 500 becomes
        // 300, and the player is told so after paying.
        gold = Math.Min(gold, GuildRules.MaxDonationPerDay - player.Data.Today.Of(Donated));
        // What is left of the day may be too little for a single point.
        if (gold < GuildRules.MinDonation) return GuildRejection.DonateLimit;
        // Paid only once the amount is final; the fund and the points below all follow from the
        // gold really taken.
        if (!player.TrySpendGold(gold)) return GuildRejection.NotEnoughGold;
        if (gold < offered)
            ChatFeature.Tell(player, $"Mỗi ngày góp được tối đa {Money.Format(GuildRules.MaxDonationPerDay)} vàng, nên lần này chỉ nhận {Money.Format(gold)}.");
        var points = GuildRules.ContributionFor(gold);
        guild.Fund += gold;
        // Contribution is the balance that Buy spends; ContributedTotal is not lowered by shopping
        // and goes into the order of the roster.
        self.Contribution += points;
        self.ContributedTotal += points;
        player.Data.Today.Add(Donated, (int)gold);
        guild.Note(GuildLogKind.Donate, player.Name, gold);
        Refresh(guild);
        return GuildRejection.None;
    }

    /// <summary>
    /// The order reads "id:quantity", so "12:3" asks for three of goods 12. Other shapes, and
    /// quantities outside 1 to MaxShopQuantity, give AmountInvalid.
    /// </summary>
    GuildRejection Buy(Player player, Guild guild, GuildMember self, string order)
    {
        var parts = order.Split(':');
        if (parts.Length != 2
            || !ushort.TryParse(parts[0], NumberStyles.None, CultureInfo.InvariantCulture, out var id)
            || !int.TryParse(parts[1], NumberStyles.None, CultureInfo.InvariantCulture, out var quantity)
            || quantity is < 1 or > GuildRules.MaxShopQuantity)
            return GuildRejection.AmountInvalid;
        // Without a match the result is a default entry with GoodsId 0, which the next test reads
        // as unknown.
        var entry = Shop().FirstOrDefault(entry => entry.GoodsId == id);
        if (entry.GoodsId == 0) return GuildRejection.ShopItemUnknown;
        if (guild.Level < entry.NeedGuildLevel) return GuildRejection.GuildLevelTooLow;
        // Widened to long before multiplying, so the product cannot overflow an int; three goods
        // at 40 points cost 120.
        var price = (long)entry.Price * quantity;
        if (self.Contribution < price) return GuildRejection.NotEnoughContribution;
        // The goods come first and the points go only if they fit, so a full bag costs nothing.
        if (!player.TryReceive(World.Content.Make(ItemKind.Goods, id, quantity))) return GuildRejection.BagFull;
        self.Contribution -= price;
        guild.Note(GuildLogKind.ShopBuy, player.Name, price, $"{quantity} {World.Content.NameOf(ItemKind.Goods, id)}");
        Refresh(guild);
        SendShop(player, self);
        return GuildRejection.None;
    }

    /// <summary>
    /// Turns the fixed keys into ids from the loaded content. A key without goods there is left
    /// out, so it can be neither seen nor bought.
    /// </summary>
    IEnumerable<GuildShopEntry> Shop() =>
        from entry in ShopGoods
        let goods = World.Content.Goods.TryGet(entry.Key, out var found) ? found : null
        where goods != null
        select new GuildShopEntry { GoodsId = goods.Id, Price = entry.Points, NeedGuildLevel = entry.Level };

    /// <summary>
    /// The single way into a guild, for founders, invited players and applicants. It makes no
    /// checks: callers must have tested room and earlier membership.
    /// </summary>
    void Join(Guild guild, string name, GuildRank rank)
    {
        guild.Members.Add(new GuildMember { Name = name, Rank = rank, JoinedAt = DateTime.UtcNow });
        // A new member's applications end in all guilds, and the officers of each guild concerned
        // see theirs vanish.
        foreach (var other in Guilds.All)
            if (other.Applicants.Remove(name)) TellOfficers(other);
        // Null for somebody offline; then only the member entry exists, and Enter sets the rest
        // later.
        var player = World.PlayerNamed(name);
        if (player != null)
        {
            player.Guild = guild;
            player.GuildInvitations.Clear();
            player.LookChanged = true;
        }

        Refresh(guild);
        if (player != null) World.War.SendState(player); // Its doors may be open just now.
    }

    /// <summary>
    /// Shared by leaving and kicking. An emptied guild is dropped from the list, and Refresh then
    /// finds nobody to tell.
    /// </summary>
    void Remove(Guild guild, GuildMember member)
    {
        guild.Members.Remove(member);
        if (guild.Members.Count == 0) Guilds.All.Remove(guild);
        NoteLeaving(member);
        if (World.PlayerNamed(member.Name) is { } player) Detach(player);
        Refresh(guild);
    }

    /// <summary>Who changes the guild waits for a day before the next guild event.</summary>
    void NoteLeaving(GuildMember member)
    {
        // Written to the character's record and not to the online player, so it also reaches
        // members who are away.
        if (World.Characters.ByName(member.Name) is { } character) character.LeftGuildAt = DateTime.UtcNow;
    }

    static void Detach(Player player)
    {
        player.Guild = null;
        player.LookChanged = true;
        // A state packet with nothing filled in tells the client that it has no guild.
        player.Send(new GuildStatePacket());
    }

    /// <summary>
    /// Call it after the change is complete, as it sends what is stored at that moment.
    /// Applications are not part of it; TellOfficers sends those.
    /// </summary>
    public void Refresh(Guild guild)
    {
        foreach (var member in Online(guild))
        {
            SendState(member);
            SendRoster(member, guild);
            SendLog(member, guild);
        }
    }

    /// <summary>
    /// Builds a new list on each call, so Disband can clear player.Guild while walking through it.
    /// </summary>
    List<Player> Online(Guild guild) => [.. World.Players.Where(player => player.Guild == guild)];

    public static void SendState(Player player)
    {
        // Also sends the empty state if the guild no longer lists the player, so stale membership
        // is not shown.
        if (player.Guild is not { } guild || guild.Member(player.Name) is not { } self)
        {
            player.Send(new GuildStatePacket());
            return;
        }

        player.Send(new GuildStatePacket
        {
            GuildId = guild.Id,
            GuildName = guild.Name,
            GuildLevel = (byte)guild.Level,
            Rank = self.Rank,
            MemberCount = (ushort)guild.Members.Count,
            Motto = guild.Motto,
            Fund = guild.Fund,
            Icon = guild.Icon,
            Contribution = self.Contribution,
            ContributedTotal = self.ContributedTotal,
            DonatedToday = player.Data.Today.Of(Donated),
        });
    }

    /// <summary>
    /// Sorted by CompareRoster from rank, total contribution and name. A member whose character is
    /// not found stays listed, with level 0, offline and 0 minutes away.
    /// </summary>
    List<GuildMemberEntry> Roster(Guild guild) =>
    [
        .. guild.Members.Order(Comparer<GuildMember>.Create((a, b) => GuildRules.CompareRoster(
            a.Rank, a.ContributedTotal, a.Name, b.Rank, b.ContributedTotal, b.Name))).Select(member =>
        {
            var character = World.Characters.ByName(member.Name);
            return new GuildMemberEntry
            {
                Name = member.Name,
                Rank = member.Rank,
                Level = (ushort)(character?.Level ?? 0),
                Online = character != null && World.PlayerOf(character.Id) != null,
                OfflineMinutes = character == null ? 0 : World.MinutesAway(character),
                Contributed = member.ContributedTotal,
            };
        }),
    ];

    /// <summary>
    /// Paging calls the first function for the header of a page and the second for each member on
    /// it.
    /// </summary>
    void SendRoster(Player player, Guild guild) =>
        Paging.Send(player, Roster(guild), GuildRosterPacket.MembersPerPage, (ref PacketWriter writer, Page page) =>
            new GuildRosterPacket { Page = page.Index, PageCount = page.Pages, Count = page.Count }.WriteHeader(ref writer),
            (ref PacketWriter writer, GuildMemberEntry member) => GuildRosterPacket.WriteMember(ref writer, member));

    /// <summary>
    /// Open to players outside the guild as well, as Act answers it before asking for membership.
    /// It uses the same roster as the members see.
    /// </summary>
    GuildRejection SendProfile(Player player, string name)
    {
        if (Guilds.Named(name) is not { } guild) return GuildRejection.GuildNotFound;
        Paging.Send(player, Roster(guild), GuildProfilePacket.MembersPerPage, (ref PacketWriter writer, Page page) =>
            new GuildProfilePacket
            {
                GuildName = name,
                GuildLevel = (byte)guild.Level,
                MemberCount = (ushort)guild.Members.Count,
                Capacity = (ushort)GuildRules.MemberCap(guild.Level),
                President = guild.President.Name,
                Motto = guild.Motto,
                Icon = guild.Icon,
                Page = page.Index,
                PageCount = page.Pages,
                Count = page.Count,
            }.WriteHeader(ref writer),
            (ref PacketWriter writer, GuildMemberEntry member) => GuildProfilePacket.WriteMember(ref writer, member));
        return GuildRejection.None;
    }

    /// <summary>
    /// Built for one viewer: Applied depends on who asks, so the pages cannot be shared between
    /// players.
    /// </summary>
    void SendList(Player player) =>
        Paging.Send(player, Guilds.All, GuildListPacket.GuildsPerPage, (ref PacketWriter writer, Page page) =>
            new GuildListPacket { Page = page.Index, PageCount = page.Pages, Count = page.Count }.WriteHeader(ref writer),
            (ref PacketWriter writer, Guild guild) => GuildListPacket.WriteGuild(ref writer, new GuildListEntry
            {
                Name = guild.Name,
                Level = (byte)guild.Level,
                MemberCount = (ushort)guild.Members.Count,
                Capacity = (ushort)GuildRules.MemberCap(guild.Level),
                PresidentName = guild.President.Name,
                Applied = guild.Applicants.ContainsKey(player.Name),
                Icon = guild.Icon,
                Faction = guild.Faction,
            }));

    /// <summary>Who may not answer them has none.</summary>
    void SendApplications(Player player, Guild guild) =>
        Paging.Send(player, MayInvite(player, guild) ? [.. guild.Applicants] : [], GuildApplicationsPacket.PerPage, (ref PacketWriter writer, Page page) =>
            new GuildApplicationsPacket { Page = page.Index, PageCount = page.Pages, Count = page.Count }.WriteHeader(ref writer),
            (ref PacketWriter writer, KeyValuePair<string, DateTime> applicant) =>
                GuildApplicationsPacket.WriteApplication(ref writer, new ApplicationEntry
                {
                    Name = applicant.Key,
                    Level = (ushort)(World.Characters.ByName(applicant.Key)?.Level ?? 0),
                    WaitedSeconds = (int)(DateTime.UtcNow - applicant.Value).TotalSeconds,
                }));

    /// <summary>
    /// Ages are worked out on sending and cut to whole minutes: an entry 90 seconds old shows 1.
    /// </summary>
    static void SendLog(Player player, Guild guild) =>
        Paging.Send(player, guild.Log, GuildLogPacket.RowsPerPage, (ref PacketWriter writer, Page page) =>
            new GuildLogPacket { Page = page.Index, PageCount = page.Pages, Count = page.Count }.WriteHeader(ref writer),
            (ref PacketWriter writer, GuildLogRecord row) => GuildLogPacket.WriteRow(ref writer, new GuildLogEntry
            {
                Kind = row.Kind,
                Actor = row.Actor,
                Amount = row.Amount,
                Detail = row.Detail,
                MinutesAgo = (int)(DateTime.UtcNow - row.At).TotalMinutes,
            }));

    /// <summary>
    /// Carries the buyer's own balance beside the goods, which is why Buy sends it again after each
    /// purchase.
    /// </summary>
    void SendShop(Player player, GuildMember self) =>
        player.Send(new GuildShopPacket { Contribution = self.Contribution, Entries = [.. Shop()] });
}

sealed partial class Player
{
    /// <summary>
    /// Set by Enter and Join and cleared by Detach. Online compares this reference, so it must be
    /// the very object held in the guild list.
    /// </summary>
    public Guild? Guild { get; set; }
    /// <summary>
    /// Open invitations by inviter's name; Join clears them, as a member can no longer accept any.
    /// </summary>
    public Invitations<Guild> GuildInvitations { get; } = new();
}
