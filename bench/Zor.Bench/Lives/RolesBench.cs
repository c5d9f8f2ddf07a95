/*
 * Runs Life.Spar twice for each role in the content, against one boss and against a crowd, and
 * prints one row a role. The content is loaded once from a temporary folder and shared by the
 * runs. Each run gets a database, world and character of its own, so gear and skills from one run
 * never reach the next.
 */
using Zor.Content;
using Zor.Realm;

namespace Zor.Bench;

/// <summary>How hard each profession hits one boss and five of them, at one level and in equal gear.</summary>
static class RolesBench
{
    const int Crowd = 5;

    /// <param name="args">The level, and how many nodes of each meridian are open.</param>
    public static void Run(string[] args)
    {
        var folder = Directory.CreateTempSubdirectory("zor-roles").FullName;
        SampleConfig.WriteTo(Path.Combine(folder, "config"));
        var (level, nodes) = (args.Length > 0 ? int.Parse(args[0]) : 30, args.Length > 1 ? int.Parse(args[1]) : 20);
        var options = new RealmOptions { ContentFolder = folder, DataFolder = folder };
        var content = new RealmContent(options);
        Console.WriteLine($"level {level}, {nodes} nodes    damage/s  of {Crowd}   mana/s");
        foreach (var role in content.Roles.AllRoles)
        {
            // The mana column is taken from the crowd run; the mana of the run against one boss is
            // not shown.
            var (alone, many) = (Spar(1), Spar(Crowd));
            Console.WriteLine($"{role.Key,-12} {content.Roles.BaseClasses.KeyOf(role.BaseClass),-12} {alone.Damage,8:0} {many.Damage,6:0} {many.Mana,8:0.0}");

            (double Damage, double Mana) Spar(int foes)
            {
                // The folder name joins role and number of foes, which keeps the two runs of a
                // role from sharing one database.
                var data = Directory.CreateDirectory(Path.Combine(folder, $"{role.Key}{foes}")).FullName;
                using var database = new RealmDatabase(data);
                var world = new GameWorld(options, content, new Stores(database, new AccountStore(database), options.Log));
                var character = new CharacterData
                {
                    Id = 1,
                    Name = "Lữ Khách",
                    Faction = content.Roles.Factions.KeyOf(role.Faction),
                    BaseClass = content.Roles.BaseClasses.KeyOf(role.BaseClass),
                };
                world.PrepareNewCharacter(character);
                return new Life(world, world.Enter(character, 22)).Spar(role, level, nodes, foes);
            }
        }

        Directory.Delete(folder, recursive: true);
    }
}
