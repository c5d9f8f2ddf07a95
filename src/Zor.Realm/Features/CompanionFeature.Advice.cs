/*
 * Answers a player who has whispered to a helper with the next line from a fixed list. ChatFeature
 * leaves the asker in AskedBy, and Answer takes him from there and replies by private chat.
 * AskedBy holds one player, so if two whisper before the next call, the later one gets the reply.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>Whoever whispers to a helper is told something worth knowing, every time something else.</summary>
sealed partial class CompanionFeature
{
    const string Advised = "advice";

    const string Greeting = "Đi đâu mình theo đó. Cần mẹo gì thì nhắn riêng cho mình nhé!";

    static readonly string[] Advice =
    [
        "Bấm đúp vào con quái thì tay tự đánh tới khi nó ngã. Đánh xong nhớ nhặt đồ, đồ chỉ nằm đó một phút thôi.",
        "Bấm vào tên nhiệm vụ ở góc phải là chân tự đi tới nơi, qua bao nhiêu cổng cũng được.",
        "Uống máu sớm một nhịp vẫn hơn muộn một nhịp. Bình to để dành cho thủ lĩnh.",
        "Áo giáp hỏng thì chỉ còn để che gió. Ghé thợ rèn sửa hết một lượt rồi hãy đi xa.",
        "Cấp 15 là tìm được dị thú trong Hỗn Độn Hư Không, mỗi ngày năm lượt. Trứng phải mang theo bên người mới nở.",
        "Thầy đồ trong thành mỗi ngày hỏi năm câu. Đúng câu nào được ngọc câu ấy, sai thì cười xoà.",
        "Cấp 20 là chuyển phái được, tìm Sứ Giả Chuyển Chức trong thành ấy. Học được nửa còn lại của bảng kỹ năng đấy!",
        "Bán nhầm món gì thì mua lại ngay ở tiệm ấy. Mình từng bán nhầm cả cây quạt đang định khoe.",
        "Tối nào bang mình cũng ra trận lúc tám giờ. Mình báo danh sẵn cho cả bang rồi.",
        "Cuối tuần đánh quái được nhiều kinh nghiệm hơn hẳn. Ngủ bù để thứ hai.",
    ];

    void Answer(Player helper)
    {
        if (helper.AskedBy is not { } asker) return;
        helper.AskedBy = null;
        // The tally belongs to the asker, so he goes on down the list even when he turns to
        // another helper. With ten lines, tallies 0 to 9 give each line once, and 10 starts again
        // at the first.
        var advice = Advice[asker.Data.Today.Of(Advised) % Advice.Length];
        asker.Data.Today.Add(Advised);
        Say(helper, new ChatMessagePacket { Channel = ChatChannel.Private, Target = asker.Name, Text = advice });
    }
}
