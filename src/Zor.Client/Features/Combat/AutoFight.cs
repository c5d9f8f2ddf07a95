namespace Zor.Client;

public enum PotionNeed : byte { None, Hp, Mp }

/// <summary>
/// Decides for a character that fights by itself: when it drinks, what it casts, whom it attacks and when it gives up. It knows
/// ids, places and times only; the client tells it what happens and does what it answers.
/// </summary>
public sealed partial class AutoFight
{
    const double PotionRetrySeconds = 1, MissingPotionSeconds = 30;
    const float DefaultPotionBelow = 0.3f;

    double _hpPotionAt, _mpPotionAt;

    public bool Active { get; private set; }

    /// <summary>It was started on a player, and ends with that fight.</summary>
    public bool PlayerFocus { get; private set; }

    /// <summary>The player that is fought; 0 for none.</summary>
    public int AvengeId { get; private set; }

    /// <summary>Drinks when this share of life or mana isn't left; 0 never drinks.</summary>
    public float HpPotionBelow { get; set; } = DefaultPotionBelow;

    /// <inheritdoc cref="HpPotionBelow"/>
    public float MpPotionBelow { get; set; } = DefaultPotionBelow;

    /// <summary>When a nearer monster may take the place of the target, and when worn pieces are looked after.</summary>
    public double RetargetAt { get; set; }

    /// <inheritdoc cref="RetargetAt"/>
    public double RepairAt { get; set; }

    /// <summary>Fights monsters.</summary>
    public void Start()
    {
        (Active, PlayerFocus, AvengeId) = (true, false, 0);
        (_hpPotionAt, _mpPotionAt) = (0, 0);
        ForgetCasts();
        ForgetTargets();
    }

    /// <summary>Fights a player; a fight against monsters that is under way goes on afterwards.</summary>
    public void StartOnPlayer(int entityId)
    {
        if (entityId != 0 && !PlayerFocus && FocusFoe(entityId)) return;
        Start();
        (AvengeId, PlayerFocus) = (entityId, entityId != 0);
    }

    /// <summary>Turns on a player, if it is fighting at all.</summary>
    public bool FocusFoe(int entityId)
    {
        if (entityId == 0 || !Active) return false;
        AvengeId = entityId;
        return true;
    }

    /// <summary>True when it fights back; one player at a time.</summary>
    public bool NoteAttackedBy(int attackerId) => AvengeId == 0 && FocusFoe(attackerId);

    public void ClearAvenge() => AvengeId = 0;

    public void Stop() => (Active, PlayerFocus, AvengeId) = (false, false, 0);

    public void SetPotionThresholds(int hpPercent, int mpPercent) =>
        (HpPotionBelow, MpPotionBelow) = (Math.Clamp(hpPercent, 0, 100) / 100f, Math.Clamp(mpPercent, 0, 100) / 100f);

    /// <summary>Life comes first.</summary>
    public PotionNeed NeedPotion(int hp, int maxHp, int mp, int maxMp, double now, double hpCooldownEnd, double mpCooldownEnd)
    {
        if (!Active) return PotionNeed.None;
        if (hp < HpPotionBelow * maxHp && now >= Math.Max(hpCooldownEnd, _hpPotionAt)) return PotionNeed.Hp;
        return mp < MpPotionBelow * maxMp && now >= Math.Max(mpCooldownEnd, _mpPotionAt) ? PotionNeed.Mp : PotionNeed.None;
    }

    /// <param name="sent">False when there was none to drink.</param>
    public void NotePotion(PotionNeed kind, double now, bool sent)
    {
        var next = now + (sent ? PotionRetrySeconds : MissingPotionSeconds);
        if (kind == PotionNeed.Hp) _hpPotionAt = next;
        else if (kind == PotionNeed.Mp) _mpPotionAt = next;
    }
}
