namespace Zor.Client;

/// <summary>The guild war's score with the buttons that enter and leave it.</summary>
public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly GuildWar GuildWar = new();
    }

    /// <summary>The war that the guild fights now.</summary>
    internal sealed class GuildWar
    {
        public GuildWarScorePacket? Score;
        public double ScoreAt;
    }

    const double EndedScoreSeconds = 8;
    /// <summary>Less would take more than two lines.</summary>
    const float LeastWarWidth = 300;

    static readonly Color WarFill = new(0.25f, 0, 0, 0.7f), WarPreparesFill = new(0.05f, 0.12f, 0.25f, 0.75f);

    readonly Wording<(GuildWarScorePacket Score, int Seconds)> _warText = new(told => DescribeWar(told.Score, told.Seconds));

    UiButtonParts _warLeave;
    UiRoundButton? _warEnter;

    bool OnWarMap => CurrentMap is { PkRule: PkRule.GuildWar };

    bool WarEnterShowing =>
        MyEntityId != 0 && _character.Social is { HasWarState: true, WarState.CanEnter: true } && !OnWarMap && !_character.WorldMap.Visible;

    /// <summary>At the top, or below the target with its effects; where the buttons leave too little room there, below them and a duel's plate.</summary>
    Rect WarScoreRect(Rect safe)
    {
        var width = Math.Min(safe.Width - 40, 620);
        var belowTarget = _world?.Get(TargetId) != null;
        var top = belowTarget ? HudLayout.TargetPlate(safe).Bottom + 30 : safe.Y + 8;
        var bar = new Rect(safe.Center.X - width / 2, top, width, 26);
        // On small or narrow screens there is less room between the own plate and the money, or the buttons below it.
        var (left, right) = (HudLayout.VipBadge(safe).Right + 6, (belowTarget ? _topRowPlace.X : HudLayout.MoneyRow(safe, 0).X) - 6);
        if (!belowTarget || right - left >= LeastWarWidth) return Rect.FromEdges(Math.Max(bar.X, left), bar.Y, Math.Min(bar.Right, right), bar.Bottom);
        var below = Math.Max(BottomOfTopButtons(float.MaxValue), _connection.Duel.Running ? DuelBar.Bounds.Bottom : 0) + 6;
        return Rect.FromEdges(Math.Max(bar.X, safe.X + HudLayout.PartyWidth + 8), below, bar.Right, below + bar.Height);
    }

    /// <summary>Under the score's right end, or left of the buttons at the top where they reach that far.</summary>
    Rect WarLeaveRect(Rect safe)
    {
        var score = WarScoreRect(safe);
        var right = score.Y > _topRowPlace.Bottom ? score.Right : Math.Min(score.Right, _topRowPlace.X - 6);
        return new Rect(right - 64, score.Bottom + 4, 64, 26);
    }

    /// <summary>Beside the ranking button; on touch screens under the guild's.</summary>
    static Rect WarEnterRect(Rect safe)
    {
        if (!TouchMenu.Wanted)
        {
            var rank = HudLayout.RankButton(safe);
            return rank.Moved(-rank.Width - 6, 0);
        }

        var (row, size) = (TouchMenu.RowRect, TouchMenu.RowButtonSize);
        var guild = 0;
        for (var i = 0; i < TouchMenu.Entries.Count; i++)
            if (TouchMenu.Entries[i].Action == TouchAction.ToggleGuild) guild = i;
        return new Rect(row.X + (size + 6) * guild, row.Y + size + 6, size, size);
    }

    void BuildGuildWar(Node layer)
    {
        var root = UiPlace.Child(layer, "GuildWar");
        _warLeave = UiControls.Button(root, "WarLeave", "", 14, () => SendGuildIntent(GuildAction.WarLeave));
        _warEnter = UiRoundButton.Create(root, "WarEnterButton");
        _warEnter.Clicked = () => SendGuildIntent(GuildAction.WarEnter);
    }

    void ApplyWarScore(GuildWarScorePacket score)
    {
        (_connection.GuildWar.Score, _connection.GuildWar.ScoreAt) = (score, Clock.Now);
        if (!score.Ended) return;
        var result = score.Result switch { GuildWarResult.Won => "THẮNG", GuildWarResult.Lost => "THUA", _ => "HOÀ" };
        ShowNotice(Loc.T("Bang chiến kết thúc: ") + score.MyGuild + " " + Loc.T(result) + Loc.T("!"));
    }

    void TickGuildWar(bool hud)
    {
        if (_warEnter == null) return;
        var safe = HudLayout.Safe;
        _warEnter.Root.Active = hud && WarEnterShowing;
        if (_warEnter.Root.Active) _warEnter.Show(WarEnterRect(safe), ArtLibrary.Sprite(ArtFolder.IconSystem, 6), Loc.T("Bang chiến"), null, badge: true);
        _warLeave.Root.Active = hud && _connection.GuildWar.Score is { Preparing: true, Ended: false } && OnWarMap;
        if (!_warLeave.Root.Active) return;
        UiPlace.At(_warLeave.Root, WarLeaveRect(safe));
        _warLeave.Label.Text = Loc.T("Rời");
    }

    /// <summary>Both guilds' living and kills, or before the fight who is inside and when the gates close.</summary>
    void DrawWarScore(WorldBand band, UiHits hits, Rect safe)
    {
        var guildWar = _connection.GuildWar;
        if (guildWar.Score is not { } score) return;
        if (score.Ended ? Clock.Now - guildWar.ScoreAt > EndedScoreSeconds : !OnWarMap)
        {
            guildWar.Score = null;
            return;
        }

        var bar = WarScoreRect(safe);
        hits.Cover(bar);
        band.Fill(bar, score is { Preparing: true, Ended: false } ? WarPreparesFill : WarFill);
        var seconds = (int)Math.Max(0, guildWar.ScoreAt - Clock.Now + score.SecondsLeft);
        var text = _warText.For((score, seconds));
        var room = bar with { X = bar.X + 6, Width = bar.Width - 12 };
        var size = HudPaint.Fit(band, text, 14, 10, room.Width);
        // Two long names may need a second line.
        band.Text(room, text, size, Color.White, TextAnchor.MiddleCenter, wrap: band.Width(text, size) > room.Width);
    }

    static string DescribeWar(GuildWarScorePacket score, int seconds) => score is { Preparing: true, Ended: false }
        ? score.MyGuild + "  " + score.MyAlive + Loc.T(" người     ⏳ khoá cửa sau ") + Minutes(seconds)
            + " ⏳     " + score.EnemyAlive + Loc.T(" người  ") + Loc.T(score.EnemyGuild)
        : score.MyGuild + "  " + score.MyAlive + Loc.T(" sống · ") + score.MyKills + Loc.T(" hạ") + "     ⚔ " + (score.Ended ? Loc.T("HẾT") : Minutes(seconds))
            + " ⚔     " + score.EnemyKills + Loc.T(" hạ · ") + score.EnemyAlive + Loc.T(" sống  ") + Loc.T(score.EnemyGuild);

    static string Minutes(int seconds) => $"{seconds / 60}:{seconds % 60:00}";
}
