namespace Zor.Realm;

/// <summary>While the disk takes nothing, those in the world read so before they play on for nothing, and when it works again.</summary>
sealed class SavingFeature(GameWorld world) : Feature(world)
{
    const double SecondsBetweenWarnings = 60;

    bool _fails;
    double _warnAt;

    public override void Register(Handlers on)
    {
    }

    public override void Enter(Player player)
    {
        if (_fails) ChatFeature.Tell(player, Warning);
    }

    public override void Tick(double now)
    {
        var fails = World.SaveProblem.Length > 0;
        if (fails ? now < _warnAt : !_fails) return;
        (_fails, _warnAt) = (fails, fails ? now + SecondsBetweenWarnings : 0);
        foreach (var player in World.Players) ChatFeature.Tell(player, fails ? Warning : "Đã lưu lại được, không mất gì cả.");
    }

    string Warning =>
        $"Không lưu được vào {World.Options.DataFolder}: thoát game lúc này là mất những gì vừa chơi. Hãy xem ổ đĩa còn chỗ trống không. ({World.SaveProblem})";
}
