/*
 * Sends skill orders to the server and shows what comes of them. SendUseSkill only sends an
 * intent; the own cast begins in `_connection.Cast` when OnSkillCast gets the server's packet, and
 * DrawCastBar and CastSlot read that state. A cancel packet clears it, otherwise it runs out by
 * the clock. Refusals of casts and of learning both arrive in ApplySkillRejected, which ends in a
 * notice from DescribeSkill unless automatic fighting or a fallen target explains them.
 */
namespace Zor.Client;

/// <summary>The own casts, from the order to the server's answer.</summary>
public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly Casting Cast = new();
    }

    /// <summary>The skill that the own character casts; 0 for none.</summary>
    internal sealed class Casting
    {
        /// <summary>The server ends a cast a little later than the client.</summary>
        const double Slack = 1;

        public int SkillId;
        /// <summary>
        /// In seconds of Clock.Now, and written together with SkillId when the packet arrives, so
        /// the cast is timed from its arrival here.
        /// </summary>
        public double StartedAt, EndsAt;

        /// <summary>
        /// A cast of 1.5 s that began at 10 ends at 11.5 but counts as running until 12.5, unless a
        /// cancel sets SkillId to 0 before. Until then CastSlot holds back the next skill.
        /// </summary>
        public bool Running => SkillId != 0 && Clock.Now < EndsAt + Slack;
    }

    const float CastBarWidth = 240, CastBarHeight = 16;

    static readonly Color CastBarFill = new(0.45f, 0.7f, 1), CastBarText = new(0.92f, 0.94f, 0.96f);

    readonly SkillEffectView _skillEffects = new();

    void OnSkillCast(SkillCastPacket cast)
    {
        var mine = cast.CasterEntityId == MyEntityId;
        // Any other phase falls through and is taken as a start with a duration.
        if (cast.Phase == SkillCastPhase.Cancel)
        {
            _world?.SetCasting(cast.CasterEntityId, 0);
            if (mine) _connection.Cast.SkillId = 0;
            return;
        }

        var seconds = cast.DurationMs / 1000f;
        _world?.SetCasting(cast.CasterEntityId, seconds);
        if (!mine) return;
        (_connection.Cast.SkillId, _connection.Cast.StartedAt, _connection.Cast.EndsAt) = (cast.SkillId, Clock.Now, Clock.Now + seconds);
    }

    void SendUseSkill(int skillId, int targetEntityId)
    {
        if (skillId == 0 || MyEntityId == 0) return;
        // A stun is told at once, without asking the server; what else may forbid the cast comes
        // back as a refusal.
        if (_connection.Effects.Stunned) ShowNotice(Loc.T("Đang bị choáng."));
        else Send(new UseSkillIntentPacket { SkillId = skillId, TargetEntityId = targetEntityId });
    }

    /// <summary>
    /// Compares reasons by their order in SkillRejection: those up to MissingPrerequisite end the
    /// pending purchase with the same intent that SendLearnSkill sent, and those from OnCooldown to
    /// NoTarget stay silent in automatic fighting. Moving a member of that enum changes what
    /// happens here.
    /// </summary>
    void ApplySkillRejected(SkillRejectedPacket rejected)
    {
        // The other reasons refuse a cast.
        if (rejected.Reason <= SkillRejection.MissingPrerequisite) EndPurchase(new LearnSkillIntentPacket { SkillId = rejected.SkillId });
        var fight = _connection.AutoFight;
        if (fight.Active && fight.SentByAuto(rejected.SkillId, Clock.Now))
        {
            // Noted for every reason, also for those that go on to the notice below.
            fight.NoteRejected(rejected.SkillId, Clock.Now);
            // Automatic fighting tries again by itself.
            if (rejected.Reason is >= SkillRejection.OnCooldown and <= SkillRejection.NoTarget) return;
        }

        // The target has fallen in the middle of the cast, as everybody sees.
        if (rejected.Reason == SkillRejection.NoTarget && rejected.SkillId == _connection.Cast.SkillId) return;
        // With 30 MP left, a skill that costs 20 MP and some HP can't have failed for mana, so the
        // notice names HP instead.
        ShowNotice(rejected.Reason == SkillRejection.NotEnoughMana && LacksLife(rejected.SkillId) ? Loc.T("Không đủ HP.") : DescribeSkill(rejected.Reason));
    }

    /// <summary>Some skills cost life too, and the server has one refusal for both.</summary>
    bool LacksLife(int skillId) =>
        SkillCatalogs.Skills is { } skills && skills.TryGet(skillId, out var skill)
        && skill.At(_character.Skills.Learned.GetValueOrDefault(skillId)) is { HpCost: > 0 } costs && costs.ManaCost <= _character.Stats.Mp;

    static string DescribeSkill(SkillRejection reason) => Loc.T(reason switch
    {
        SkillRejection.UnknownSkill => "Không có chiêu đó.",
        SkillRejection.WrongRole => "Nghề của bạn không học được chiêu này.",
        SkillRejection.MaxLevel => "Chiêu đã ở cấp cao nhất.",
        SkillRejection.NotEnoughSkillPoints => "Không đủ điểm kỹ năng.",
        SkillRejection.NotEnoughMoney => "Không đủ tiền.",
        SkillRejection.MissingPrerequisite => "Chưa học chiêu cần trước.",
        SkillRejection.NotLearned => "Chưa học chiêu này.",
        SkillRejection.OnCooldown => "Chiêu đang hồi.",
        SkillRejection.NotEnoughMana => "Không đủ MP.",
        SkillRejection.OutOfRange => "Ngoài tầm.",
        SkillRejection.NoTarget => "Chưa nhắm ai.",
        SkillRejection.WrongTarget => "Không dùng được lên mục tiêu đó.",
        SkillRejection.PvpForbidden => "Không đánh người được ở đây.",
        SkillRejection.Dead => "Bạn đã gục.",
        SkillRejection.Passive => "Chiêu bị động thì không cần bấm.",
        SkillRejection.Stunned => "Đang bị choáng.",
        SkillRejection.Silenced => "Đang bị câm — không ra được chiêu.",
        SkillRejection.Casting => "Đang niệm chiêu khác.",
        SkillRejection.Interrupted => "Niệm chiêu bị cắt ngang.",
        _ => "Không ra chiêu được.",
    });

    /// <summary>How far the own cast is. A full bar waits a moment for the result.</summary>
    void DrawCastBar(WorldBand band, Rect safe)
    {
        var cast = _connection.Cast;
        if (!cast.Running) return;
        // The lower bound of 0.01 avoids dividing by zero for a cast without duration, and the
        // clamp keeps the bar full during Slack. Half a second into a cast of 2 s gives 0.25, a
        // fill 59.5 wide out of 238.
        var progress = (float)Math.Clamp((Clock.Now - cast.StartedAt) / Math.Max(cast.EndsAt - cast.StartedAt, 0.01), 0, 1);
        var bar = CastBarRect(safe);
        band.Fill(bar, Color.Black.WithAlpha(0.6f));
        band.Fill(bar.Grown(-1) with { Width = (CastBarWidth - 2) * progress }, CastBarFill);
        var name = SkillCatalogs.Skills is { } skills && skills.TryGet(cast.SkillId, out var skill) ? skill.DisplayName : Loc.T("Niệm chiêu");
        band.Text(bar, name, 11, CastBarText, TextAnchor.MiddleCenter, HudPaint.TextRim);
    }

    Rect CastBarRect(Rect safe)
    {
        // Centred, with its top at 66% of the safe height. If the pickup button overlaps it, it
        // moves up until its bottom edge touches the button's top.
        var bar = new Rect(safe.Center.X - CastBarWidth / 2, safe.Y + 0.66f * safe.Height, CastBarWidth, CastBarHeight);
        // On touch screens the button that picks up would cover it.
        if (_pickup.Root.Active && PickupButtonRect(safe) is var button && button.Overlaps(bar)) bar.Y = button.Y - CastBarHeight;
        return bar;
    }
}
