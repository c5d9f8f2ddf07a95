/*
 * Builds a GoodsUse from the "use" object of one goods and refuses fields that contradict its
 * kind. Read is the entry: it finds the kind, creates the object with its plain amounts, and
 * passes it through steps that each check and fill one group of fields. The order matters, since
 * later steps rely on the kind and on amounts that are already set. Faults are thrown at once, so
 * a half-filled object never reaches the caller.
 */
namespace Zor.Shared;

/// <summary>Reads the "use" object of a goods with the rules that bind its fields to its kind.</summary>
static class GoodsUseReader
{
    const string File = GoodsCatalog.FileName;

    /// <summary>
    /// Serves only to refuse these fields on other kinds; a new field that ReadMount reads for
    /// mounts alone belongs here too.
    /// </summary>
    static readonly string[] MountFields = ["mount", "mountName", "fragments", "wings", "speed", "lines"];
    static readonly string[] TitleFields = ["title", "titleName", "stats"];

    public static GoodsUse Read(JsonValue value, string key)
    {
        // Made before the type check because the fault needs the row to say where it happened.
        var row = new Row(File, value, "goods", key);
        if (value.Kind != JsonKind.Object) throw row.Fault($"\"use\" của \"{key}\" phải là một object");

        var kind = ReadKind(row);
        var use = ReadAmounts(row, kind);
        CheckAmounts(row, use);
        ReadTarget(row, use);
        ReadChest(row, use);
        // An expPercent of 0 is normal for the other kinds, so only Exp demands more.
        if (kind == GoodsUseKind.Exp && use.ExpPercent == 0)
            throw row.Fault($"đan \"{key}\" không cộng kinh nghiệm (expPercent = 0)");
        ReadLists(row, use);
        ReadMount(row, use);
        ReadTitle(row, use);
        use.ExpireDays = row.OptionalInt("expireDays", 0, 3650);
        // Once present, the field must be a real boolean; when it is absent, ByLevel stays false.
        if (kind == GoodsUseKind.Choice && row.Has("byLevel")) use.ByLevel = Flag(row, "byLevel");
        return use;
    }

    /// <summary>A member that must be there and be true or false.</summary>
    public static bool Flag(Row row, string field)
    {
        var value = row.Required(field);
        return value.Kind == JsonKind.Bool
            ? value.AsBool
            : throw row.Fault($"\"{field}\" của \"{row.Owner}\" phải là true hoặc false", field);
    }

    static GoodsUseKind ReadKind(Row row)
    {
        var text = row.Text("kind");
        // GetNames sorts by value, and the slice drops None. Since the values run on from 0
        // without a gap, index + 1 is the enum value: "Heal" is at 0 and gives 1, "Title" is at 11
        // and gives 12. A gap in the enum would break this.
        var names = Enum.GetNames<GoodsUseKind>()[1..];
        var index = Array.IndexOf(names, text);
        return index >= 0
            ? (GoodsUseKind)(index + 1)
            : throw row.Fault(
                $"\"use.kind\" của \"{row.Owner}\" phải là {string.Join(" / ", names)}, không phải \"{text}\"", "kind");
    }

    /// <summary>
    /// Reads the amounts for all kinds, so ranges are checked even where a kind has no use for the
    /// field. Minutes are dropped unless the kind is ExpBoost.
    /// </summary>
    static GoodsUse ReadAmounts(Row row, GoodsUseKind kind) => new()
    {
        Kind = kind,
        NeedLevel = row.OptionalInt("needLevel", 1, 200, absent: 1),
        Hp = row.OptionalInt("hp", 0, 10_000_000),
        Mp = row.OptionalInt("mp", 0, 10_000_000),
        GemsMin = row.OptionalInt("gemsMin", 0, 1_000_000),
        GemsMax = row.OptionalInt("gemsMax", 0, 1_000_000),
        ExpPercent = row.OptionalInt("expPercent", 0, 100),
        ExpLevel = row.OptionalInt("expLevel", 1, 200, absent: 1),
        ExpBoostMinutes = row.OptionalInt("minutes", 0, 10_080) is var minutes && kind == GoodsUseKind.ExpBoost ? minutes : 0,
        CooldownGroup = row.Element.Member("cooldownGroup")?.AsString ?? "",
        CooldownSeconds = row.OptionalNumber("cooldown", 0, 86_400),
    };

    static void CheckAmounts(Row row, GoodsUse use)
    {
        if (use.Kind == GoodsUseKind.Heal && use.Hp == 0 && use.Mp == 0)
            throw row.Fault($"bình \"{row.Owner}\" không hồi gì cả (hp = mp = 0)");
        // Equal bounds are allowed: 5 and 5 is a fixed amount, and 0 and 0 marks the gemless chest
        // that ReadChest looks for.
        if (use.Kind == GoodsUseKind.Chest && use.GemsMax < use.GemsMin)
            throw row.Fault($"rương \"{row.Owner}\" có gemsMax < gemsMin");
        if (use is { Kind: GoodsUseKind.ExpBoost, ExpBoostMinutes: 0 })
            throw row.Fault($"bình kinh nghiệm \"{row.Owner}\" thiếu \"minutes\"");
    }

    static void ReadTarget(Row row, GoodsUse use)
    {
        var target = row.Element.Member("target")?.AsString;
        // Without a target BoostsDamage stays false, which is the same as writing "Experience".
        if (target is null) return;
        if (use.Kind != GoodsUseKind.ExpBoost || target is not ("Damage" or "Experience"))
            throw row.Fault(
                $"\"target\" của \"{row.Owner}\" chỉ dùng cho bình nhân (kind ExpBoost) và phải là Experience hoặc Damage", "target");
        use.BoostsDamage = target == "Damage";
    }

    /// <summary>A chest that gives no gems may do one of three other things.</summary>
    static void ReadChest(Row row, GoodsUse use)
    {
        // Skill reset, pet action and pet experience all need this, and they exclude each other;
        // the checks below run in that order and look at what the earlier ones set.
        var gemless = use.Kind == GoodsUseKind.Chest && use.GemsMin == 0 && use.GemsMax == 0;
        // An explicit false is accepted on any kind; only true needs a gemless chest.
        if (row.OptionalFlag("resetSkills"))
            use.ResetsSkills = gemless
                ? true
                : throw row.Fault(
                    $"\"resetSkills\" của \"{row.Owner}\" chỉ đi với kind Chest không ra ngọc (gemsMin = gemsMax = 0)", "resetSkills");
        if (row.Element.Member("pet") is { } pet)
            use.Pet = gemless && !use.ResetsSkills
                ? GoodsPetUse.Read(File, pet, row.Owner)
                : throw row.Fault(
                    $"\"pet\" của \"{row.Owner}\" chỉ đi với kind Chest không ra ngọc (gemsMin = gemsMax = 0)", "pet");
        var petExp = row.OptionalInt("petExp", 0, 1_000_000);
        // 0 counts as absent. The test for a null Pet works only because "pet" was read above.
        if (petExp > 0)
            use.Pet = gemless && !use.ResetsSkills && use.Pet is null
                ? GoodsPetUse.OfExp(petExp)
                : throw row.Fault(
                    $"\"petExp\" của \"{row.Owner}\" chỉ đi với kind Chest không ra ngọc, không kèm \"pet\"");
    }

    static void ReadLists(Row row, GoodsUse use)
    {
        // The list is read for its own kind and refused on any other, so a misplaced list is
        // reported instead of being ignored. The loot below follows the same rule.
        if (use.Kind == GoodsUseKind.Choice) use.Choices = ReadChoices(row);
        else if (row.Has("choices"))
            throw row.Fault($"\"choices\" của \"{row.Owner}\" chỉ dùng cho rương tự chọn (kind Choice)", "choices");

        if (use.Kind == GoodsUseKind.LootBox)
            use.Loot = [.. row.Array("loot").Select(element => ReadLootRow(row.Inside(element)))];
        else if (row.Has("loot"))
            throw row.Fault($"\"loot\" của \"{row.Owner}\" chỉ dùng cho hộp quà quay thưởng (kind LootBox)", "loot");
    }

    static List<GoodsChoice> ReadChoices(Row use)
    {
        var choices = new List<GoodsChoice>();
        foreach (var element in use.Array("choices")) choices.Add(ReadChoice(use.Inside(element)));
        // Counted after the options are read, so a fault inside an option is reported before an
        // excess of options.
        return choices.Count <= ItemUseRules.MaxChoices
            ? choices
            : throw use.Fault($"rương \"{use.Owner}\" phải có 1–{ItemUseRules.MaxChoices} lựa chọn", "choices");
    }

    static GoodsChoice ReadChoice(Row row)
    {
        if (row.Element.Kind != JsonKind.Object)
            throw row.Fault($"lựa chọn của rương \"{row.Owner}\" phải là một object");
        // The name may be missing; the key of each item below may not.
        var name = row.Element.Member("name")?.AsString ?? "";
        var items = new List<GoodsChoiceItem>();
        foreach (var element in row.Array("items"))
        {
            var item = row.Inside(element);
            if (element.Kind != JsonKind.Object)
                throw item.Fault($"món trong rương \"{row.Owner}\" phải là một object");
            var key = item.Text("key");
            // Compares with the owner, which is the key of the goods that holds this "use".
            if (key == row.Owner) throw item.Fault($"rương \"{row.Owner}\" chứa chính nó");
            items.Add(new(key, item.Int("count", 1, 9999), ReadHoles(item)));
        }

        if (items.Count > ItemUseRules.MaxChoiceItems)
            throw row.Fault($"mỗi lựa chọn của rương \"{row.Owner}\" phải có 1–{ItemUseRules.MaxChoiceItems} món");
        // With a minimum of 0 the option is open to every level from 0 up in ChoiceForLevel.
        return new(name, items, row.OptionalInt("minLevel", 0, 1000));
    }

    /// <summary>One digit for each hole: 0 empty, 1 chipped, 2 normal, 3 sparkling.</summary>
    static sbyte[] ReadHoles(Row item)
    {
        var value = item.Element.Member("holes");
        // Without the field the piece has an empty array, which GoodsChoiceCheck accepts for goods
        // as well.
        if (value is null) return [];
        if (value.Kind != JsonKind.String || value.AsString.Length is 0 or > ItemUseRules.MaxPresetHoles)
            throw item.Fault(
                $"\"holes\" trong rương \"{item.Owner}\" phải là chuỗi 1–{ItemUseRules.MaxPresetHoles} chữ số 0–3", value);
        // The digits equal the GemLevel values: "013" gives Empty, Chipped, Flash. NotDrilled is
        // -1 and cannot be written.
        return [.. value.AsString.Select(digit => digit is >= '0' and <= '3'
            ? (sbyte)(digit - '0')
            : throw item.Fault(
                $"\"holes\" trong rương \"{item.Owner}\" chỉ nhận chữ số 0–3 (0 rỗng, 1 nứt, 2 thành, 3 lấp lánh)", value))];
    }

    static GoodsLootRow ReadLootRow(Row row)
    {
        if (row.Element.Kind != JsonKind.Object)
            throw row.Fault($"dòng thưởng của hộp \"{row.Owner}\" phải là một object");
        var weight = row.Int("weight", 1, 1_000_000);
        // The minimum of 1 applies to a written value, so a 0 in gold, gems or potions means that
        // the field is absent.
        var gold = row.OptionalInt("gold", 1, 1_000_000_000);
        var gems = row.OptionalInt("gems", 1, 1_000_000);
        var potions = row.OptionalInt("potions", 1, 9999);
        List<GoodsChoiceItem> items = row.Has("items") ? [.. row.Array("items").Select(ReadItem)] : [];
        if (items.Count > ItemUseRules.MaxChoiceItems)
            throw row.Fault($"mỗi dòng thưởng của hộp \"{row.Owner}\" tối đa {ItemUseRules.MaxChoiceItems} món");
        // A row may give currency without items or items without currency, but a draw must give
        // something.
        if (items.Count == 0 && gold == 0 && gems == 0 && potions == 0)
            throw row.Fault($"hộp \"{row.Owner}\" có một dòng thưởng rỗng");
        return new(weight, items, gold, gems, potions);

        GoodsChoiceItem ReadItem(JsonValue element)
        {
            var item = row.Inside(element);
            if (element.Kind != JsonKind.Object) throw item.Fault($"món trong hộp \"{row.Owner}\" phải là một object");
            // Read without Text so that a missing, non-text or empty key and the box's own key end
            // in the same message.
            var key = element.Member("key") is { Kind: JsonKind.String } text ? text.AsString : "";
            if (key.Length == 0 || key == row.Owner)
                throw item.Fault($"hộp \"{row.Owner}\" có món thiếu key hoặc chứa chính nó");
            // Loot items take no preset holes, so the array is empty.
            return new(key, item.Int("count", 1, 9999), []);
        }
    }

    static void ReadMount(Row row, GoodsUse use)
    {
        if (use.Kind != GoodsUseKind.Mount)
        {
            // Any one of the fields is enough to refuse a use that is not a mount.
            if (MountFields.Any(row.Has))
                throw row.Fault(
                    $"\"mount\" / \"mountName\" / \"fragments\" / \"wings\" / \"speed\" / \"lines\" của \"{row.Owner}\" chỉ dùng cho thẻ toạ kỵ (kind Mount)");
            return;
        }

        // Flag requires the member to be there, so Has must come first; a missing "wings" means
        // false.
        use.MountWings = row.Has("wings") && Flag(row, "wings");
        // A written speed lies between 1 and 3, which leaves 0 free to mean that the card names
        // none.
        use.MountSpeed = row.OptionalNumber("speed", 1, 3);
        use.MountSprite = (ushort)row.Int("mount", 1, ushort.MaxValue);
        use.MountName = row.Text("mountName");
        use.MountDays = row.Int("days", 0, 3650);
        if (string.IsNullOrWhiteSpace(use.MountName))
            throw row.Fault($"thẻ toạ kỵ \"{row.Owner}\" có \"mountName\" rỗng", "mountName");
        use.MountFragments = row.OptionalInt("fragments", 1, 100_000);
        // Assembling gives a permanent mount, so a card for 30 days may not name a fragment count.
        if (use.MountFragments > 0 && use.MountDays != 0)
            throw row.Fault(
                $"\"fragments\" của \"{row.Owner}\" chỉ ghi trên thẻ vĩnh viễn (days = 0) — ghép bằng mảnh ra con vĩnh viễn", "fragments");
        // 0 when absent; GoodsCatalog then derives the count from the card's quality.
        use.MountLines = row.OptionalInt("lines", 1, MountRefine.MaxCardLines);
    }

    static void ReadTitle(Row row, GoodsUse use)
    {
        // The title fields stand directly in the "use" object, so the whole element is handed on.
        if (use.Kind == GoodsUseKind.Title) use.Title = GoodsTitleUse.Read(File, row.Element, row.Owner);
        else if (TitleFields.Any(row.Has))
            throw row.Fault(
                $"\"title\" / \"titleName\" / \"stats\" của \"{row.Owner}\" chỉ dùng cho thẻ danh hiệu (kind Title)");
    }
}
