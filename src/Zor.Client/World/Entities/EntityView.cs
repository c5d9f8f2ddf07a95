namespace Zor.Client;

/// <summary>The client's record of an entity that the server has put into view. Times are seconds of the game clock.</summary>
public sealed class EntityView
{
    /// <summary>A runner whose place has not changed for so long is shown standing.</summary>
    const double StandsAfter = 0.2;

    public int EntityId;
    public EntityKind Kind;
    public string Name = "";

    /// <summary>The role of a player, the kind of anything else.</summary>
    public ushort ArchetypeId;
    public string RoleName = "";
    public RoleId Role;
    public FactionId Faction;
    public BaseClassId BaseClass;
    public Sex Sex;
    public string GuildName = "";
    public int GuildIcon;

    /// <summary>How much larger than its art a monster is drawn.</summary>
    public float Scale = 1;
    public bool Escorting;
    public int Level;
    public int Hp, MaxHp;
    public SceneObject? Body;

    /// <summary>(x, 0, y) of the last server position.</summary>
    public Vector3 ServerPosition;
    public Direction8 Direction;
    public CharacterState StateId;

    /// <summary>Until then a dead body waits for the end of the blow that killed it.</summary>
    public double DeathHoldUntil;

    /// <summary>The tallest that it was ever drawn, so that labels don't bob.</summary>
    public float LabelHeight;
    public double LastMovedAt, CastUntil;

    /// <summary>Shown until <see cref="ActionUntil"/> whatever the server's state.</summary>
    public CharacterState Action;
    public double ActionUntil;

    public ushort SpriteId, AnimId;
    public ushort ArmorItemId, HatItemId, WeaponItemId;
    public ushort WeaponGlowSprite, WeaponGlowAnim, ArmorGlowSprite, ArmorGlowAnim;
    public ushort MountId, TitleId;

    /// <summary>The picture of a monster or an escorted person and its clock; players have an avatar.</summary>
    public SpriteRenderer? Figure;
    public SheetPlayer? Sheet;
    public PlayerAvatar? Avatar;

    public ushort PetSprite;
    public string PetName = "";
    public byte PetQuality;
    public PetFollower? Pet;

    public bool IsAlive => Hp > 0;

    /// <summary>What to call a player's class; empty for others.</summary>
    public string ClassName => Kind != EntityKind.Player ? ""
        : RoleName.Length > 0 ? RoleName
        : IdCatalog.IsLoaded && IdCatalog.Current.BaseClasses.TryById(BaseClass, out var entry) ? entry.DisplayName
        : "";

    /// <summary>What the body is seen doing.</summary>
    public CharacterState ShownState
    {
        get
        {
            var now = Clock.Now;
            if (now < ActionUntil && IsAlive) return Action;
            var runs = StateId == CharacterState.Run && now - LastMovedAt <= StandsAfter;
            return now < CastUntil && !runs && IsAlive ? CharacterState.Skill
                : StateId == CharacterState.Run && !runs ? CharacterState.Idle
                : StateId;
        }
    }
}
