namespace Zor.Client;

public sealed partial class ZorClient
{
    const float SpaceNpcRange = 6;

    /// <summary>
    /// Of the screen's height: a smaller foe is as easy to hit as one of this size. It may flutter, and a click that just misses it
    /// would lead right among its kind.
    /// </summary>
    const float EasyToHit = 0.1f;

    readonly MoveMarker _moveMarker = new();

    /// <summary>How much farther a finger reaches than the thing that it means, in pixels.</summary>
    static float TouchPadPixels => Screen.Dpi > 40 ? Screen.Dpi * 0.12f : 16;

    /// <summary>A press on the world: somebody's name, an NPC's sign, a figure, a gate, or the ground to walk to.</summary>
    void ClickWorld()
    {
        _connection.Strikes.ClickedFoe = 0;
        var (screen, point) = (ZorInput.PointerPosition, HudPaint.Mouse);
        if (NameplateAt(point, out var named, out _) && named != MyEntityId && _world?.Get(named) is { } plated)
        {
            SelectBody(plated);
            return;
        }

        if (_npcs.LabelAt(point, 0) is { } labelled)
        {
            ApproachNpc(labelled);
            return;
        }

        if (PickBodyOrNpc(screen, 0)) return;
        if (TouchMenu.Wanted)
        {
            if (PickBodyOrNpc(screen, TouchPadPixels)) return;
            if (_npcs.LabelAt(point, TouchPadPixels / UiScale.Factor) is { } near)
            {
                ApproachNpc(near);
                return;
            }
        }

        if (_camera == null) return;
        var ray = WorldCamera.Ray(_camera, screen);
        if (Camera.Pick(ray) is { } body && TakeBody(body)) return;
        if (SpriteAt(screen, 0, out _, Screen.Height * EasyToHit) is { Kind: EntityKind.Monster, IsAlive: true } missed)
        {
            SelectBody(missed);
            return;
        }

        // A gate's picture stands high above the spot that leads through it.
        if ((_gates.GateAt(_camera, screen) ?? ray.AtHeight(0)) is { } ground) WalkToClick(ground);
    }

    bool TakeBody(SceneObject body)
    {
        if (_npcs.NpcFor(body) is { } npc) ApproachNpc(npc);
        else if (body.Owner is EntityView view && view.EntityId != MyEntityId) SelectBody(view);
        else return false;
        return true;
    }

    void WalkToClick(Vector3 point)
    {
        var aim = _connection.Target;
        // A held target stays, and so does the opponent of a duel.
        if (!aim.Locked && !_connection.Duel.Running) (aim.EntityId, aim.Pinned) = (0, false);
        aim.Chased = false;
        _connection.AutoFight.Stop();
        StopFollowing();
        CommandMove(point);
        _moveMarker.Show(point, Here, _root);
    }

    /// <summary>The figure or NPC under a screen point, whoever is nearer to the camera.</summary>
    bool PickBodyOrNpc(Vector2 screen, float pad)
    {
        if (_camera == null) return false;
        var view = SpriteAt(screen, pad, out var depth);
        var npc = _npcs.BodyAt(_camera, screen, pad, out var npcDepth);
        // A peaceful player never covers an NPC.
        if (npc != null && (view == null || npcDepth < depth || (view.Kind == EntityKind.Player && !IsDuelOpponent(view.EntityId)))) ApproachNpc(npc);
        else if (view != null) SelectBody(view);
        else return false;
        return true;
    }

    /// <summary>Whose drawn figure is under a screen point, the own one left out; the nearest to the camera.</summary>
    /// <param name="least">What is smaller counts as that large.</param>
    EntityView? SpriteAt(Vector2 screen, float pad, out float depth, float least = 0)
    {
        depth = float.MaxValue;
        EntityView? found = null;
        if (_world == null || _camera == null) return null;
        foreach (var view in _world.All)
        {
            if (view.EntityId == MyEntityId || view.Body is not { ActiveInScene: true } body) continue;
            if (!TryScreenRect(view, _camera, out var rect)) continue;
            var reach = Vector2.Max(rect.Size, new Vector2(least)) / 2 + new Vector2(pad);
            if (!new Rect(rect.Center - reach, 2 * reach).Contains(screen)) continue;
            var distance = Vector3.Dot(_camera.Object.Forward, body.Position - _camera.Position);
            if (distance < depth) (depth, found) = (distance, view);
        }

        return found;
    }

    static bool TryScreenRect(EntityView view, Camera camera, out Rect rect)
    {
        rect = default;
        if (view.Avatar != null) return view.Avatar.TryScreenRect(camera, out rect);
        return view.Figure is { Enabled: true, Sprite: not null } figure && PlayerAvatar.ScreenRectOf(camera, figure.Bounds, out rect);
    }

    void SelectBody(EntityView view)
    {
        var isPeaceful = view.Kind == EntityKind.Player && !IsDuelOpponent(view.EntityId);
        _connection.Target.Choose(view.EntityId, pinned: true, chase: !isPeaceful);
        if (isPeaceful)
        {
            _connection.AutoFight.Stop();
            OpenPlayerMenu(view.EntityId, view.Name);
        }
        else
        {
            _connection.Strikes.ClickedFoe = view.EntityId;
            _connection.PlayerMenu.Close();
        }
    }

    /// <summary>Talks now, or walks up first; <see cref="TickPendingNpc"/> then opens the dialogue.</summary>
    void ApproachNpc(NpcDefinition npc)
    {
        _connection.AutoFight.Stop();
        _connection.PlayerMenu.Close();
        if (!_connection.Walk.Steering) StopFollowing();
        if (WithinNpcRange(npc, TalkRange))
        {
            CommandMove(null);
            OpenNpcDialog(npc);
            return;
        }

        CommandMove(WorldView.ToWorld((float)npc.X, (float)npc.Y));
        _connection.Npc.Pending = npc;
    }

    /// <summary>The space bar talks to the nearest NPC, unless a foe is nearer. True when it was used up.</summary>
    bool TalkToNearestNpc()
    {
        NpcDefinition? nearest = null;
        double best = SpaceNpcRange * SpaceNpcRange;
        foreach (var npc in _npcs.Npcs)
        {
            if (npc.MapKey != MapKey) continue;
            var distance = npc.DistanceSquaredTo(Here.X, Here.Z);
            if (distance <= best) (best, nearest) = (distance, npc);
        }

        if (nearest == null) return false;
        if (_world?.Get(TargetId) is { } target && IsFoe(target) && best > DistanceSquaredTo(target)) return false;
        if (!_connection.Npc.Dialog.Visible) ApproachNpc(nearest);
        else _panels.Uncover(_connection.Npc.Dialog);
        return true;
    }

    void OpenPlayerMenu(int entityId, string name)
    {
        _connection.PartyMenu.Close();
        _connection.SelfMenu.Close();
        _connection.PlayerMenu.Open(entityId, name, StandingWith(_world?.Get(entityId), name));
    }

    PlayerMenu.Standing StandingWith(EntityView? view, string name)
    {
        var (social, me) = (_character.Social, Me);
        return new PlayerMenu.Standing
        {
            InGuild = social.InGuild,
            GuildRank = social.GuildRank,
            InParty = social.InParty,
            PartyRank = MyPartyRank(),
            TargetInGuild = view is { GuildName.Length: > 0 },
            IsFriend = social.IsFriend(name),
            IsBlocked = social.IsBlocked(name),
            OtherFaction = view is { Faction.IsNone: false } && me is { Faction.IsNone: false } && view.Faction != me.Faction,
        };
    }
}
