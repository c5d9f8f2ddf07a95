using Zor.Shared;

namespace Zor.Realm;

/// <summary>
/// The fallen come back in their time. For a leader that can be half an hour, too long for a hero whose quest wants him: he is back
/// soon once such a hero has come to his place.
/// </summary>
sealed partial class MonsterFeature
{
    const double SoonSeconds = 30, AgainSeconds = 300;

    /// <summary>Who is that near to the middle of a leader's place has come for him.</summary>
    const float WaitingDistance = 15;

    readonly List<Absence> _absences = [];

    /// <summary>When it is next looked whether somebody waits.</summary>
    double _looksAt;

    /// <summary>
    /// From when on a leader hurries for a hero again, who may have fallen shortly before the victory. One who never does his quest
    /// could otherwise keep calling him back for others to plunder.
    /// </summary>
    readonly Dictionary<(long Hero, string Monster), double> _hurriesAgain = [];

    /// <param name="told">Heroes who have heard how long they wait, or need not.</param>
    sealed class Absence(Zone zone, SpawnPoint home, double backAt, HashSet<long> told)
    {
        public Zone Zone => zone;
        public SpawnPoint Home => home;
        public double BackAt { get; set; } = backAt;
        public HashSet<long> Told => told;
    }

    public override void Killed(Entity victim, Entity? killer)
    {
        if (victim is not Monster { Home: { Count: not SpawnPoint.Once } home } monster) return;
        // In a dungeon nobody comes back, or once, for the sake of one who still lives.
        if (home.Map.Instanced)
        {
            if (!monster.Zone.Holds(home.Map.RespawnWhileAlive)) return;
            home = home with { Count = SpawnPoint.Once };
        }

        var absence = new Absence(monster.Zone, home, World.Now + monster.Kind.RespawnSeconds, []);
        _absences.Add(absence);
        foreach (var hunter in monster.Hunter is { } first ? World.Party.MembersNear(first, monster) : [])
        {
            if (!World.Quests.Wants(hunter, monster.Kind)) continue;
            // What his quest wants lies before him now.
            absence.Told.Add(hunter.Data.Id);
            _hurriesAgain[(hunter.Data.Id, monster.Kind.Key)] = World.Now + AgainSeconds;
        }
    }

    /// <summary>He has taken a quest, perhaps one that he had done before.</summary>
    public void Expect(Player hero) => _absences.ForEach(absence => absence.Told.Remove(hero.Data.Id));

    void BringBack(double now)
    {
        var looks = now >= _looksAt;
        if (looks) _looksAt = now + 1;
        for (var i = _absences.Count - 1; i >= 0; i--)
        {
            var absence = _absences[i];
            if (now < absence.BackAt)
            {
                if (looks && absence.Home.Monster.RespawnSeconds > SoonSeconds) Hurry(absence, now);
                continue;
            }

            _absences.RemoveAt(i);
            var map = absence.Home.Map;
            if (!map.Instanced || absence.Zone.Holds(map.RespawnWhileAlive)) Spawn(absence.Zone, absence.Home);
        }
    }

    /// <summary>Tells the heroes who have come for the fallen how long they have to wait.</summary>
    void Hurry(Absence absence, double now)
    {
        var (home, kind) = (absence.Home, absence.Home.Monster);
        foreach (var player in absence.Zone.Players)
        {
            if (player.DistanceTo(home.X, home.Y) > WaitingDistance || !World.Quests.Wants(player, kind)) continue;
            var (hero, again) = (player.Data.Id, _hurriesAgain.GetValueOrDefault((player.Data.Id, kind.Key)));
            if (absence.BackAt > now + SoonSeconds && now >= again)
            {
                absence.BackAt = now + SoonSeconds;
                _hurriesAgain[(hero, kind.Key)] = again = now + AgainSeconds;
                absence.Told.Clear();
            }

            if (!absence.Told.Add(hero)) continue;
            var wait = Math.Min(absence.BackAt, again + SoonSeconds) - now;
            ChatFeature.Tell(player, wait > SoonSeconds
                ? $"Chừng {Math.Ceiling(wait / 60)} phút nữa {kind.DisplayName} mới trở lại."
                : $"Chừng nửa phút nữa {kind.DisplayName} sẽ trở lại.");
        }
    }
}
