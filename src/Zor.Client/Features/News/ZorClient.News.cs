/*
 * Gives each CharacterScope a NewsPanel of its own, created with it.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly NewsPanel News = new();
    }
}
