/*
 * Keeps the player's HUD choices in the preferences, words the server's refusals, and passes
 * casts, pickups and target changes between server and HUD. OnSkillCast fills _connection.Cast,
 * which DrawCastBar reads.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    const string WeatherKey = "zor.gfx.weather", TopCollapsedKey = "zor.hud.topCollapsed";

    // 0 or 1; negative until first asked for.
    int _weatherOn = -1;
    bool _topCollapsed;

    string MyCharacterName => Me?.Name ?? "";

    bool WeatherOn
    {
        get
        {
            // The preference is read once and then served from the field. A missing entry means
            // on, and a stored value other than 1 means off.
            if (_weatherOn < 0) _weatherOn = Preferences.GetInt(WeatherKey, 1) == 1 ? 1 : 0;
            return _weatherOn == 1;
        }
    }

    /// <summary>
    /// The inner assignment sets the field too, so the getter answers rightly without reading the
    /// preference again.
    /// </summary>
    void SetWeatherOn(bool on) => Preferences.SetInt(WeatherKey, _weatherOn = on ? 1 : 0);

    void LoadTopButtonsCollapsed() => _topCollapsed = Preferences.GetInt(TopCollapsedKey) == 1;

    void SetTopButtonsCollapsed(bool collapsed) => Preferences.SetInt(TopCollapsedKey, (_topCollapsed = collapsed) ? 1 : 0);

    /// <summary>
    /// A reason without its own text gets the general refusal, so the player is told something in
    /// any case.
    /// </summary>
    static string Describe(PkRejection reason) => reason switch
    {
        PkRejection.ForbiddenHere => Loc.T("Ở đây không đánh người chơi được."),
        PkRejection.SameFaction => Loc.T("Không đánh được người cùng phe."),
        PkRejection.OwnEscort => Loc.T("Không đánh người mình đang hộ tống."),
        PkRejection.SameGuild => Loc.T("Không đánh được người cùng bang."),
        _ => Loc.T("Server từ chối đòn đánh."),
    };

    static string Describe(EquipRejection reason) => reason switch
    {
        EquipRejection.SlotEmpty => Loc.T("Ô đó không có gì."),
        EquipRejection.LevelTooLow => Loc.T("Chưa đủ cấp để mặc món này."),
        EquipRejection.BagFull => Loc.T("Túi đầy — không có chỗ cho món vừa cởi."),
        EquipRejection.WrongWeaponForRole => Loc.T("Nghề của bạn không cầm được loại vũ khí này."),
        EquipRejection.NotEnoughGems => Loc.T("Không đủ ngọc để mở thêm ô túi."),
        EquipRejection.WrongArmorForClass => Loc.T("Nghề của bạn không mặc được loại giáp này."),
        EquipRejection.BagLocked => Loc.T("Rương đang khoá — nhập mật khẩu rương để bỏ đồ."),
        _ => Loc.T("Server từ chối."),
    };

    void OnSkillCast(SkillCastPacket cast)
    {
        // The casting state in the world follows every caster, while the cast bar follows the own
        // character alone.
        var mine = cast.CasterEntityId == MyEntityId;
        if (cast.Phase == SkillCastPhase.Cancel)
        {
            _world?.SetCasting(cast.CasterEntityId, 0);
            if (mine) _connection.Cast.SkillId = 0;
            return;
        }

        // Milliseconds become seconds here: 1500 gives 1.5, and the own cast then ends 1.5 after
        // the present clock.
        var seconds = cast.DurationMs / 1000f;
        _world?.SetCasting(cast.CasterEntityId, seconds);
        if (!mine) return;
        (_connection.Cast.SkillId, _connection.Cast.StartedAt, _connection.Cast.EndsAt) = (cast.SkillId, Clock.Now, Clock.Now + seconds);
    }

    void SendPickup(int pileId)
    {
        // Pile 0 means there is nothing to pick up, and no packet is sent.
        if (pileId != 0) Send(new PickupIntentPacket { PileId = pileId });
    }

    void TickTargetEffects()
    {
        // The server is told only when the target changes. Losing the target counts as a change as
        // well, and then 0 is sent.
        if (MyEntityId == 0 || _connection.WatchedTarget == TargetId) return;
        _connection.WatchedTarget = TargetId;
        // The old target's effects must go at once, or they would show for the new one until an
        // answer comes.
        _connection.TargetEffects.Clear();
        Send(new WatchEffectsIntentPacket { EntityId = _connection.WatchedTarget });
    }
}
