/*
 * Holds the quiz's fixed list of questions and picks the day's share of it by day number. The
 * choice depends only on the day and the index, so all players get the same questions in the same
 * order, and nothing about it needs storing. QuizFeature calls OfToday both to show a question and
 * to judge the answer.
 */
namespace Zor.Realm;

/// <param name="Right">The index of the right answer.</param>
sealed record QuizQuestion(string Text, int Right, params string[] Answers);

/// <summary>What the scholar asks: some questions each day, others on the next.</summary>
static class QuizQuestions
{
    /// <summary>
    /// QuizFeature also ends a round when its index reaches this number, and sends it as a byte.
    /// </summary>
    public const int PerDay = 5;

    /// <summary>
    /// Right counts from 0, so the 1 in the first entry means its second answer; reordering answers
    /// means changing it too. Adding, removing or moving entries changes which questions a given
    /// day gets.
    /// </summary>
    static readonly QuizQuestion[] All =
    [
        new("Ba bậc của một viên ngọc đã khảm là gì?", 1, "Đồng, bạc, vàng", "Mẻ, thường, lấp lánh", "Nhỏ, vừa, lớn"),
        new("Muốn mời người khác vào đội, phải đứng ở bậc nào?", 0, "Đội trưởng hoặc trợ thủ", "Ai cũng được", "Chỉ người mới vào"),
        new("Đồ rơi trên đất nằm lại bao lâu?", 2, "Mãi mãi", "Một ngày", "Khoảng một phút"),
        new("Vũ khí hỏng hẳn thì sao?", 1, "Biến mất", "Không cho chỉ số nữa tới khi sửa", "Đánh mạnh hơn"),
        new("Một lỗ trên trang bị phải làm gì trước khi khảm ngọc?", 0, "Đục lỗ", "Đập vỡ", "Ngâm nước"),
        new("Gói một hộp bánh chưng cần những gì?", 2, "Bột mì, trứng, đường", "Cơm nguội và can đảm", "Gạo nếp, lá dong, đậu xanh"),
        new("Đang cưỡi toạ kỵ mà ra đòn thì sao?", 1, "Toạ kỵ đánh giúp", "Phải xuống đất mà đánh", "Đòn mạnh gấp đôi"),
        new("Dị thú đói lả mà ngất thì cứu bằng gì?", 0, "Cuộn Phục Sinh Dị Thú", "Một cái ôm", "Bình HP nhỏ"),
        new("Thư có quà để trong hộp thư được bao lâu?", 1, "Tới lúc mở ra", "Ba mươi ngày", "Một đêm"),
        new("Thua một trận khiêu chiến thì mất gì?", 2, "Món đồ đang cầm", "Một cấp", "Chỉ mất mặt một chút"),
        new("Ẩn Thân bị lộ khi nào?", 0, "Khi ra đòn hoặc trúng đòn", "Khi có người nhìn lâu", "Khi hắt hơi"),
        new("Bang chiến mở lúc mấy giờ?", 1, "Tám giờ sáng", "Tám giờ tối", "Lúc bang chủ ngủ dậy"),
        new("Một tổ đội đông nhất được mấy người?", 1, "Năm", "Mười", "Đông tới đâu hay tới đó"),
        new("Muốn cả thế giới nghe mình nói thì cần gì?", 2, "Giọng khoẻ", "Một ngọn núi cao", "Loa nhỏ"),
        new("Ai là người chữa lành giỏi nhất trong đội?", 0, "Tế Sư", "Thích Khách", "Người mang nhiều bánh bao nhất"),
        new("Từ cấp mấy thì được chọn nhánh cho nghề của mình?", 1, "Cấp 10", "Cấp 20", "Cấp 50"),
        new("Bị choáng thì làm được gì?", 2, "Uống bình", "Chạy trốn", "Không gì cả, đợi hết choáng"),
        new("Đá dịch chuyển dùng để làm gì?", 0, "Đi xa trên bản đồ thế giới", "Ném quái", "Kê chân bàn"),
        new("Quên mật khẩu rương mà gõ sai mãi thì sao?", 1, "Rương tự mở vì thương hại", "Phải đợi một lúc mới gõ tiếp được", "Đồ trong rương biến mất"),
        new("Bán nhầm một món cho tiệm thì làm sao?", 2, "Khóc trước cửa tiệm", "Đợi tới mai", "Mua lại ở chính tiệm ấy"),
    ];

    /// <summary>
    /// Index runs from 0 to PerDay - 1. Each day takes the next five of the 20 entries and wraps at
    /// the end: on day 7, index 2 gives 37 % 20 = 17, the eighteenth entry. The same five therefore
    /// return every four days.
    /// </summary>
    public static QuizQuestion OfToday(int index) => All[(DailyCounts.DayNumber * PerDay + index) % All.Length];
}
