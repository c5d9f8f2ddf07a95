using Zor.Content;
using Zor.Realm;

namespace Zor.Bench;

/// <summary>
/// Lets one character of each class and faction grow up and prints what every level took. A level that takes much longer
/// than its neighbours, kills, or leaves the purse empty is a hole in the sample world.
/// </summary>
static class LivesBench
{
    const double MostHours = 60;

    /// <param name="args">The level to reach, and a class or faction to look at alone.</param>
    public static void Run(string[] args)
    {
        var folder = Directory.CreateTempSubdirectory("zor-lives").FullName;
        SampleConfig.WriteTo(Path.Combine(folder, "config"));
        var wanted = args.FirstOrDefault(arg => !int.TryParse(arg, out _));
        var toLevel = args.Select(arg => int.TryParse(arg, out var level) ? level : 0).Append(0).Max();
        var lives = from faction in new[] { "Long", "Ma" }
                    from baseClass in new[] { "Martial", "FanMage", "Assassin", "Priest" }
                    where wanted == null || wanted == faction || wanted == baseClass
                    select (Faction: faction, BaseClass: baseClass);
        var told = new object();
        Parallel.ForEach(lives, new ParallelOptions { MaxDegreeOfParallelism = 4 }, each =>
        {
            var options = new RealmOptions { ContentFolder = folder, DataFolder = Path.Combine(folder, each.Faction + each.BaseClass) };
            Directory.CreateDirectory(options.DataFolder);
            var content = new RealmContent(options);
            using var database = new RealmDatabase(options.DataFolder);
            var world = new GameWorld(options, content, new Stores(database, new AccountStore(database), options.Log));
            var character = new CharacterData { Id = 1, Name = "Lữ Khách", Faction = each.Faction, BaseClass = each.BaseClass };
            world.PrepareNewCharacter(character);
            var life = new Life(world, world.Enter(character, 22));
            life.Live(toLevel > 0 ? toLevel : content.Stats.Formula.LevelCap, MostHours);
            lock (told) Print(each.Faction, each.BaseClass, life);
        });
        Directory.Delete(folder, recursive: true);
    }

    static void Print(string faction, string baseClass, Life life)
    {
        Console.WriteLine($"\n{faction} {baseClass}: {life.Chapters.Sum(chapter => chapter.Seconds) / 3600:0.0} hours, {life.Chapters.Sum(chapter => chapter.Deaths)} deaths");
        Console.WriteLine("level  minutes deaths quests kills potions   earned     gold  hunted");
        foreach (var each in life.Chapters)
            Console.WriteLine(
                $"{each.Level,5} {each.Seconds / 60,8:0.0} {each.Deaths,6} {each.Quests,6} {each.Kills,5} {each.Potions,7} {each.Earned,8} {each.Gold,8} {each.Note}");
    }
}
