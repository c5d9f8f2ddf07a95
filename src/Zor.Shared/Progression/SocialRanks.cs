namespace Zor.Shared;

public enum GuildRank : byte { Member = 1, Officer, President }

public enum PartyRank : byte { Member = 1, Assistant, Leader }
