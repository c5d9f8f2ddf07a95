namespace Zor.Client;

/// <summary>The client's record of an entity that the server has put into view.</summary>
public sealed class EntityView
{
    public int EntityId;
    public EntityKind Kind;
    public string Name = "";
    public RoleId Role;
    public FactionId Faction;
    public BaseClassId BaseClass;
    public int Level;
    public int Hp, MaxHp;
    public SceneObject? Body;

    /// <summary>(x, 0, y) of the last server position.</summary>
    public Vector3 ServerPosition;
    public Direction8 Direction;
    public byte StateId;
    public PlayerAvatar? Avatar;

    public bool IsAlive => Hp > 0;
}
