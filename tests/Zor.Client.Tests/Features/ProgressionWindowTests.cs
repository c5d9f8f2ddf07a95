/*
 * Checks the windows of mounts, titles, pets, the chaos void and books by clicking at content
 * coordinates and reading the request each window then offers. A test shows and toggles a panel,
 * binds server state to it, runs a frame and clicks; TakeRequest then tells what would be sent.
 * Further Bind or Apply calls play the server's later answers, often arriving between two clicks.
 * Click turns content coordinates into screen ones from the window's size, so a wrong size makes
 * the clicks miss. The last test binds the five panels repeatedly and demands that nothing is
 * allocated.
 */
using System.Numerics;
using Zor.Content;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

/// <summary>The windows of mounts, titles, pets, the chaos void and the heavenly books.</summary>
public sealed class ProgressionWindowTests : ServiceTest
{
    const ushort Horse = 201, Tiger = 202;

    static readonly MountTrait Line = new(1, 2, 40);

    readonly MountPanel _mounts = new();
    readonly TitlePanel _titles = new();
    readonly PetPanel _pets = new();
    readonly ChaosPanel _chaos = new();
    readonly BookPanel _books = new();
    /// <summary>
    /// Extra height of the mount window in pixels. Open sets it, so ClickMounts is only right after
    /// Open; it shifts just the places below y = 248, while those above stay put.
    /// </summary>
    float _moreRows;

    public ProgressionWindowTests() => PetCatalog.Load(SampleConfig.Read("pets.json"));

    /// <summary>
    /// The picture defaults to Horse whatever the key, so Mount(900) is a mount with a foreign key
    /// and the horse's image. An end time of 0 means the mount does not run out.
    /// </summary>
    static OwnedMount Mount(ushort key, ushort image = Horse, double endsAt = 0, int opened = 1, int locks = 0) =>
        new(key, image, endsAt, opened, locks, 3, [Line, Line, Line, default, default, default, default, default]);

    /// <summary>Clicks a place of a window's content, whose size tells where the window stands.</summary>
    void Click(float width, float height, float x, float y, bool quick = false)
    {
        (x, y) = ((Screen.Width - width) / 2 + x, (Screen.Height - height - 41) / 2 + UiWindow.ContentTop + y);
        // The window stands centred, so x is half the spare width plus the content's x, and y also
        // skips the title area.
        if (quick) Script.QuickClick(x, y);
        else Script.Click(x, y);
    }

    /// <summary>The buttons at the foot stand the lower, the more mounts the game has.</summary>
    void ClickMounts(float x, float y) => Click(710, 370 + _moreRows, x, y > 248 ? y + _moreRows : y);

    void Open(OwnedMount[] mounts, ushort active, int fragments = 0)
    {
        // Cards stand six to a row, and a row is 68 high. A key both in the catalog and owned
        // counts once. Six distinct mounts give (6 - 1) / 6 = 0 further rows, seven give 1 and so
        // 68.
        _moreRows = 68 * ((GoodsCatalog.Current.MountSprites.Union(mounts.Select(mount => mount.Key)).Count() - 1) / 6);
        Show(_mounts);
        _mounts.Toggle();
        _mounts.Bind(mounts, active, 0, null, fragments);
        Script.Frame();
    }

    /// <summary>
    /// The first press yields no request and only the second does. The request carries Horse, the
    /// image, and not 900, the key of the owned mount.
    /// </summary>
    [Fact]
    public void Forging_takes_a_second_press_and_names_the_mount_by_its_picture()
    {
        Open([Mount(900)], 900, fragments: 50);
        // A mount that no card gives begins a second row.
        Click(710, 438, 286, 399);
        Assert.False(_mounts.TakeRequest(out _));
        Click(710, 438, 286, 399);
        Assert.True(_mounts.TakeRequest(out var asked));
        Assert.Equal(new MountPanel.Asked(MountAction.Forge, Horse, 0), asked);
    }

    [Fact]
    public void One_open_line_stays_free_and_the_locks_go_with_the_refining()
    {
        // With two lines open, locking the first sends mask 1. Locking the second too would leave
        // nothing to refine, so that click gives no request. The refine request repeats the mask,
        // added to the flag for paying with gems.
        Open([Mount(Horse, opened: 2)], Horse);
        ClickMounts(428, 60);
        Assert.True(_mounts.TakeRequest(out var asked));
        Assert.Equal(new MountPanel.Asked(MountAction.SetLocks, Horse, 1), asked);
        ClickMounts(428, 86);
        Assert.False(_mounts.TakeRequest(out _));
        ClickMounts(630, 147);
        Assert.True(_mounts.TakeRequest(out asked));
        Assert.Equal(new MountPanel.Asked(MountAction.Refine, Horse, 1 + MountIntentPacket.PayWithGems), asked);
    }

    [Fact]
    public void A_late_answer_to_the_first_lock_does_not_open_the_second()
    {
        Open([Mount(Horse, opened: 3)], Horse);
        ClickMounts(428, 60);
        ClickMounts(428, 86);
        // This answer knows only of the first lock, though both were clicked. The window must keep
        // its own newer state, so refining sends 1 + 2 = 3 and not the 1 just bound.
        _mounts.Bind([Mount(Horse, opened: 3, locks: 1)], Horse, 0, null, 0);
        Script.Frame();
        ClickMounts(630, 147);
        Assert.True(_mounts.TakeRequest(out var asked));
        Assert.Equal(new MountPanel.Asked(MountAction.Refine, Horse, 3 + MountIntentPacket.PayWithGems), asked);
    }

    [Fact]
    public void A_mount_that_has_run_out_can_not_be_ridden()
    {
        // The end time is tiny but not zero, since zero would make the horse permanent. It is the
        // active mount, yet what gets ridden is the tiger.
        Open([Mount(Horse, endsAt: 1e-9), Mount(Tiger, Tiger)], Horse);
        // The tiger is chosen in its place.
        ClickMounts(134, 331);
        Assert.True(_mounts.TakeRequest(out var asked));
        Assert.Equal(new MountPanel.Asked(MountAction.Ride, Tiger, 0), asked);
    }

    /// <summary>
    /// At most two units are shown and the smaller rest is dropped: 2879 minutes are 1 day, 23
    /// hours and 59 minutes, and the minutes go. A unit that comes to zero is left out, as with
    /// 2880, which is exactly two days.
    /// </summary>
    [Theory]
    [InlineData(0, "Vĩnh viễn")]
    [InlineData(1, "Còn 1 phút")]
    [InlineData(61, "Còn 1 giờ 1 phút")]
    [InlineData(2879, "Còn 1 ngày 23 giờ")]
    [InlineData(2880, "Còn 2 ngày")]
    public void The_time_left_in_words(int minutes, string text) => Assert.Equal(text, Expiry.Text(minutes));

    /// <summary>A title that offers four bonuses.</summary>
    void OpenTitle(params byte[] picks)
    {
        Show(_titles);
        _titles.Toggle();
        _titles.Bind([new(2, 0, picks)], 0);
        Script.Frame();
    }

    /// <summary>
    /// Works out to 70 for the top of the bonus rows and 258 for the window's height. Rows are 24
    /// high, so option 3 is clicked at y = 70 + 72 + 11 = 153 and the save button at 70 + 96 + 23 =
    /// 189.
    /// </summary>
    const float TitleStats = 26 + 24 + 20, TitleHeight = 4 * 24 + 120 + 42;

    void Toggle(int option) => Click(510, TitleHeight, 240, TitleStats + 24 * option + 11);
    void Save() => Click(510, TitleHeight, 300, TitleStats + 4 * 24 + 23);

    /// <summary>
    /// With three already chosen, a fourth is refused, so the first save has nothing to send.
    /// Taking bonus 0 out and putting it back also counts as no change. Only after 0 is really
    /// exchanged for 3 does saving give a request, with the picks in ascending order.
    /// </summary>
    [Fact]
    public void Three_bonuses_of_a_title_are_chosen_and_only_a_change_can_be_saved()
    {
        OpenTitle(0, 1, 2);
        Toggle(3);
        Save();
        Toggle(0);
        Toggle(0);
        Save();
        Assert.False(_titles.TakeRequest(out _));
        Toggle(0);
        Toggle(3);
        Save();
        Assert.True(_titles.TakeRequest(out var asked));
        Assert.Equal([1, 2, 3], asked.Picks);
    }

    /// <summary>
    /// Both rows leave only bonus 0 chosen: repeated picks count once, and 200 and 255 lie beyond
    /// the four bonuses. That leaves room for 1 and 3, and a bad pick must not take up one of the
    /// three places.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(0, 200, 255)]
    public void Bonuses_can_be_chosen_whatever_the_server_told(params int[] told)
    {
        OpenTitle([.. told.Select(pick => (byte)pick)]);
        Toggle(1);
        Toggle(3);
        Save();
        Assert.True(_titles.TakeRequest(out var asked));
        Assert.Equal([0, 1, 3], asked.Picks);
    }

    /// <summary>The pills are worth 30, 60 and 120 minutes.</summary>
    [Theory]
    [InlineData(100, 1)]
    [InlineData(20, 0)]
    [InlineData(500, 2)]
    public void A_pet_gets_the_largest_pill_of_which_nothing_is_lost(int minutesLeft, int slot)
    {
        // With 100 minutes left the 120 pill would waste 20, so the 60 one at slot 1 is taken.
        // With 20 left every pill is too large and the smallest is used. With 500 left the first
        // of the two equal 120 pills wins.
        SlotView[] bag = [Goods("LinhDanDiThuSo", 1), Goods("LinhDanDiThuTrung", 1), Goods("LinhDanDiThuCao", 1), Goods("LinhDanDiThuCao", 1)];
        Assert.Equal(slot, ZorClient.BestExpPill(bag, minutesLeft));
    }

    [Fact]
    public void The_window_turns_to_another_pet_when_one_is_gone()
    {
        // The selection first falls on the carried pet, the egg. When the egg is gone it moves to
        // the fox, which is now carried, and not to the tiger that comes first in the list. After
        // ShowSpecies, losing the fox selects no pet, and the id is 0.
        var (egg, tiger, fox) = (new PetRecord { Id = 1, Carried = true }, Adult(2), Adult(3));
        Show(_pets);
        _pets.Toggle();
        BindPets(egg, tiger, fox);
        Assert.Equal(1u, _pets.SelectedId);
        fox.Carried = true;
        BindPets(tiger, fox);
        Assert.Equal(3u, _pets.SelectedId);
        _pets.ShowSpecies(1);
        BindPets(tiger);
        Assert.Equal(0u, _pets.SelectedId);
    }

    static PetRecord Adult(uint id) => new() { Id = id, Species = 1, Stage = PetStage.Adult, Level = 5, Feeding = 90, Skills = { 1 } };

    void BindPets(params PetRecord[] pets) => _pets.Bind([.. pets], [], default, 30);

    [Fact]
    public void A_find_goes_to_as_many_friends_as_may_have_it()
    {
        // InviteMax is 3, so the fourth click, on Dũng, is refused. When An leaves the list the
        // choices must follow the names and not the rows: Dũng now stands in row 2 and fills the
        // free place.
        FriendView[] friends = [Friend("An"), Friend("Bình"), Friend("Chi"), Friend("Dũng")];
        Show(_chaos);
        _chaos.Toggle();
        _chaos.Bind(Found, friends);
        Script.Frame();
        for (var i = 0; i < friends.Length; i++) Click(460, 430, 24, 287 + 24 * i);
        // One of them ends the friendship, which makes room for another.
        _chaos.Bind(Found, friends[1..]);
        Click(460, 430, 24, 287 + 24 * 2);
        Click(460, 430, 378, 403);
        Assert.True(_chaos.TakeRequest(out var asked));
        Assert.Equal(ChaosAction.Invite, asked.Action);
        Assert.Equal(["Bình", "Chi", "Dũng"], asked.Names);
    }

    [Fact]
    public void Without_turns_only_buying_is_possible()
    {
        // The clicks at x = 80 and 230 give no request once no turns are left; the one at 378 in
        // the same row still buys.
        Show(_chaos);
        _chaos.Toggle();
        _chaos.Bind(Found with { TurnsLeft = 0 }, []);
        Script.Frame();
        Click(460, 430, 80, 93);
        Click(460, 430, 230, 93);
        Assert.False(_chaos.TakeRequest(out _));
        Click(460, 430, 378, 93);
        Assert.True(_chaos.TakeRequest(out var asked));
        Assert.Equal(ChaosAction.Buy, asked.Action);
    }

    /// <summary>
    /// Builds a new packet with new arrays at each read, so a test may alter its copy without
    /// touching another's. A measured block must therefore read it beforehand.
    /// </summary>
    static ChaosStatePacket Found => new()
    {
        TurnsLeft = 3,
        TurnsTotal = 5,
        MaxBought = 20,
        NextBuyPrice = 40,
        GemCost = 20,
        CanInvite = true,
        InviteMax = 3,
        RewardGoods = [GoodsId("ManhHoCon")],
        RewardCounts = [2],
    };

    static FriendView Friend(string name) => new(name, 20, "", true, 0);

    [Fact]
    public void The_book_that_overwrites_another_is_the_one_that_was_chosen()
    {
        // The bag holds the weak book at slot 0 and the strong one at slot 1, and sockets 0 and 1
        // are taken. The first click therefore asks for socket 2 and bag slot 0.
        var (strong, weak) = (Goods("SachVoVong", 1), Goods("SachHoTam", 1));
        ushort[] sockets = [GoodsId("SachPhongVan"), GoodsId("SachPhongVan"), 0, 0, 0];
        OpenBooks(sockets, weak, strong);
        void ClickBooks(float x, float y) => Click(440, 301.6f, x, y);
        // The first empty socket takes it without a question.
        ClickBooks(36, 186);
        Assert.True(_books.TakeRequest(out var asked));
        Assert.Equal(new BookPanel.Asked(2, 0), asked);
        _books.Apply(new BookSlotsPacket { Result = BookResult.NotABook, GoodsIds = sockets });

        // Socket 1, which is taken, is chosen first and then the weak book. That gives no request
        // until the question is confirmed.
        ClickBooks(130, 90);
        ClickBooks(36, 186);
        Assert.False(_books.TakeRequest(out _));
        // Meanwhile the bag is sorted.
        _books.Bind(new BookSlotsPacket { GoodsIds = sockets }, [strong, default, weak]);
        ClickBooks(80, 276);
        // The weak book now lies in bag slot 2, and slot 0 holds the strong one. The request must
        // name slot 2, as a remembered slot index would spend the wrong book.
        Assert.True(_books.TakeRequest(out asked));
        Assert.Equal(new BookPanel.Asked(1, 2), asked);
    }

    [Fact]
    public void A_double_click_puts_in_one_book()
    {
        var (first, next) = (Goods("SachVoVong", 1), Goods("SachHoTam", 1));
        OpenBooks([0, 0, 0, 0, 0], first, next);
        Click(440, 301.6f, 36, 186, quick: true);
        Assert.True(_books.TakeRequest(out _));
        // The server answers before the second click.
        var answer = new BookSlotsPacket { Result = BookResult.Ok, GoodsIds = [first.Id, 0, 0, 0, 0], BonusPoints = 4 };
        _books.Apply(answer);
        _books.Bind(answer, [default, next]);
        // The next book has taken no notice of the sorted bag but the answer is already in, so
        // only the clock can tell that this click belongs to the same double click. Once
        // Clock.Unscaled has gone up by one, the same click is accepted.
        Click(440, 301.6f, 36, 186, quick: true);
        Assert.False(_books.TakeRequest(out _));
        Clock.Unscaled++;
        Click(440, 301.6f, 36, 186, quick: true);
        Assert.True(_books.TakeRequest(out _));
    }

    void OpenBooks(ushort[] sockets, params SlotView[] bag)
    {
        Show(_books);
        _books.Toggle();
        _books.Bind(new BookSlotsPacket { GoodsIds = sockets, BonusPoints = 6 }, bag);
        Script.Frame();
    }

    [Theory]
    [InlineData("mounts")]
    [InlineData("titles")]
    [InlineData("pets")]
    [InlineData("chaos")]
    [InlineData("books")]
    public void An_open_window_leaves_no_garbage(string which)
    {
        // All panels are shown but only the named one is opened, so the block also measures
        // binding data to closed windows.
        foreach (var panel in (IPanel[])[_mounts, _titles, _pets, _chaos, _books]) Show(panel);
        Action open = which switch
        {
            "mounts" => _mounts.Toggle,
            "titles" => _titles.Toggle,
            "pets" => _pets.Toggle,
            "chaos" => _chaos.Toggle,
            _ => _books.Toggle,
        };
        open();
        var (found, friends, bag) = (Found with { RewardCounts = [1] }, new[] { Friend("An") }, new[] { Goods("SachHoTam", 1) });
        // Without its icon a card's name would be cut in every frame.
        if (which == "mounts") GoodsCatalog.ResetForTests();
        // The data is made before the measured block, as anything built inside it would be
        // counted. The end times lie ahead so that texts for the remaining time are drawn too.
        OwnedMount[] mounts = [Mount(Horse, endsAt: Clock.RealTime + 9000), Mount(900)];
        OwnedTitle[] titles = [new(2, 0, [0, 1, 2]), new(4, Clock.RealTime + 9000, [0, 1, 2])];
        List<PetRecord> pets = [Adult(1), new() { Id = 2 }];
        Dictionary<byte, int> fragments = new() { [1] = 3 };
        BookSlotsPacket sockets = new() { GoodsIds = new ushort[SkillBookRules.SlotCount] };
        Assert.Equal(0, Garbage.Of(() =>
        {
            _mounts.Bind(mounts, Horse, 0, null, 5);
            _titles.Bind(titles, 2);
            _pets.Bind(pets, fragments, default, 30);
            _chaos.Bind(found, friends);
            _books.Bind(sockets, bag);
            Script.Frame();
        }));
    }
}
