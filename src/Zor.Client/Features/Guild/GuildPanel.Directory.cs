/*
 * Draws the searchable table of guilds and the profile of the one that was opened. DrawDirectory
 * filters the list of the social state into _found on each draw, and its buttons send their
 * requests through Ask. OpenProfile notes the name and asks for the data; DrawProfile shows a
 * waiting line until the social state holds a profile of that name. Profile members are drawn with
 * the same helpers as the own roster.
 */
namespace Zor.Client;

/// <summary>All guilds, to which a player without one applies; and the profile of one of them.</summary>
public sealed partial class GuildPanel
{
    readonly Wordings<int> _guildLevels = new(level => level.ToString());
    readonly Wordings<(int Members, int Capacity)> _guildSizes = new(told => told.Members + "/" + told.Capacity);
    readonly Wording<(int Level, int Members, int Capacity, string President)> _profileText = new(told =>
        Loc.T("cấp ") + told.Level + " · " + told.Members + "/" + told.Capacity + Loc.T(" người · bang chủ ")
        + (told.President.Length > 0 ? told.President : Loc.T("(chưa rõ)")));
    readonly Wording<string> _profileMotto = new(WordMotto);

    /// <summary>The guilds whose names hold what is searched for.</summary>
    readonly List<GuildListRow> _found = [];

    string _searched = "";

    /// <summary>The guild whose profile is shown; empty for none.</summary>
    string _profile = "";
    Vector2 _directoryScroll, _profileScroll;

    void DrawDirectory(Rect area, SocialState social)
    {
        var field = area with { Height = UiInput.Height };
        _searched = UiInput.Text(field with { Width = field.Width - 90 }, _searched, GuildRules.MaxNameLength);
        if (UiButton.Field(field with { X = field.Right - 86, Width = 86 }, Loc.T("Làm mới"))) AskForList();

        var inner = area.Width - BarRoom;
        // The room kept at the right is 84 for one button, or 150 for two when the player has no
        // guild and may apply. The floor of 80 keeps the text columns from vanishing in a narrow
        // area.
        var data = Math.Max(inner - (social.InGuild ? 84 : 150), 80);
        // Level and size are where the next column starts, not widths. With data at 350 they are
        // 190.5 and 253.5, so the level column is 63 wide.
        var (level, size, top) = (0.55f * data - 2, 0.73f * data - 2, field.Bottom + 4);
        UiRule.HeaderCell(area.X, top, level, Loc.T("Tên bang"));
        UiRule.HeaderCell(area.X + level, top, size - level, Loc.T("Cấp"));
        UiRule.HeaderCell(area.X + size, top, data - size, Loc.T("Thành viên"));
        UiRule.HeaderLine(area.X, top, area.Width);
        var view = Rect.FromEdges(area.X, top + UiRule.HeaderHeight, area.Right, area.Bottom);
        // The filter must run before the height is worked out, for the scrolled content is as high
        // as the rows found.
        FindGuilds(social.GuildList);
        var found = _found.Count;
        // At least as high as the view, so that the vertical rules reach the foot when there are
        // few rows.
        var height = Math.Max(view.Height, Pitch * found);
        _directoryScroll = TouchScroll.Begin(view, _directoryScroll, new Rect(0, 0, inner, height));
        // An empty result has two causes: the search matches none of the known guilds, or no
        // guilds are known at all.
        if (found == 0)
            Gui.Label(new Rect(2, 0, inner, 44), social.GuildList.Count > 0
                ? Loc.T("Không có bang nào khớp.") : Loc.T("Máy chủ chưa có bang nào. Lập một cái?"), _dim);
        for (var i = 0; i < found; i++)
        {
            var guild = _found[i];
            var (row, ink) = (new Rect(0, Pitch * i, level, Row), guild.HasRoom ? UiInk.Text : UiInk.Dim);
            PanelText.Cell(row, guild.Name, ink);
            PanelText.Cell(row with { X = level, Width = size - level }, _guildLevels.For(i, guild.Level), ink);
            PanelText.Cell(row with { X = size, Width = data - size }, _guildSizes.For(i, (guild.MemberCount, guild.Capacity)), ink);
            DrawGuildActions(row with { X = data, Width = inner - data }, guild, social.InGuild);
            UiRule.BetweenRows(2, row.Bottom + 7, inner - 4, i, found);
        }

        if (found > 0)
        {
            UiRule.Vertical(level, 0, height);
            UiRule.Vertical(size, 0, height);
            UiRule.Vertical(data, 0, height);
        }

        TouchScroll.End(true);
    }

    /// <summary>
    /// Ignores case. An empty search is contained in every name, so it lists all guilds.
    /// </summary>
    void FindGuilds(IReadOnlyList<GuildListRow> guilds)
    {
        _found.Clear();
        for (var i = 0; i < guilds.Count; i++)
            if (guilds[i].Name.Contains(_searched, StringComparison.OrdinalIgnoreCase)) _found.Add(guilds[i]);
    }

    /// <summary>
    /// A guild counts as foreign if the own faction is known, differs from the guild's, and the
    /// loaded catalogue knows the guild's faction as a key. If one of these fails, the button stays
    /// open and the server decides.
    /// </summary>
    void DrawGuildActions(Rect room, GuildListRow guild, bool inGuild)
    {
        // Centres the buttons in their room: one of 74, or a pair of 50 and 88 with a gap of 4,
        // which makes 142.
        var button = room with { X = room.Center.X - (inGuild ? 74 : 142) / 2, Width = inGuild ? 74 : 50 };
        if (UiButton.Exact(button, Loc.T("Xem"))) OpenProfile(guild.Name);
        if (inGuild) return;
        // A server that tells the faction's name in place of its key judges by itself.
        var isForeign = MyFaction?.Invoke() is { Length: > 0 } mine && guild.Faction != mine
            && IdCatalog.IsLoaded && IdCatalog.Current.Factions.TryByKey(guild.Faction, out _);
        // The first reason that holds is the one told: a full guild that was already applied to
        // reads as applied to, not as full.
        var label = guild.Applied ? Loc.T("Đã xin") : isForeign ? Loc.T("Khác phe") : guild.HasRoom ? Loc.T("Xin vào") : Loc.T("Đầy");
        if (UiButton.Exact(button with { X = button.X + 54, Width = 88 }, label, !guild.Applied && !isForeign && guild.HasRoom)) Ask(GuildAction.Apply, guild.Name);
    }

    /// <summary>
    /// The name is set before the answer comes, which switches to the waiting line at once; the
    /// scroll goes back to the top for the new list.
    /// </summary>
    void OpenProfile(string guild)
    {
        (_profile, _profileScroll) = (guild, default);
        Ask(GuildAction.RequestProfile, guild);
    }

    void DrawProfile(Rect area, SocialState social)
    {
        if (UiButton.Exact(new Rect(area.X, area.Y, 100, Row), Loc.T("◂ Danh sách")))
        {
            _profile = "";
            // The held profile goes too, and the menu closes because its target was picked from
            // the list that is being left.
            social.ClearGuildProfile();
            CloseMenu();
            return;
        }

        var row = area with { Y = area.Y + 28, Height = Row };
        // The social state may still hold the profile of a guild opened earlier. Comparing the
        // names keeps it from being shown in place of the one asked for.
        if (!CharacterNameRules.Same(social.ProfileName, _profile))
        {
            Gui.Label(row, Loc.T("Đang hỏi máy chủ..."), _dim);
            return;
        }

        Gui.Label(row, social.ProfileName, _title);
        row.Y += 22;
        Gui.Label(row, _profileText.For((social.ProfileLevel, social.ProfileMemberCount, social.ProfileCapacity, social.ProfilePresident)), _centred);
        row.Y += 24;
        Gui.Label(row, _profileMotto.For(social.ProfileMotto), _motto);
        var columns = Columns.For(area.Width - BarRoom);
        var view = DrawMemberHeader(Rect.FromEdges(area.X, row.Y + 28, area.Right, area.Bottom), columns);
        var members = social.ProfileMembers;
        var height = Math.Max(view.Height, Pitch * members.Count);
        _profileScroll = TouchScroll.Begin(view, _profileScroll, new Rect(0, 0, columns.Seen, height));
        for (var i = 0; i < members.Count; i++)
        {
            // Rows are placed in scrolled coordinates, so the scroll is handed on for DrawMember
            // to find where its menu belongs on the panel.
            DrawMember(i, members[i], columns, view, _profileScroll.Y);
            UiRule.BetweenRows(2, Pitch * i + 29, columns.Seen - 4, i, members.Count);
        }

        DrawColumns(columns, height);
        TouchScroll.End(true);
    }
}
