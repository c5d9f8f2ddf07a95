namespace Zor.Client;

/// <summary>The loudspeaker, whose lines the whole server sees.</summary>
public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly SpeakerPrompt Speaker = new();
    }

    SpeakerBanner? _speakerBanner;
}
