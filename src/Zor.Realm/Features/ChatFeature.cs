using Zor.Shared;

namespace Zor.Realm;

/// <summary>Chat lines: who hears them, and what may not be said.</summary>
sealed class ChatFeature(GameWorld world) : Feature(world)
{
    const double SecondsBetweenLines = 0.5;

    /// <summary>
    /// Each line gets one answer, and answers come in the order of the lines: a refusal, or the line itself, marked as seen.
    /// A refusal doesn't say which line it means: clients tell it by what came back before.
    /// </summary>
    public override void Register(Handlers on) => on.On<ChatMessagePacket>((player, message) =>
    {
        var refusal = Say(player, message);
        if (refusal != ChatRejection.None)
            player.Send(new ChatRejectedPacket { Reason = refusal, Channel = message.Channel });
    });

    /// <summary>A line from the server itself.</summary>
    public static void Tell(Player player, string text) =>
        player.Send(new ChatBroadcastPacket { Channel = ChatChannel.System, Text = text });

    /// <summary>The invitation is still on the client's board, but its sender is gone or has joined others.</summary>
    public static void TellLapsed(Player player, string sender)
    {
        if (sender.Length > 0) Tell(player, $"Lời mời của {sender} không còn hiệu lực. Muốn vào thì nhờ mời lại.");
    }

    ChatRejection Say(Player player, ChatMessagePacket message)
    {
        // Spoken through a loudspeaker a command is a line like all others.
        if (message.Channel != ChatChannel.Speaker && World.Director.IsCommand(player, message.Text))
        {
            player.Send(new ChatBroadcastPacket { Channel = message.Channel, Sender = player.Name, Seen = true });
            World.Director.Obey(player, message.Text);
            return ChatRejection.None;
        }

        if (World.Now < player.NextLineAt) return ChatRejection.TooFast;
        if (message.Text.Length == 0 && !message.ShowItem) return ChatRejection.Empty;
        if (message.Text.Length > ChatMessagePacket.MaxTextLength) return ChatRejection.TooLong;

        var refusal = HearersOf(player, message, out var hearers, out var target);
        if (refusal != ChatRejection.None) return refusal;
        player.NextLineAt = World.Now + SecondsBetweenLines;

        // A shown item is described from the real one, not from what the line says about it.
        var shown = !message.ShowItem ? null
            : message.ShowEquipped ? player.Worn.ElementAtOrDefault(message.ShowSlot)
            : player.Bag[message.ShowSlot];
        var line = new ChatBroadcastPacket
        {
            Channel = message.Channel,
            Sender = player.Name,
            Target = target,
            Text = World.Content.Filter.Mask(message.Text),
            SenderVip = (byte)(player.VipLevel >= VipPerks.ChatBadgeLevel ? player.VipLevel : 0),
            HasItem = shown != null,
            Item = shown == null
                ? new ItemDetailPacket()
                : player.Describe(shown, message.ShowSlot, message.ShowEquipped, inspect: false),
        };
        foreach (var hearer in hearers)
        {
            // Nobody has to be told of his own words.
            line.Seen = hearer == player;
            if (line.Seen || !hearer.Data.Blocked.Contains(player.Name)) hearer.Send(line);
            if (hearer.IsHelper && message.Channel == ChatChannel.Private) hearer.AskedBy = player;
        }

        return ChatRejection.None;
    }

    ChatRejection HearersOf(Player player, ChatMessagePacket message, out IEnumerable<Player> hearers, out string target)
    {
        target = "";
        hearers = [];
        switch (message.Channel)
        {
            case ChatChannel.Zone:
                hearers = player.Zone.Players;
                return ChatRejection.None;
            case ChatChannel.World:
                hearers = World.Players.Where(other => other.Data.Faction == player.Data.Faction);
                return ChatRejection.None;
            case ChatChannel.Party:
                hearers = player.Party?.Members.Keys ?? hearers;
                return player.Party == null ? ChatRejection.NoParty : ChatRejection.None;
            case ChatChannel.Guild:
                hearers = World.Players.Where(other => other.Guild != null && other.Guild == player.Guild);
                return player.Guild == null ? ChatRejection.NoGuild : ChatRejection.None;
            case ChatChannel.Private:
                if (World.PlayerNamed(message.Target) is not { IsAway: false } other || other == player)
                    return ChatRejection.TargetNotFound;
                if (other.Data.Faction != player.Data.Faction) return ChatRejection.OtherFaction;
                target = other.Name;
                hearers = [player, other];
                return ChatRejection.None;
            case ChatChannel.Speaker:
                hearers = World.Players;
                return player.TrySpend(ItemUseRules.SpeakerGoodsKey) ? ChatRejection.None : ChatRejection.NoSpeaker;
            default:
                return ChatRejection.ChannelNotAllowed;
        }
    }
}

sealed partial class Player
{
    public double NextLineAt { get; set; }
}
