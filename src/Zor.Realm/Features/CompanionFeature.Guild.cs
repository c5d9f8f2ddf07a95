using Zor.Shared;

namespace Zor.Realm;

/// <summary>Each helper leads a guild that is open to all, so that everybody can belong to one from the first day on.</summary>
sealed partial class CompanionFeature
{
    const long FirstFund = 50_000;

    /// <summary>Nobody is called to war from among the rabbits.</summary>
    const int WarLevel = 15;

    static readonly (string Name, string Motto)[] GuildsOfHelpers =
    [
        ("Quán Trà Đá", "Ai cũng được vào, miễn là tự mang ghế."),
        ("Hội Đèn Khuya", "Đi đêm có bạn thì ma cũng phải chào."),
        ("Khách Qua Đường", "Ngồi nghỉ chân rồi đi tiếp."),
    ];

    void Found(Player helper, (string Name, string Motto) about)
    {
        helper.Guild = World.Guilds.Of(helper.Name);
        if (helper.Guild != null) return;
        World.GuildHall.Found(helper, about.Name);
        (helper.Guild!.Motto, helper.Guild.Fund) = (about.Motto, FirstFund);
    }

    /// <summary>Takes in everybody, spends the fund on wars and levels, and shares what the wars bring.</summary>
    void Lead(Player helper)
    {
        if (helper.Guild is not { } guild) return;
        if (guild.Applicants.Count > 0) Decide(GuildAction.AcceptApplication, guild.Applicants.Keys.First());
        var members = guild.Members.FindAll(member => member.Name != helper.Name);
        if (members.Count == 0) return;
        // One after the other, whoever has given most first.
        if (guild.WarBoxes > 0)
            Decide(GuildAction.WarGiveBox, members.OrderByDescending(member => member.ContributedTotal).ElementAt((guild.WarBoxes - 1) % members.Count).Name);
        // An officer could turn everybody out again.
        if (members.Find(member => member.Rank == GuildRank.Officer) is { } officer) Decide(GuildAction.Demote, officer.Name);
        if (World.War.CanEnrol(guild) && World.Players.Any(player => !player.IsHelper && player.Guild == guild && player.Level >= WarLevel))
            Decide(GuildAction.WarRegister);
        if (GuildRules.UpgradeCost(guild.Level) is > 0 and var cost && guild.Fund >= cost) Decide(GuildAction.Upgrade);

        void Decide(GuildAction action, string target = "") => Say(helper, new GuildIntentPacket { Action = action, Target = target });
    }
}
